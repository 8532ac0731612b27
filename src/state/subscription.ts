import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';
import { Queries, SubscriptionState } from '@/core/constants';
import { htmlToText } from '@/core/html-to-text';
import { asActiveSubscription, type ActiveSubscription, type ResubscriptionPlan } from '@/core/records/plan';
import { asListOf, asRecord, orEmptyList } from '@/core/records/readers';
import { isRecord, recordsOf, type Id } from '@/core/records/server-values';

import { useVipConfig } from './app-init';
import { useIsSubscriptionProductInCart } from './cart';
import { useIsLoggedIn, rejectIfCustomerChanged } from './customer';
import { canExtendMembership, findExtensibleMembership } from './membership-extension';
import { fetchLatestIntoCache } from './query-client';
import { useIsVipEnabled, useSubscriptionPlanProductIds } from './vip-config';

/** The value of `subscription_type` for a membership. */
export const FREE_SHIPPING = 'freeshipping';

/** The membership plan that is offered to a former member. If there is none, the value is usually an empty array. */
export const [__vipReSubscriptionPlanAtom, vipReSubscriptionPlanReadAtom, vipReSubscriptionPlanWriteAtom] = readWriteAtoms<unknown>([]);
export const useGetVipResubscriptionPlanAtom = createValueHook(vipReSubscriptionPlanReadAtom);
export const useSetVipResubscriptionPlanAtom = createSetterHook(vipReSubscriptionPlanWriteAtom);

/** True while a membership plan is being added to the cart, removed from it or replaced. */
export const [__vipCartUpdatingAtom, vipCartUpdatingReadAtom, vipCartUpdatingWriteAtom] = readWriteAtoms(false);
const useIsVipCartUpdating = createValueHook(vipCartUpdatingReadAtom);
const useSetIsVipCartUpdating = createSetterHook(vipCartUpdatingWriteAtom);

interface SubscriptionRequest {
  subscriptionType?: string;
}
export interface ActiveSubscriptionsResponse {
  subscriptions?: ActiveSubscription[];
}

export function getActiveSubscriptions({ subscriptionType = FREE_SHIPPING }: SubscriptionRequest) {
  return Api.get({
    baseURL: apiEndpoints.getActiveSubscriptions(),
    endpoint: `/${subscriptionType}`,
    params: { no_app_code: true },
    read: asRecord({ subscriptions: orEmptyList(asListOf(asActiveSubscription)) }, ['subscriptions']),
  });
}
export const getActiveSubscriptionsQueryKey = ({ subscriptionType = FREE_SHIPPING }: SubscriptionRequest) =>
  [Queries.ACTIVE_SUBSCRIPTIONS, subscriptionType] as const;

export const fetchActiveSubscriptions = (request: SubscriptionRequest = {}) =>
  fetchLatestIntoCache(getActiveSubscriptionsQueryKey(request), () => rejectIfCustomerChanged(getActiveSubscriptions(request)));

export function useActiveSubscriptionsQuery(request: SubscriptionRequest = {}) {
  return useQuery<ActiveSubscriptionsResponse>({
    queryKey: getActiveSubscriptionsQueryKey(request),
    queryFn: () => fetchActiveSubscriptions(request),
    enabled: useIsLoggedIn(),
    staleTime: Infinity,
    gcTime: Infinity,
    meta: { isQuiet: true },
  });
}
export function useActiveSubscriptions(): ActiveSubscription[] {
  const { data } = useActiveSubscriptionsQuery();
  return recordsOf(useIsLoggedIn() ? data?.subscriptions : null);
}

const useMembership = (): ActiveSubscription | undefined =>
  useActiveSubscriptions().find((subscription) => subscription.subscription_type === FREE_SHIPPING);
export const useIsActiveSubscriber = (): boolean => Boolean(useMembership());
export const useIsActiveVipSubscriber = useIsActiveSubscriber;
/**
 * Returns true while the first request for the customer's subscriptions is running. Don't sell a plan during this time,
 * because the customer may already have one.
 */
export function useIsMembershipUnknown(): boolean {
  const { isLoading, isFetched } = useActiveSubscriptionsQuery();
  return isLoading && !isFetched;
}
/** Returns true for members, and while the first request for the customer's subscriptions is running. */
export function useIsPossibleMember(): boolean {
  const isUnknown = useIsMembershipUnknown();
  return useIsActiveSubscriber() || isUnknown;
}
export const useVipSavingsAmount = () => useMembership()?.savings ?? 0;
export const useExtendVipSubscriptionPlan = () => findExtensibleMembership(useVipConfig(), useMembership());
export const useCanExtendVipSubscription = () => canExtendMembership(useVipConfig(), useMembership(), Date.now());

