import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { store } from '@/core/atoms';
import { CountryCodes, Queries } from '@/core/constants';
import { roundToHundredths } from '@/core/product-quantity';
import { appDataReadAtom } from '@/state/app-init';
import { whileSameShopper } from '@/state/customer';
import { useIsActiveSubscriber } from '@/state/subscription';
import { subscriptionPlansReadAtom, useVipSavedShippingAmount } from '@/state/vip-config';

import { OrderReviewModel, type OrderReview } from './order-review-model';
import { useStoreCredits, type StoreCredits } from './store-credit';

export const ORDER_REVIEW_QUERY = [Queries.ORDER_REVIEW] as const;

export const orderReviewApi = () => Api.get<Record<string, unknown>>({ baseURL: apiEndpoints.getCheckoutUrl(), endpoint: '/orderReview' });

export async function getOrderReview(): Promise<OrderReview> {
  return OrderReviewModel(await whileSameShopper(orderReviewApi()), store.get(subscriptionPlansReadAtom) ?? []);
}

export interface PayableReview extends OrderReview {
  storecredit: StoreCredits['storecredit'];
  kelcoin: StoreCredits['kelcoin'];
}

/** What an order saves is told in whole numbers. In Oman, where half a rial would read as one, it is told to the coin. */
const inWhole = (savings: number, round: (amount: number) => number): number =>
  store.get(appDataReadAtom)?.country === CountryCodes.OM ? savings : round(savings);

/** What a purse pays of a sum: never more than it. A purse that was read before the order shrank would. */
function payFrom<Purse extends { value: string }>(purse: Purse | null, sum: number): { purse: Purse | null; rest: number } {
  const value = Math.min(Number(purse?.value) || 0, sum);
  return { purse: purse && value ? { ...purse, value: value.toFixed(2) } : null, rest: sum - value };
}

/** What is left to pay after store credit and wallet. */
export function applyCredit(review: OrderReview, credits: StoreCredits): PayableReview {
  const credit = payFrom(credits.storecredit, Number(review.grandTotal));
  const wallet = payFrom(credits.kelcoin, credit.rest);
  return {
    ...review,
    grandTotal: wallet.rest.toFixed(2),
    savings: inWhole(roundToHundredths(review.savings + Number(wallet.purse?.value ?? 0)), Math.trunc),
    storecredit: credit.purse,
    kelcoin: wallet.purse,
  };
}

/** Whether a membership saves the shipping, and no charge tells so. One that ended since the launch saves nothing. */
export function isShippingFreed({ planPrice, shippingCharge, breakupCharges, ...review }: OrderReview, isMember: boolean): boolean {
  if (review.isVirtualProductOnlyPurchase || review.shippingSavings > 0) return false;
  const isPaid = shippingCharge > 0 || breakupCharges.some(({ id, price }) => id === 'shipping' && Number(price) > 0);
  return planPrice !== null || (isMember && !isPaid);
}

/** The order as the shopper reads it, once somebody has asked what the credit pays. */
export function useOrderReview() {
  const credits = useStoreCredits();
  const query = useQuery({ queryKey: ORDER_REVIEW_QUERY, queryFn: getOrderReview, enabled: credits !== null });

  const isMember = useIsActiveSubscriber();
  const savedShipping = Number(useVipSavedShippingAmount()) || 0;
  const { data } = query;
  const review = useMemo(() => {
    if (!data || !credits) return null;
    const savings = inWhole(data.savings, Math.round) + (isShippingFreed(data, isMember) ? savedShipping : 0);
    return applyCredit({ ...data, savings }, credits);
  }, [data, credits, isMember, savedShipping]);
  return { review, hasFailed: query.isError && !query.isFetching, refetch: query.refetch, dataUpdatedAt: query.dataUpdatedAt };
}
