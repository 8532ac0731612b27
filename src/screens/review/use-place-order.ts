import { useState } from 'react';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { FirebaseAnalytics } from '@/analytics/firebase';
import { usePayments } from '@/components/payments/use-payments';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/cells';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import { isSuccessUrl } from '@/features/checkout/order-urls';
import type { PayableReview } from '@/features/checkout/order-review';
import type { PaymentMethod } from '@/features/checkout/payment-methods';
import { placeAddress } from '@/features/checkout/place-address';
import { getTotal } from '@/features/checkout/price-rows';
import { isReviewCurrent } from '@/features/checkout/review-check';
import { isCheckoutAddress } from '@/features/checkout/save-address';
import type { ShipmentGroups } from '@/features/checkout/shipment-groups';
import type { GatewayAnswer } from '@/features/payments/pay';
import { isFormerOrderTaken, placeOrder } from '@/features/payments/place-order';
import { orderAddressAtom } from '@/state/addresses';
import { cartReadAtom } from '@/state/cart';
import { whilePaying } from '@/state/payment-lock';

const ORDER_HAS_CHANGED = 'Your order has changed. Please look through it once more.';

interface Order {
  review: PayableReview;
  groups: ShipmentGroups;
  method: PaymentMethod;
  isGiftOrder: boolean;
}

function trackPayment({ review, method }: Order): void {
  const cart = store.get(cartReadAtom);
  if (!cart) return;
  const total = Number(getTotal(review, method));
  FirebaseAnalytics.trackAddPaymentInfo({ cart: { ...cart, _cartTotal: total }, coupon: cart.coupon, paymentMethod: method.code });
  AdjustAnalytics.trackAddPaymentInfo(cart);
}

/** Another window may have had the order delivered elsewhere. */
async function comesToShownAddress(): Promise<boolean> {
  const address = store.get(orderAddressAtom);
  if (!address || isCheckoutAddress(address) || store.get(cartReadAtom)?.isVirtualProductOnlyPurchase) return true;
  const { status } = await placeAddress(address);
  return status === 'success' || status === 'skip';
}

/** Sends the order that the shopper sees, and no other. Null when there is nothing to pay now. */
async function send(order: Order): Promise<GatewayAnswer | null> {
  const { review, groups, method, isGiftOrder } = order;
  if ((await isFormerOrderTaken()) || !(await comesToShownAddress())) return null;
  if (!(await isReviewCurrent(review))) {
    showErrorToast({ message: ORDER_HAS_CHANGED });
    return null;
  }
  return placeOrder({ paymentMethod: method.code, groups, isGiftOrder }, Number(getTotal(review, method)));
}

/** Places the order and leads to its payment. What kept it from that stays as `failure` until it is read. */
export function usePlaceOrder() {
  const { proceedToPay } = usePayments();
  const [failure, setFailure] = useState<Error | null>(null);

  async function orderAndPay(given: Order): Promise<void> {
    const [error, answer] = await to(runWithLoader(() => send(given)));
    if (error) return setFailure(error.message ? error : new Error(AppStrings.errors.SOMETHING_WENT_WRONG, { cause: error }));
    if (!answer) return;
    if (!isSuccessUrl(answer.url)) trackPayment(given);
    await proceedToPay(answer);
  }
  const order = useOneAtATime((given: Order) => whilePaying(() => orderAndPay(given)));
  return { order, failure, forgetFailure: () => setFailure(null) };
}