function useOfferedPlan(): ResubscriptionPlan | null {
  const plan = useGetVipResubscriptionPlanAtom();
  const isLoggedIn = useIsLoggedIn();
  const hasConfig = Boolean(useVipConfig());
  return isLoggedIn && hasConfig && isRecord(plan) && plan.product_id ? (plan as unknown as ResubscriptionPlan) : null;
}
export const useIsVipResubscription = (): boolean => Boolean(useOfferedPlan());
export function useIsVipOnlyResubscription(): boolean {
  const plan = useOfferedPlan();
  return useSubscriptionPlanProductIds().includes(String(plan?.product_id ?? ''));
}
export function useVipResubscriptionPlan() {
  const plan = useOfferedPlan();
  const config = useVipConfig();
  return plan && { plan, title: config?.title };
}
export function useResubscriptionBannerData(): { title: string; subTitle: string } {
  const config = useVipConfig();
  if (!useIsVipResubscription()) return { title: '', subTitle: '' };
  const content = config?.content as { resubscription?: { banner?: { title?: string; subtitle?: string } } } | undefined;
  const banner = content?.resubscription?.banner;
  return {
    title: htmlToText(banner?.title),
    subTitle: htmlToText(config?.resubscription_plan?.profit) || htmlToText(banner?.subtitle),
  };
}

/**
 * Returns the value from before the update while a plan is being added, removed or replaced. The screen then changes only once,
 * when the update has finished.
 */
export function useStableWhilePlanUpdates<Value>(value: Value): Value {
  const isUpdating = useIsVipCartUpdating();
  const [stableValue, setStableValue] = useState(value);
  if (!isUpdating && stableValue !== value) setStableValue(value);
  return isUpdating ? stableValue : value;
}

/**
 * Returns true for members and for customers with a membership plan in the cart, who already get the same benefits. Ignores a
 * discontinued plan in the cart.
 */
export function useHasMembership(): boolean {
  const isMember = useIsActiveSubscriber();
  return useIsSubscriptionProductInCart() || isMember;
}
export const useIsEligibleForSubscriptionBenefit = (): boolean => useStableWhilePlanUpdates(useHasMembership());

interface ConfirmedOrders {
  orderData?: { orders?: { order_items?: { product_id?: Id }[] }[] } | null;
}
export function useIsVIPPlanPurchased({ orderData }: ConfirmedOrders): boolean {
  const planIds = useSubscriptionPlanProductIds();
  return recordsOf(orderData?.orders)
    .flatMap((order) => recordsOf(order.order_items))
    .some((item) => planIds.includes(String(item.product_id)));
}

interface SubscriptionStatus {
  isEnabled: boolean;
  isLoggedIn: boolean;
  isMember: boolean;
  isResubscription: boolean;
  isPlanInCart: boolean;
  isUpdating: boolean;
  canExtend: boolean | null;
}

/** Returns which membership offer or status the customer sees. */
export function getCartSubscriptionState(status: SubscriptionStatus): SubscriptionState {
  if (!status.isLoggedIn || !status.isEnabled) return SubscriptionState.None;
  if (status.isUpdating) return SubscriptionState.Updating;
  if (status.isPlanInCart) return SubscriptionState.InCart;
  if (status.isMember && status.canExtend) return SubscriptionState.Extend;
  if (status.isResubscription) return SubscriptionState.Resubscribe;
  return status.isMember ? SubscriptionState.None : SubscriptionState.Promotion;
}

export function useSubscriptionState() {
  const isActiveSubscriber = useIsActiveSubscriber();
  const isVipProductInCart = useIsSubscriptionProductInCart();
  const isVipAddToCardUpdating = useIsVipCartUpdating();
  return {
    subscriptionState: getCartSubscriptionState({
      isEnabled: useIsVipEnabled(),
      isLoggedIn: useIsLoggedIn(),
      isMember: useIsPossibleMember(),
      isResubscription: useIsVipResubscription(),
      isPlanInCart: isVipProductInCart,
      isUpdating: isVipAddToCardUpdating,
      canExtend: useCanExtendVipSubscription(),
    }),
    isVipAddToCardUpdating,
    setIsVipAddToCartUpdating: useSetIsVipCartUpdating(),
    isActiveSubscriber,
    isVipProductInCart,
  };
}
