import { useState } from 'react';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { FirebaseAnalytics } from '@/analytics/firebase';
import { usePayments } from '@/components/payments/use-payments';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import { isSuccessUrl } from '@/features/checkout/order-urls';
import { getTotal } from '@/features/checkout/price-rows';
import { sendOrder, type ShownOrder } from '@/features/payments/send-order';
import { cartReadAtom } from '@/state/cart';
import { withPaymentLock } from '@/state/payment-lock';

function trackPayment({ review, method }: ShownOrder): void {
  const cart = store.get(cartReadAtom);
  if (!cart) return;
  const total = Number(getTotal(review, method));
  FirebaseAnalytics.trackAddPaymentInfo({ cart: { ...cart, _cartTotal: total }, coupon: cart.coupon, paymentMethod: method.code });
  AdjustAnalytics.trackAddPaymentInfo(cart);
}

/** `order` places the order and starts the payment. `failure` is the error, if any, until the customer closes the popup. */
export function usePlaceOrder() {
  const { proceedToPay } = usePayments();
  const [failure, setFailure] = useState<Error | null>(null);

  async function orderAndPay(shownOrder: ShownOrder): Promise<void> {
    const [error, started] = await to(
      runWithLoader(async () => {
        const response = await sendOrder(shownOrder);
        if (!response) return null;
        // Don't await the payment here: it has its own loader, which replaces this one.
        const payment = proceedToPay(response);
        if (!isSuccessUrl(response.url)) trackPayment(shownOrder);
        return { payment };
      }),
    );
    if (error) return setFailure(error.message ? error : new Error(AppStrings.errors.SOMETHING_WENT_WRONG, { cause: error }));
    await started?.payment;
  }
  const order = useOneAtATime((shownOrder: ShownOrder) => withPaymentLock(() => orderAndPay(shownOrder)));
  return { order, failure, closeFailure: () => setFailure(null) };
}
