import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';

import { FirebaseAnalytics } from '@/analytics/firebase';
import { Experiment } from '@/analytics/feature-flags';
import { useReturnToApp } from '@/components/orders/use-return-to-app';
import { to } from '@/core/result';
import { ClarityTracking } from '@/core/session-recording';
import { useInterval } from '@/design-system/use-interval';
import { useLatestCallback } from '@/design-system/use-latest-callback';
import { paymentStatusMutation, type PaymentStatus } from '@/features/payments/payment-status';
import { useLatePayments } from '@/features/payments/wait-for-payment';
import { INITIAL_STATE, getPollInterval, applyPaymentStatus, type UnpaidOrder } from '@/features/payments/unpaid-order';
import { areLinksBlocked, runWithBlockingLoader } from '@/state/payment-lock';
import { runMutation, runQuietly } from '@/state/query-client';

function track({ canEditCart, state }: PaymentStatus): void {
  if (canEditCart) Experiment.editCart.trackEditCartExperiment();
  ClarityTracking.setCustomTag('payment_status', 'failed');
  if (state === 'awaited') FirebaseAnalytics.trackPaymentAwaited();
}

/**
 * Returns the payment status of the order. Fetches it when the screen comes to the front and when a delayed payment succeeds,
 * and polls while the payment is pending.
 */
export function useUnpaidOrder(sid: string) {
  const [order, setOrder] = useState(INITIAL_STATE);
  const isInFront = useIsFocused();
  const latest = useRef(order);
  const latestRequest = useRef(0);

  /**
   * Fetches the payment status. A response is ignored if a newer request has been sent.
   * With `runMutation`, a connection error opens the error popup. With `runQuietly`, no popup opens.
   */
  const checkPayment = useLatestCallback(async (run: typeof runMutation): Promise<UnpaidOrder> => {
    const number = (latestRequest.current += 1);
    const [, response] = await to(runWithBlockingLoader(() => run(paymentStatusMutation, sid)));
    if (number !== latestRequest.current) return latest.current;
    latest.current = applyPaymentStatus(latest.current, response ?? null);
    if (response) track(response);
    setOrder(latest.current);
    return latest.current;
  });

  const latePayments = useLatePayments();
  useEffect(() => {
    if (isInFront) void checkPayment(runMutation);
  }, [isInFront, latePayments, checkPayment]);

  // While the app was in the background, the customer may have paid in another app, or the server may have cancelled the order.
  useReturnToApp(() => {
    if (!areLinksBlocked()) void checkPayment(runQuietly);
  });

  // Limit the number of polls, not the time, because polling pauses while the bank's app is in
  // front. A request that hangs counts as a poll too, and does not delay the next poll.
  useInterval(
    () => {
      const { view, status, polls } = latest.current;
      if (!status || polls >= status.pollLimit) return;
      latest.current = { ...latest.current, polls: polls + 1 };
      // In the waiting view, the polls find out whether the payment succeeded. In other views, don't poll while the customer is paying.
      if (view === 'waiting' || !areLinksBlocked()) void checkPayment(runQuietly);
    },
    isInFront ? getPollInterval(order) : null,
  );

  return {
    order,
    recheck: () => checkPayment(runMutation),
    recheckQuietly: () => checkPayment(runQuietly),
    /** Resets the number of polls for a new payment. */
    resetPolls(): void {
      latest.current = { ...latest.current, polls: 0 };
    },
  };
}
