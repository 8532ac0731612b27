import { StackActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { logSentry } from '@/core/crash-log';
import { to } from '@/core/result';
import { getOrderFromRedirectUrl } from '@/features/checkout/order-urls';
import { refreshMembership } from '@/features/membership/membership-offer-mutation';
import { refreshActiveOrders } from '@/features/orders/active-orders-mutation';
import { forwardJuspayLog, initiateJuspay, useMerchantId } from '@/features/payments/juspay';
import { cancelNgenius } from '@/features/payments/ngenius';
import { pay, type GatewayResponse } from '@/features/payments/pay';
import { useJuspayClickStreamConfig } from '@/state/app-init';
import { blockLinks } from '@/state/payment-lock';

/** Time in milliseconds during which deep links are blocked while the gateway's screen opens. That screen then blocks them itself. */
const OPENING_MS = 3000;

/** Returns functions that open the success screen after a payment, or the retry screen if it has failed or its result is unknown. */
export function usePaymentOutcome() {
  const navigation = useNavigation();
  return {
    onPaymentSuccess({ orderId }: { orderId: string }): void {
      // Close the card selection: an earlier payment may turn out to be successful while the customer selects a card for the next one.
      cancelNgenius();
      void refreshMembership();
      refreshActiveOrders();
      navigation.navigate('Success', { orderId });
    },
    onPaymentError({ sid, pg }: { sid: string; pg?: string }): void {
      // Ignore the error if the success screen is already open: the order is paid.
      if (navigation.getState()?.routes.at(-1)?.name === 'Success') return;
      // Replaces the focused screen, which may still show the web pages of the gateway.
      navigation.dispatch(StackActions.replace('Retry', { sid }));
      logSentry({ message: `${pg || 'Payment-Gateway'} :: Payment error`, level: 'info', extra: { sid } });
    },
  };
}

/** Returns `proceedToPay`, which starts or retries the payment of an order. */
export function usePayments() {
  const navigation = useNavigation();
  const { name: screenName } = useRoute();
  const outcome = usePaymentOutcome();
  const { active, interval } = useJuspayClickStreamConfig();
  const merchantId = useMerchantId();
  useEffect(() => void to(initiateJuspay(merchantId)), [merchantId]);
  useEffect(() => forwardJuspayLog({ active, interval }), [active, interval]);

  async function proceedToPay(response: GatewayResponse): Promise<void> {
    const track = () =>
      AdjustAnalytics.trackSelectPaymentMethod({
        paymentMethod: 'online',
        paymentGateway: response.pg,
        orderId: getOrderFromRedirectUrl(response.url),
        screenName,
        page: screenName === 'Retry' ? 'retry' : 'review',
      });
    const result = await pay(response, track);
    if (result.status === 'paid') outcome.onPaymentSuccess(result);
    else if (result.status === 'unpaid') {
      outcome.onPaymentError(result);
      result.report?.();
    } else {
      setTimeout(blockLinks(), OPENING_MS);
      navigation.navigate('CcAvenueScreen', { initialUrl: result.url, sid: result.sid });
    }
  }

  return { proceedToPay, ...outcome };
}
