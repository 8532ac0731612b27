import { readWriteAtoms } from '@/core/atoms';

interface ReturnRoute {
  screenName: string;
  params?: object;
}

/** The screen that the customer returns to after a sign-in. */
export const [, authReturnRouteReadAtom, authReturnRouteWriteAtom] = readWriteAtoms<ReturnRoute | null>(null);
