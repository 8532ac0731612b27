import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { globalErrorWriteAtom } from '@/state/global-error';

import { invalidateCart } from './cart-api';

const showInPopup = (error: Error): void => store.set(globalErrorWriteAtom, error);

let isBusy = false;

/**
 * One change of the cart at a time, wherever it is pressed. Gives the server's answer, or nothing
 * when the press didn't count or the call failed, which the shopper has then been told. Whoever calls in place
 * shows by itself that it is busy, and keeps presses away.
 */
export async function changeCart<Answer>(call: () => Promise<Answer>, tell = showInPopup, isInPlace = false): Promise<Answer | undefined> {
  if (isBusy) return undefined;
  isBusy = true;
  const [error, answer] = await to(isInPlace ? call() : runWithLoader(call));
  isBusy = false;
  if (!error) return answer;
  tell(error);
  invalidateCart();
  return undefined;
}
