import { store } from '@/core/cells';
import { isUnanswered } from '@/core/errors';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { cartReadAtom } from '@/state/cart';
import { globalErrorWriteAtom } from '@/state/global-error';
import { runQuietly } from '@/state/query-client';

import { cartSync } from './cart-api';

const showInPopup = (error: Error): void => store.set(globalErrorWriteAtom, error);

const getQuantities = () => store.get(cartReadAtom)?.allProducts.map(({ cart_item_id, buy_qty }) => `${cart_item_id} ${buy_qty}`).join() ?? '';

/** What the shop says of the cart since the answer to a change was lost. Until it is here, nobody knows what the next press would add to. */
let reading: Promise<unknown> | null = null;

function readAgain(): Promise<unknown> {
  const answer = runQuietly(cartSync, undefined).then(() => (reading = null));
  // Whoever presses next hears of a failure.
  void to(answer);
  reading = answer;
  return answer;
}

/** Whether the shop has made the change whose answer was lost. The next press was meant for the cart before it. */
async function isMadeAllTheSame(): Promise<boolean> {
  if (!reading) return false;
  const former = getQuantities();
  const [error] = await to(reading);
  if (error) await readAgain();
  return getQuantities() !== former;
}

let isBusy = false;

/**
 * One change of the cart at a time, wherever it is pressed. Gives the server's answer, or nothing
 * when the press didn't count or the call failed, which the shopper has then been told. Whoever calls in place
 * shows by itself that it is busy, and keeps presses away.
 */
export async function changeCart<Answer>(call: () => Promise<Answer>, tell = showInPopup, isInPlace = false): Promise<Answer | undefined> {
  if (isBusy) return undefined;
  isBusy = true;
  const change = async () => ((await isMadeAllTheSame()) ? undefined : call());
  const [error, answer] = await to(isInPlace ? change() : runWithLoader(change));
  isBusy = false;
  if (!error) return answer;
  tell(error);
  if (isUnanswered(error)) void readAgain();
  return undefined;
}
