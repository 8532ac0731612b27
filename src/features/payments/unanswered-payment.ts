import { AppStrings } from '@/core/app-strings';
import { createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { to } from '@/core/result';
import { loaderExitWriteAtom } from '@/design-system/loader';

import { confirmPayment, type Confirmation } from './confirmations';

/** Longer than a kit takes to show its pages, which cover the offer. */
const OFFER_AFTER_MS = 10_000;

/** Counts payments that turned out to be made after the shopper had gone on. */
const [__latePaymentsAtom, latePaymentsReadAtom, latePaymentsWriteAtom] = readWriteAtoms(0);
export const useLatePayments = createValueHook(latePaymentsReadAtom);

let newest = 0;

/** An answer still counts when nobody waits for it any more, unless another payment has begun: kits mix up the two. */
async function hearLate(answer: Promise<Confirmation | null>, number: number): Promise<void> {
  const [, confirmation] = await to(answer);
  if (!confirmation || number !== newest) return;
  await to(confirmPayment(confirmation));
  store.set(latePaymentsWriteAtom, store.get(latePaymentsReadAtom) + 1);
}

/**
 * Has a kit take a payment. Gives what the shop must hear of it; null when there is none as far as anybody knows. Some kits
 * close without a word: the loader then offers to go on, to the page that asks the shop what became of the payment.
 */
export async function untilAnswered(pay: (isAwaited: () => boolean) => Promise<Confirmation | null>): Promise<Confirmation | null> {
  const number = (newest += 1);
  let isAwaited = true;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const answer = pay(() => isAwaited);
  const leaving = new Promise<null>((resolve) => {
    const goOn = () => {
      void hearLate(answer, number);
      resolve(null);
    };
    const { IS_WAITING: notice, CHECK_PAYMENT: text } = AppStrings.payment;
    timer = setTimeout(() => store.set(loaderExitWriteAtom, { notice, text, goOn }), OFFER_AFTER_MS);
  });
  try {
    return await Promise.race([answer, leaving]);
  } finally {
    isAwaited = false;
    clearTimeout(timer);
    store.set(loaderExitWriteAtom, null);
  }
}
