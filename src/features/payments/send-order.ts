import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { showErrorToast } from '@/design-system/toasts';
import type { PayableReview } from '@/features/checkout/order-review';
import { getPaymentMethods, paymentMethodsOptions, type PaymentMethod } from '@/features/checkout/payment-methods';
import { isDeliveryAddressSet, setDeliveryAddress } from '@/features/checkout/set-delivery-address';
import { getTotal } from '@/features/checkout/price-rows';
import { refetchAndCheckReview } from '@/features/checkout/review-check';
import type { ShipmentGroups } from '@/features/checkout/shipment-groups';
import { updateAndCheckDeliveryTimes } from '@/features/checkout/changed-delivery-times';
import { orderAddressAtom } from '@/state/addresses';
import { cartReadAtom } from '@/state/cart';
import { queryClient } from '@/state/query-client';

import type { GatewayResponse } from './pay';
import { isPreviousOrderAccepted, placeOrder } from './place-order';

/** The order as it is on the screen. */
export interface ShownOrder {
  review: PayableReview;
  groups: ShipmentGroups;
  method: PaymentMethod;
  isGiftOrder: boolean;
}

export const ORDER_HAS_CHANGED = 'Your order has changed. Please check it and try again.';

/** Returns false if the server has accepted the previous order although its response was lost. The app then opens another screen. */
const checkPreviousOrder = async (): Promise<boolean> => !(await isPreviousOrderAccepted());

/**
 * Sends the delivery address again if necessary, for example because another window has sent a different one. The server
 * delivers to the last address that it received.
 */
async function checkDeliveryAddress(): Promise<boolean> {
  const address = store.get(orderAddressAtom);
  if (!address || store.get(cartReadAtom)?.isVirtualProductOnlyPurchase || isDeliveryAddressSet(address)) return true;
  const { status } = await setDeliveryAddress(address);
  return status === 'success' || status === 'skip';
}

const checkDeliveryTimes = async ({ groups }: ShownOrder): Promise<boolean> => updateAndCheckDeliveryTimes(groups);

/**
 * Checks that the items and the total are still those on the screen. If the payment methods load, also checks the fee of the
 * selected one, because cash on delivery would collect a changed fee without notice.
 */
async function checkTotal({ review, method, isGiftOrder }: ShownOrder): Promise<boolean> {
  const [isReviewSame, [, methods]] = await Promise.all([refetchAndCheckReview(review), to(getPaymentMethods({ isGiftOrder }))]);
  if (methods) queryClient.setQueryData(paymentMethodsOptions(isGiftOrder).queryKey, methods);
  const latest = methods?.find(({ code }) => code === method.code) ?? method;
  const isCurrent = isReviewSame && getTotal(review, latest) === getTotal(review, method);
  if (!isCurrent) showErrorToast({ message: ORDER_HAS_CHANGED });
  return isCurrent;
}

/**
 * Checks that run one after another before an order is sent. If one returns false, the customer has seen the reason or
 * another screen opens, and the order is not sent. If one throws, the order is not sent either.
 */
const CHECKS: ((order: ShownOrder) => Promise<boolean>)[] = [checkPreviousOrder, checkDeliveryAddress, checkDeliveryTimes, checkTotal];

/**
 * Sends the order only if it is still what the customer sees. Resolves to null if one of the `CHECKS` returns false, or if the
 * server has accepted the order although the response was lost.
 */
export async function sendOrder(order: ShownOrder): Promise<GatewayResponse | null> {
  for (const check of CHECKS) if (!(await check(order))) return null;
  const { review, groups, method, isGiftOrder } = order;
  return placeOrder({ paymentMethod: method.code, groups, isGiftOrder }, Number(getTotal(review, method)));
}
