import { useQuery } from '@tanstack/react-query';
import { useMemo, useState } from 'react';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { store } from '@/core/cells';
import { Queries } from '@/core/constants';
import { planInCartAtom, useIsSubscriptionProductInCart } from '@/state/cart';
import { whileSameShopper } from '@/state/customer';
import { useIsActiveSubscriber } from '@/state/subscription';
import { useVipSavedShippingAmount } from '@/state/vip-config';

import { OrderReviewModel, addPlan, type OrderReview } from './order-review-model';
import { useStoreCredits, type StoreCredits } from './store-credit';

export const ORDER_REVIEW_QUERY = [Queries.ORDER_REVIEW] as const;

export const orderReviewApi = () =>
  Api.get<Record<string, unknown>>({ baseURL: apiEndpoints.getCheckoutUrl(), endpoint: '/orderReview' });

export async function getOrderReview(): Promise<OrderReview> {
  return addPlan(OrderReviewModel(await whileSameShopper(orderReviewApi())), store.get(planInCartAtom));
}

const orderReviewOptions = { queryKey: ORDER_REVIEW_QUERY, queryFn: getOrderReview };

export interface PayableReview extends OrderReview {
  storecredit: StoreCredits['storecredit'];
  kelcoin: StoreCredits['kelcoin'];
}

/** What is left to pay after store credit and wallet. */
export function applyCredit(review: OrderReview, { storecredit, kelcoin }: StoreCredits): PayableReview {
  const [credit, wallet] = [Number(storecredit?.value) || 0, Number(kelcoin?.value) || 0];
  return {
    ...review,
    grandTotal: (Number(review.grandTotal) - credit - wallet).toFixed(2),
    savings: Math.trunc(review.savings + wallet),
    storecredit: credit ? storecredit : null,
    kelcoin: wallet ? kelcoin : null,
  };
}

/** The order as the shopper reads it: it waits for what the credit pays, and stands while that is settled anew. */
export function useOrderReview() {
  const present = useStoreCredits();
  const [credits, setCredits] = useState(present);
  if (present && present !== credits) setCredits(present);
  const query = useQuery({ ...orderReviewOptions, enabled: present !== null });

  const isPlanInCart = useIsSubscriptionProductInCart();
  const hasFreeShipping = useIsActiveSubscriber() || isPlanInCart;
  const savedShipping = Number(useVipSavedShippingAmount()) || 0;
  const { data } = query;
  const review = useMemo(() => {
    if (!data || !credits) return null;
    const isCounted = data.isVirtualProductOnlyPurchase || data.shippingSavings > 0 || !hasFreeShipping;
    return applyCredit({ ...data, savings: data.savings + (isCounted ? 0 : savedShipping) }, credits);
  }, [data, credits, hasFreeShipping, savedShipping]);
  return { review, hasFailed: query.isError && !query.isFetching, refetch: query.refetch, dataUpdatedAt: query.dataUpdatedAt };
}
