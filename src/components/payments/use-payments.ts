import { StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { logSentry } from '@/core/crash-log';
import { to } from '@/core/result';
import { getOrderFromRedirectUrl } from '@/features/checkout/order-urls';
import { refreshMembership } from '@/features/membership/membership-offer-mutation';
import { refreshActiveOrders } from '@/features/orders/active-orders-mutation';
import { forwardJuspayLog, initiateJuspay, useMerchantId } from '@/features/payments/juspay';
import { leaveNgenius } from '@/features/payments/ngenius';
import { pay, type GatewayAnswer } from '@/features/payments/pay';
import { useJuspayClickStreamConfig } from '@/state/app-init';
import { holdLinks } from '@/state/payment-lock';

/** Longer than the page of a gateway takes to appear. From then on it holds the links itself. */
const OPENING_MS = 3000;

/** Where each payment ends: on the page that thanks, or on the one that finds out what became of it. */
export function usePaymentOutcome() {
  const navigation = useNavigation();
  return {
    onPaymentSuccess({ orderId }: { orderId: string }): void {
      // An earlier payment may turn out to be made while the card for the next one is chosen.
      leaveNgenius();
      void refreshMembership();
      refreshActiveOrders();
      navigation.navigate('Success', { orderId });
    },
    onPaymentError({ sid, pg }: { sid: string; pg?: string }): void {
      // Whoever is thanked already has paid.
      if (navigation.getState()?.routes.at(-1)?.name === 'Success') return;
      // The page in front gives way, which may be the gateway's.
      navigation.dispatch(StackActions.replace('Retry', { sid }));
      logSentry({ message: `${pg || 'Payment-Gateway'} :: Payment error`, level: 'info', extra: { sid } });
    },
  };
}

/** Takes an order to its payment, for the pages that place or repeat one. */
export function usePayments() {
  const navigation = useNavigation();
  const { name: screenName } = useRoute();
  const outcome = usePaymentOutcome();
  const { active, interval } = useJuspayClickStreamConfig();
  const merchantId = useMerchantId();
  useEffect(() => void to(initiateJuspay(merchantId)), [merchantId]);
  useEffect(() => forwardJuspayLog({ active, interval }), [active, interval]);

  async function proceedToPay(answer: GatewayAnswer): Promise<void> {
    const track = () =>
      AdjustAnalytics.trackSelectPaymentMethod({
        paymentMethod: 'online',
        paymentGateway: answer.pg,
        orderId: getOrderFromRedirectUrl(answer.url),
        screenName,
        page: screenName === 'Retry' ? 'retry' : 'review',
      });
    const result = await pay(answer, track);
    if (result.status === 'paid') outcome.onPaymentSuccess(result);
    else if (result.status === 'unpaid') {
      outcome.onPaymentError(result);
      result.report?.();
    } else {
      setTimeout(holdLinks(), OPENING_MS);
      navigation.navigate('CcAvenueScreen', { initialUrl: result.url, sid: result.sid });
    }
  }

  return { proceedToPay, ...outcome };
}
