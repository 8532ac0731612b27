import { readWriteAtoms } from '@/core/atoms';

interface ReturnRoute {
  screenName: string;
  params?: object;
}

/** Where a shopper who was sent to sign in comes back to. */
export const [, authReturnRouteReadAtom, authReturnRouteWriteAtom] = readWriteAtoms<ReturnRoute | null>(null);
