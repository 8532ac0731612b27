import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { store } from '@/core/atoms';
import { CountryCodes, Queries } from '@/core/constants';
import { roundToHundredths } from '@/core/product-quantity';
import { appDataReadAtom } from '@/state/app-init';
import { rejectIfCustomerChanged } from '@/state/customer';
import { useIsActiveSubscriber } from '@/state/subscription';
import { subscriptionPlansReadAtom, useVipSavedShippingAmount } from '@/state/vip-config';

import { OrderReviewModel, type OrderReview } from './order-review-model';
import { useStoreCredits, type StoreCredits } from './store-credit';

export const ORDER_REVIEW_QUERY = [Queries.ORDER_REVIEW] as const;

export const orderReviewApi = () => Api.get<Record<string, unknown>>({ baseURL: apiEndpoints.getCheckoutUrl(), endpoint: '/orderReview' });

export async function getOrderReview(): Promise<OrderReview> {
  return OrderReviewModel(await rejectIfCustomerChanged(orderReviewApi()), store.get(subscriptionPlansReadAtom) ?? []);
}

export interface PayableReview extends OrderReview {
  storecredit: StoreCredits['storecredit'];
  kelcoin: StoreCredits['kelcoin'];
}

/** Rounds savings to a whole number. In Oman they keep their decimals, because half a rial would show as 0 or 1. */
const roundSavings = (savings: number, round: (amount: number) => number): number =>
  store.get(appDataReadAtom)?.country === CountryCodes.OM ? savings : round(savings);

/**
 * Deducts store credit or the wallet from `sum`. Returns the deducted amount and the rest. Deducts at most `sum`,
 * because the order total may have dropped since the balance was loaded.
 */
function deductBalance<Balance extends { value: string }>(balance: Balance | null, sum: number): { balance: Balance | null; rest: number } {
  const value = Math.min(Number(balance?.value) || 0, sum);
  return { balance: balance && value ? { ...balance, value: value.toFixed(2) } : null, rest: sum - value };
}

/** Subtracts store credit and wallet from the total, and adds the wallet to the savings. */
export function applyCredit(review: OrderReview, credits: StoreCredits): PayableReview {
  const credit = deductBalance(credits.storecredit, Number(review.grandTotal));
  const wallet = deductBalance(credits.kelcoin, credit.rest);
  return {
    ...review,
    grandTotal: wallet.rest.toFixed(2),
    savings: roundSavings(roundToHundredths(review.savings + Number(wallet.balance?.value ?? 0)), Math.trunc),
    storecredit: credit.balance,
    kelcoin: wallet.balance,
  };
}

/**
 * Returns whether the free shipping of members has to be added to the savings. The charges from the server may already contain it.
 * A membership that has ended after the launch doesn't count, because the server charges for shipping again.
 */
export function isShippingFreed({ planPrice, shippingCharge, breakupCharges, ...review }: OrderReview, isMember: boolean): boolean {
  if (review.isVirtualProductOnlyPurchase || review.shippingSavings > 0) return false;
  const isPaid = shippingCharge > 0 || breakupCharges.some(({ id, price }) => id === 'shipping' && Number(price) > 0);
  return planPrice !== null || (isMember && !isPaid);
}

/** Returns the order review with credits applied. The review loads once a request for the store credit has finished. */
export function useOrderReview() {
  const credits = useStoreCredits();
  const query = useQuery({ queryKey: ORDER_REVIEW_QUERY, queryFn: getOrderReview, enabled: credits !== null });

  const isMember = useIsActiveSubscriber();
  const savedShipping = Number(useVipSavedShippingAmount()) || 0;
  const { data } = query;
  const review = useMemo(() => {
    if (!data || !credits) return null;
    const savings = roundSavings(data.savings, Math.round) + (isShippingFreed(data, isMember) ? savedShipping : 0);
    return applyCredit({ ...data, savings }, credits);
  }, [data, credits, isMember, savedShipping]);
  return { review, hasFailed: query.isError && !query.isFetching, refetch: query.refetch, dataUpdatedAt: query.dataUpdatedAt };
}
