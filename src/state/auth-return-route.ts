import { readWriteAtoms } from '@/core/atoms';

interface ReturnRoute {
  screenName: string;
  params?: object;
}

/** The screen that opens after sign-in. */
export const [, authReturnRouteReadAtom, authReturnRouteWriteAtom] = readWriteAtoms<ReturnRoute | null>(null);
