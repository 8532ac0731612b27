import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';

import { FirebaseAnalytics } from '@/analytics/firebase';
import { Experiment } from '@/analytics/remote-config-switches';
import { useReturnToApp } from '@/components/orders/use-return-to-app';
import { to } from '@/core/result';
import { ClarityTracking } from '@/core/session-recording';
import { useLatestCallback } from '@/design-system/use-latest-callback';
import { paymentStatusCheck } from '@/features/payments/payment-status';
import { useLatePayments } from '@/features/payments/unanswered-payment';
import { UNASKED, getNextQuestion, hearOfPayment, type UnpaidOrder } from '@/features/payments/unpaid-order';
import { areLinksHeld, runToTheEnd } from '@/state/payment-lock';
import { runMutation, runQuietly } from '@/state/query-client';

function track({ status, isUnknown }: UnpaidOrder): void {
  if (!status || isUnknown) return;
  ClarityTracking.setCustomTag('payment_status', 'failed');
  if (status.canEditCart) Experiment.editCart.trackEditCartExperiment();
  if (status.state === 'awaited') FirebaseAnalytics.trackPaymentAwaited();
}

/** What became of the payment: asked whenever the page comes to the front or a payment ends late, and again while it is awaited. */
export function useUnpaidOrder(sid: string) {
  const [order, setOrder] = useState(UNASKED);
  const isInFront = useIsFocused();
  const latest = useRef(order);
  const newest = useRef(0);

  /** Only the newest question counts; a final answer ends the others. A failure shows where the shopper waits for the answer. */
  const ask = useLatestCallback(async (run: typeof runMutation): Promise<UnpaidOrder> => {
    const number = (newest.current += 1);
    const [, answer] = await to(runToTheEnd(() => run(paymentStatusCheck, sid)));
    if (number !== newest.current) return latest.current;
    latest.current = hearOfPayment(latest.current, answer ?? null, Date.now());
    track(latest.current);
    setOrder(latest.current);
    return latest.current;
  });

  const latePayments = useLatePayments();
  useEffect(() => {
    if (isInFront) void ask(runMutation);
  }, [isInFront, latePayments, ask]);

  // Meanwhile another app may have paid it, or the shop given it up.
  useReturnToApp(() => {
    if (!areLinksHeld()) void ask(runQuietly);
  });

  useEffect(() => {
    const delay = getNextQuestion(order, Date.now());
    if (delay === null || !isInFront) return undefined;
    const timer = setTimeout(() => {
      // The order that the page shows in place of ours may be being paid.
      if (order.view === 'waiting' || !areLinksHeld()) void ask(runQuietly);
    }, delay);
    return () => clearTimeout(timer);
  }, [order, isInFront, ask]);

  return {
    order,
    askAgain: () => ask(runMutation),
    askAgainQuietly: () => ask(runQuietly),
    /** A new payment is waited for anew. */
    forgetWait(): void {
      latest.current = { ...latest.current, waitingSince: null };
    },
  };
}
