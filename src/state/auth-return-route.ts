import { cellFamily } from '@/core/cells';

interface ReturnRoute {
  screenName: string;
  params?: object;
}

/** Where a shopper who was sent to sign in comes back to. */
export const [, authReturnRouteReadAtom, authReturnRouteWriteAtom] = cellFamily<ReturnRoute | null>(null);
