import { isUnanswered } from '@/core/errors';
import { to } from '@/core/result';
import { showErrorToast } from '@/design-system/toasts';
import { getCartMutation } from '@/features/cart/cart-api';
import { addMiscItemToCart, removeMiscItemFromCart } from '@/features/checkout/add-ons';
import { removeCouponMutation } from '@/features/checkout/apply-coupon';
import type { MiscItem } from '@/features/checkout/order-review-model';
import { refreshReview, restartReview } from '@/features/checkout/review-check';
import { applyStoreCreditMutation, removeKelcoinMutation } from '@/features/checkout/store-credit';
import { isFormerOrderTaken } from '@/features/payments/place-order';
import { otherWindows } from '@/platform/other-windows';
import { runToTheEnd } from '@/state/payment-lock';
import { runMutation, runQuietly } from '@/state/query-client';

/** An order whose answer was lost may have emptied the cart: what came into it now would hide that order. */
const unlessOrdered = async (send: () => Promise<unknown>): Promise<unknown> => !(await isFormerOrderTaken()) && send();

/**
 * Sends a change; whatever became of it, the page then shows the order as it stands. The cart is asked after a lost
 * answer, and for new lines: by these the cart of an order is told from the next one.
 */
const change = (send: () => Promise<unknown>, showOrder: () => Promise<void>, hasNewLines = false): Promise<void> =>
  runToTheEnd(async () => {
    const [error] = await to(unlessOrdered(send));
    if (error) showErrorToast({ error });
    otherWindows.tell();
    const mustAskCart = hasNewLines || (error && isUnanswered(error));
    await Promise.all([mustAskCart && to(runQuietly(getCartMutation)), showOrder()]);
  });

/** What the shopper adds to the order on its review, or takes off again. */
export const orderExtras = {
  removeCoupon: (couponCode: string) => change(() => runMutation(removeCouponMutation, { couponCode }), restartReview),
  applyWallet: () => change(() => runMutation(applyStoreCreditMutation, { ignoreKelcoin: false }), restartReview),
  removeWallet: () => change(() => runMutation(removeKelcoinMutation), restartReview),
  toggleMiscItem: ({ isAdded, itemId, productId }: MiscItem) =>
    change(
      () => (isAdded ? removeMiscItemFromCart({ itemId, productId }) : addMiscItemToCart({ productId })),
      () => refreshReview({ withWallet: true }),
      true,
    ),
};
