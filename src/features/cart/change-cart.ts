import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { globalErrorWriteAtom } from '@/state/global-error';

import { invalidateCart } from './cart-api';

const showInPopup = (error: Error): void => store.set(globalErrorWriteAtom, error);

let isBusy = false;

/**
 * Runs one cart change at a time and ignores taps until it has finished. Returns the result of `call`, or undefined
 * if the tap was ignored or the call failed. Calls `onError` after a failure, which by default opens the error popup.
 * With `isInPlace`, there is no full-screen loader: the caller shows its own loading state and blocks further taps.
 */
export async function changeCart<Data>(call: () => Promise<Data>, onError = showInPopup, isInPlace = false): Promise<Data | undefined> {
  if (isBusy) return undefined;
  isBusy = true;
  const [error, response] = await to(isInPlace ? call() : runWithLoader(call));
  isBusy = false;
  if (!error) return response;
  onError(error);
  invalidateCart();
  return undefined;
}
