import { isEqual } from 'es-toolkit/predicate/isEqual';

import { createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { to } from '@/core/result';
import { getCartMutation } from '@/features/cart/cart-api';
import { queryClient, runMutation, runQuietly } from '@/state/query-client';

import { ORDER_REVIEW_QUERY, applyCredit, getOrderReview, type PayableReview } from './order-review';
import { GET_PG_QUERY_KEY } from './payment-methods';
import { NO_CREDITS, applyStoreCreditMutation, storeCreditsReadAtom, storeCreditsWriteAtom } from './store-credit';

/** Clears the cached review, credits and payment methods, so that the next review starts fresh. */
export function clearReview(): void {
  store.set(storeCreditsWriteAtom, null);
  for (const queryKey of [ORDER_REVIEW_QUERY, GET_PG_QUERY_KEY]) queryClient.removeQueries({ queryKey });
}

/**
 * Refetches the store credit and the order review. If `withWallet` is true, applies the wallet to the order; otherwise,
 * the wallet setting stays as it is.
 */
export async function refreshReview({ withWallet = false } = {}): Promise<void> {
  await to(runMutation(applyStoreCreditMutation, { ignoreKelcoin: !withWallet }));
  await queryClient.refetchQueries({ queryKey: ORDER_REVIEW_QUERY });
}

const refetchPaymentMethods = () => queryClient.refetchQueries({ queryKey: GET_PG_QUERY_KEY, type: 'active' });

const [, reviewRestartsReadAtom, reviewRestartsWriteAtom] = readWriteAtoms(0);
/**
 * Returns a number that changes whenever the review restarts, so that the screen resets the selected payment method and
 * the price breakdown.
 */
export const useReviewRestarts = createValueHook(reviewRestartsReadAtom);

export async function restartReview(): Promise<void> {
  await Promise.all([refreshReview(), refetchPaymentMethods()]);
  store.set(reviewRestartsWriteAtom, store.get(reviewRestartsReadAtom) + 1);
}

/** Returns whether a mounted screen loads or shows the order review. The review then has to be refetched after a change of the cart. */
export const isReviewOpen = (): boolean => Boolean(queryClient.getQueryCache().find({ queryKey: ORDER_REVIEW_QUERY })?.isActive());

/**
 * Returns what must not change without notice: the items, and the amounts that store credit, wallet and customer pay.
 * Individual charges and discounts may change as long as these amounts stay the same.
 */
const getItemsAndAmounts = ({ products, miscItems, storecredit, kelcoin, grandTotal }: PayableReview) => [
  products.map(({ entity_id, buy_qty }) => `${entity_id} ${Number.parseFloat(buy_qty)}`).sort(),
  miscItems.flatMap(({ isAdded, productId }) => (isAdded ? productId : [])).sort(),
  [storecredit?.value, kelcoin?.value, grandTotal],
];

/**
 * Refetches the order review and returns whether the items and the total are still those that the customer sees. Another tab
 * or device may have changed the cart. Throws if the review can't be fetched.
 */
export async function refetchAndCheckReview(shown: PayableReview): Promise<boolean> {
  const [error] = await to(runQuietly(applyStoreCreditMutation));
  // Retry once before relying on the credits that are already known.
  if (error) await to(runQuietly(applyStoreCreditMutation));
  // Call the API directly. `fetchQuery` would join a refetch that the screen has started, and wait for all its retries.
  const latest = await getOrderReview();
  queryClient.setQueryData(ORDER_REVIEW_QUERY, latest);
  if (isEqual(getItemsAndAmounts(shown), getItemsAndAmounts(applyCredit(latest, store.get(storeCreditsReadAtom) ?? NO_CREDITS))))
    return true;
  // The order review screen takes the coupon and the plan from the cart, so refetch the cart, too.
  await Promise.all([to(runQuietly(getCartMutation)), refetchPaymentMethods()]);
  return false;
}
