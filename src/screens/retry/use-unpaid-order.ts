import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';

import { FirebaseAnalytics } from '@/analytics/firebase';
import { Experiment } from '@/analytics/remote-config-switches';
import { useReturnToApp } from '@/components/orders/use-return-to-app';
import { ClarityTracking } from '@/core/session-recording';
import { useLatestCallback } from '@/design-system/use-latest-callback';
import { getPaymentStatus } from '@/features/payments/payment-status';
import { useLatePayments } from '@/features/payments/unanswered-payment';
import { UNASKED, hearOfPayment, isAwaited, type UnpaidOrder } from '@/features/payments/unpaid-order';
import { areLinksHeld, runToTheEnd } from '@/state/payment-lock';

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

  /** Only the newest question counts; a final answer ends the others. */
  const ask = useLatestCallback(async (isFirst: boolean): Promise<UnpaidOrder> => {
    const number = (newest.current += 1);
    if (isFirst) latest.current = { ...latest.current, polls: UNASKED.polls };
    const answer = await runToTheEnd(() => getPaymentStatus(sid));
    if (number !== newest.current) return latest.current;
    latest.current = hearOfPayment(latest.current, answer);
    track(latest.current);
    setOrder(latest.current);
    return latest.current;
  });

  const latePayments = useLatePayments();
  useEffect(() => {
    if (isInFront) void ask(true);
  }, [isInFront, latePayments, ask]);

  // Meanwhile another app may have paid it, or the shop given it up.
  useReturnToApp(() => {
    if (!areLinksHeld()) void ask(true);
  });

  const pollInterval = order.status?.pollInterval;
  useEffect(() => {
    if (!isAwaited(order) || !isInFront) return undefined;
    const timer = setTimeout(() => {
      // The order that the page shows in place of ours may be being paid.
      if (order.view === 'waiting' || !areLinksHeld()) void ask(false);
    }, pollInterval);
    return () => clearTimeout(timer);
  }, [order, isInFront, pollInterval, ask]);

  /** What was waited for in vain is not waited for anew. */
  const askAgain = () => ask(latest.current.view !== 'gaveUp' || latest.current.isUnknown);
  return { order, askAgain };
}
