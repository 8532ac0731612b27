import { isEqual } from 'es-toolkit/predicate/isEqual';

import { createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { to } from '@/core/result';
import { getCartMutation } from '@/features/cart/cart-api';
import { queryClient, runMutation, runQuietly } from '@/state/query-client';

import { ORDER_REVIEW_QUERY, applyCredit, getOrderReview, type PayableReview } from './order-review';
import { GET_PG_QUERY_KEY } from './payment-methods';
import { NO_CREDITS, applyStoreCreditMutation, storeCreditsReadAtom, storeCreditsWriteAtom } from './store-credit';

/** The next review starts anew: neither amounts, credit nor ways to pay of a former one hold. */
export function forgetReview(): void {
  store.set(storeCreditsWriteAtom, null);
  for (const queryKey of [ORDER_REVIEW_QUERY, GET_PG_QUERY_KEY]) queryClient.removeQueries({ queryKey });
}

/** Reads the order again as it stands now. The wallet pays or not, as it did before, unless it shall pay from now on. */
export async function refreshReview({ withWallet = false } = {}): Promise<void> {
  await to(runMutation(applyStoreCreditMutation, { ignoreKelcoin: !withWallet }));
  await queryClient.refetchQueries({ queryKey: ORDER_REVIEW_QUERY });
}

const refreshWaysToPay = () => queryClient.refetchQueries({ queryKey: GET_PG_QUERY_KEY, type: 'active' });

const [, reviewStartsReadAtom, reviewStartsWriteAtom] = readWriteAtoms(0);
/** Changes whenever the review begins anew: way to pay and bill then stand as at first. */
export const useReviewStarts = createValueHook(reviewStartsReadAtom);

export async function restartReview(): Promise<void> {
  await Promise.all([refreshReview(), refreshWaysToPay()]);
  store.set(reviewStartsWriteAtom, store.get(reviewStartsReadAtom) + 1);
}

/** Whoever changes the cart below an open review has to refresh it. */
export const isReviewOpen = (): boolean => Boolean(queryClient.getQueryCache().find({ queryKey: ORDER_REVIEW_QUERY })?.isActive());

/** What is bought, its lines in any order, and what is paid for it with what. How the sum comes about may differ: nobody pays that. */
const getBilled = ({ products, miscItems, storecredit, kelcoin, grandTotal }: PayableReview) => [
  products.map(({ entity_id, buy_qty }) => `${entity_id} ${Number.parseFloat(buy_qty)}`).sort(),
  miscItems.flatMap(({ isAdded, productId }) => (isAdded ? productId : [])).sort(),
  [storecredit?.value, kelcoin?.value, grandTotal],
];

/**
 * Whether the order still costs and holds what the shopper sees. Fails when nobody can tell. Asks each time: another
 * tab or phone may have changed the cart a moment ago.
 */
export async function isReviewCurrent(shown: PayableReview): Promise<boolean> {
  const [error] = await to(runQuietly(applyStoreCreditMutation));
  // Once more, before the order goes by the credit that is known.
  if (error) await to(runQuietly(applyStoreCreditMutation));
  // The page's own query may be on its way again: who joined it would wait for its repetitions.
  const latest = await getOrderReview();
  queryClient.setQueryData(ORDER_REVIEW_QUERY, latest);
  if (isEqual(getBilled(shown), getBilled(applyCredit(latest, store.get(storeCreditsReadAtom) ?? NO_CREDITS)))) return true;
  // Coupon and plan on the page are those of the cart.
  await Promise.all([to(runQuietly(getCartMutation)), refreshWaysToPay()]);
  return false;
}
