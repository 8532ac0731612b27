import { AppStrings } from '@/core/app-strings';
import { createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { to } from '@/core/result';
import { loaderExitWriteAtom } from '@/design-system/loader';

import { confirmPayment, type Confirmation } from './confirmations';

/**
 * Delay before the loader shows a button to continue without a payment result. SDKs usually open their screens earlier,
 * and these screens cover the loader.
 */
const EXIT_OFFER_DELAY_MS = 10_000;

/** Increases when `confirmLatePayment` has found a successful payment. The retry screen then fetches the payment status again. */
const [__latePaymentsAtom, latePaymentsReadAtom, latePaymentsWriteAtom] = readWriteAtoms(0);
export const useLatePayments = createValueHook(latePaymentsReadAtom);

let lastPayment = 0;

/**
 * Confirms a payment that succeeds after the customer has stopped waiting. Ignores it if another SDK payment has started,
 * because the SDKs may then return the result of the wrong payment.
 */
async function confirmLatePayment(response: Promise<Confirmation | null>, number: number): Promise<void> {
  const [, confirmation] = await to(response);
  if (!confirmation || number !== lastPayment) return;
  await to(confirmPayment(confirmation));
  store.set(latePaymentsWriteAtom, store.get(latePaymentsReadAtom) + 1);
}

/**
 * Runs a payment in an SDK. Some SDKs close without returning a result. After a while, the loader therefore shows a button to
 * stop waiting. After a tap on this button, the function resolves to null, and the retry screen requests the payment status.
 */
export async function waitForPayment(pay: (isAwaited: () => boolean) => Promise<Confirmation | null>): Promise<Confirmation | null> {
  const number = (lastPayment += 1);
  let isAwaited = true;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const response = pay(() => isAwaited);
  const customerLeft = new Promise<null>((resolve) => {
    const endWait = () => {
      void confirmLatePayment(response, number);
      resolve(null);
    };
    const { IS_WAITING: notice, CHECK_PAYMENT: text } = AppStrings.payment;
    timer = setTimeout(() => store.set(loaderExitWriteAtom, { notice, text, endWait }), EXIT_OFFER_DELAY_MS);
  });
  try {
    return await Promise.race([response, customerLeft]);
  } finally {
    isAwaited = false;
    clearTimeout(timer);
    store.set(loaderExitWriteAtom, null);
  }
}
