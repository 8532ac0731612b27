import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { showErrorToast } from '@/design-system/toasts';
import type { PayableReview } from '@/features/checkout/order-review';
import { getPaymentMethods, paymentMethodsOptions, type PaymentMethod } from '@/features/checkout/payment-methods';
import { isPlaced, placeAddress } from '@/features/checkout/place-address';
import { getTotal } from '@/features/checkout/price-rows';
import { isReviewCurrent } from '@/features/checkout/review-check';
import type { ShipmentGroups } from '@/features/checkout/shipment-groups';
import { comesAtShownTimes } from '@/features/checkout/shown-times';
import { orderAddressAtom } from '@/state/addresses';
import { cartReadAtom } from '@/state/cart';
import { queryClient } from '@/state/query-client';

import type { GatewayAnswer } from './pay';
import { isFormerOrderTaken, placeOrder } from './place-order';

/** The order as the shopper sees it. */
export interface ShownOrder {
  review: PayableReview;
  groups: ShipmentGroups;
  method: PaymentMethod;
  isGiftOrder: boolean;
}

export const ORDER_HAS_CHANGED = 'Your order has changed. Please look through it once more.';

/** The app leads to an order that turns out to be taken already. */
const isFirstSending = async (): Promise<boolean> => !(await isFormerOrderTaken());

/** The shop delivers to the address that was sent last. Another window may have sent one, and slots are those of one day. */
async function comesToShownAddress(): Promise<boolean> {
  const address = store.get(orderAddressAtom);
  if (!address || store.get(cartReadAtom)?.isVirtualProductOnlyPurchase || isPlaced(address)) return true;
  const { status } = await placeAddress(address);
  return status === 'success' || status === 'skip';
}

const comesWhenShown = async ({ groups }: ShownOrder): Promise<boolean> => comesAtShownTimes(groups);

/** The way to pay may have a price of its own, which the door asks for without a word. */
async function costsWhatIsShown({ review, method, isGiftOrder }: ShownOrder): Promise<boolean> {
  const [isReviewSame, [, methods]] = await Promise.all([isReviewCurrent(review), to(getPaymentMethods({ isGiftOrder }))]);
  if (methods) queryClient.setQueryData(paymentMethodsOptions(isGiftOrder).queryKey, methods);
  const latest = methods?.find(({ code }) => code === method.code) ?? method;
  const isCurrent = isReviewSame && getTotal(review, latest) === getTotal(review, method);
  if (!isCurrent) showErrorToast({ message: ORDER_HAS_CHANGED });
  return isCurrent;
}

/**
 * What must hold before an order is sent, asked in this order. Where one doesn't hold, the shopper reads why or is led
 * on, and nothing is sent. One that can't tell fails, and nothing is sent either.
 */
const CONDITIONS: ((order: ShownOrder) => Promise<boolean>)[] = [isFirstSending, comesToShownAddress, comesWhenShown, costsWhatIsShown];

/** Sends the order that the shopper sees, and no other. Null when there is nothing to pay now. */
export async function sendOrder(order: ShownOrder): Promise<GatewayAnswer | null> {
  for (const holds of CONDITIONS) if (!(await holds(order))) return null;
  const { review, groups, method, isGiftOrder } = order;
  return placeOrder({ paymentMethod: method.code, groups, isGiftOrder }, Number(getTotal(review, method)));
}
