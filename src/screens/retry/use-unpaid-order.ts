import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';

import { FirebaseAnalytics } from '@/analytics/firebase';
import { Experiment } from '@/analytics/remote-config-switches';
import { useReturnToApp } from '@/components/orders/use-return-to-app';
import { to } from '@/core/result';
import { ClarityTracking } from '@/core/session-recording';
import { useInterval } from '@/design-system/use-interval';
import { useLatestCallback } from '@/design-system/use-latest-callback';
import { paymentStatusMutation, type PaymentStatus } from '@/features/payments/payment-status';
import { useLatePayments } from '@/features/payments/unanswered-payment';
import { UNASKED, getPollInterval, hearOfPayment, type UnpaidOrder } from '@/features/payments/unpaid-order';
import { areLinksHeld, runToTheEnd } from '@/state/payment-lock';
import { runMutation, runQuietly } from '@/state/query-client';

function track({ canEditCart, state }: PaymentStatus): void {
  if (canEditCart) Experiment.editCart.trackEditCartExperiment();
  ClarityTracking.setCustomTag('payment_status', 'failed');
  if (state === 'awaited') FirebaseAnalytics.trackPaymentAwaited();
}

/** What became of the payment: asked whenever the page comes to the front or a payment ends late, and again while it is awaited. */
export function useUnpaidOrder(sid: string) {
  const [order, setOrder] = useState(UNASKED);
  const isInFront = useIsFocused();
  const latest = useRef(order);
  const newest = useRef(0);

  /** Only the newest question counts; a final answer ends the others. A failure shows where the shopper waits for the answer. */
  const checkPayment = useLatestCallback(async (run: typeof runMutation): Promise<UnpaidOrder> => {
    const number = (newest.current += 1);
    const [, answer] = await to(runToTheEnd(() => run(paymentStatusMutation, sid)));
    if (number !== newest.current) return latest.current;
    latest.current = hearOfPayment(latest.current, answer ?? null);
    if (answer) track(answer);
    setOrder(latest.current);
    return latest.current;
  });

  const latePayments = useLatePayments();
  useEffect(() => {
    if (isInFront) void checkPayment(runMutation);
  }, [isInFront, latePayments, checkPayment]);

  // Meanwhile another app may have paid it, or the shop given it up.
  useReturnToApp(() => {
    if (!areLinksHeld()) void checkPayment(runQuietly);
  });

  // Counted by questions, not by the clock: while the bank's app is in front, nobody asks. One that hangs counts, too, and holds up none of the next.
  useInterval(
    () => {
      const { view, status, polls } = latest.current;
      if (!status || polls >= status.pollLimit) return;
      latest.current = { ...latest.current, polls: polls + 1 };
      // The order that the page shows in place of ours may be being paid.
      if (view === 'waiting' || !areLinksHeld()) void checkPayment(runQuietly);
    },
    isInFront ? getPollInterval(order) : null,
  );

  return {
    order,
    recheck: () => checkPayment(runMutation),
    recheckQuietly: () => checkPayment(runQuietly),
    /** A new payment is waited for anew. */
    forgetWait(): void {
      latest.current = { ...latest.current, polls: 0 };
    },
  };
}
