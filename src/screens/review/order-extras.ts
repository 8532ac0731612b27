import { hasNoResponse } from '@/core/errors';
import { to } from '@/core/result';
import { showErrorToast } from '@/design-system/toasts';
import { getCartMutation } from '@/features/cart/cart-api';
import { addMiscItemToCart, removeMiscItemFromCart } from '@/features/checkout/add-ons';
import { removeCouponMutation } from '@/features/checkout/apply-coupon';
import type { MiscItem } from '@/features/checkout/order-review-model';
import { refreshReview, restartReview } from '@/features/checkout/review-check';
import { applyStoreCreditMutation, removeKelcoinMutation } from '@/features/checkout/store-credit';
import { isPreviousOrderAccepted } from '@/features/payments/place-order';
import { otherWindows } from '@/platform/other-windows';
import { runWithBlockingLoader } from '@/state/payment-lock';
import { runMutation, runQuietly } from '@/state/query-client';

/**
 * Before sending a change, checks whether a previous order that got no response was placed after all. Such an
 * order has emptied the cart, and a new item in the cart would hide that.
 */
const unlessOrdered = async (send: () => Promise<unknown>): Promise<unknown> => !(await isPreviousOrderAccepted()) && send();

/**
 * Sends a change, then reloads the order, even if the change has failed. Also refetches the cart if the change adds or removes
 * items, or if there was no response. After the payment, the app clears the cart only if it knows all items in it.
 */
const applyChange = (send: () => Promise<unknown>, reloadReview: () => Promise<void>, changesItems = false): Promise<void> =>
  runWithBlockingLoader(async () => {
    const [error] = await to(unlessOrdered(send));
    if (error) showErrorToast({ error });
    otherWindows.notify();
    const mustRefetchCart = changesItems || (error && hasNoResponse(error));
    await Promise.all([mustRefetchCart && to(runQuietly(getCartMutation)), reloadReview()]);
  });

/** Changes to the order that the order review screen sends to the server. */
export const orderExtras = {
  removeCoupon: (couponCode: string) => applyChange(() => runMutation(removeCouponMutation, { couponCode }), restartReview),
  applyWallet: () => applyChange(() => runMutation(applyStoreCreditMutation, { ignoreKelcoin: false }), restartReview),
  removeWallet: () => applyChange(() => runMutation(removeKelcoinMutation), restartReview),
  toggleMiscItem: ({ isAdded, itemId, productId }: MiscItem) =>
    applyChange(
      () => (isAdded ? removeMiscItemFromCart({ itemId, productId }) : addMiscItemToCart({ productId })),
      () => refreshReview({ withWallet: true }),
      true,
    ),
};
