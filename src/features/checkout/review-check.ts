import { store } from '@/core/cells';
import { to } from '@/core/result';
import { queryClient, runMutation } from '@/state/query-client';

import { ORDER_REVIEW_QUERY, applyCredit, getOrderReview, type PayableReview } from './order-review';
import type { OrderReview } from './order-review-model';
import { GET_PG_QUERY_KEY } from './payment-methods';
import { storeCreditSync, storeCreditsReadAtom } from './store-credit';

/** The next review starts anew: neither amounts nor ways to pay of a former one hold. */
export function forgetReview(): void {
  for (const queryKey of [ORDER_REVIEW_QUERY, GET_PG_QUERY_KEY]) queryClient.removeQueries({ queryKey });
}

/** Reads the order again as it stands now; a call with the wallet switches that on. */
export async function refreshReview({ withWallet = false } = {}): Promise<void> {
  await to(runMutation(storeCreditSync, { ignoreKelcoin: !withWallet }));
  await Promise.all([
    queryClient.refetchQueries({ queryKey: ORDER_REVIEW_QUERY }),
    queryClient.refetchQueries({ queryKey: GET_PG_QUERY_KEY, type: 'active' }),
  ]);
}

const isSame = (one: PayableReview, other: PayableReview): boolean =>
  one.grandTotal === other.grandTotal &&
  one.products.length === other.products.length &&
  one.products.every(({ entity_id, buy_qty }, index) => other.products[index]?.entity_id === entity_id && other.products[index].buy_qty === buy_qty);

/**
 * Whether the order still costs and holds what the shopper sees. Fails when nobody can tell. Asks each time: another
 * tab or phone may have changed the cart a moment ago.
 */
export async function isReviewCurrent(shown: PayableReview): Promise<boolean> {
  await to(runMutation(storeCreditSync, { ignoreKelcoin: true }));
  // The page's own query may be on its way again: who joined it would wait for its repetitions.
  const latest: OrderReview = await getOrderReview();
  queryClient.setQueryData(ORDER_REVIEW_QUERY, latest);
  const credits = store.get(storeCreditsReadAtom);
  return credits !== null && isSame(shown, applyCredit(latest, credits));
}
