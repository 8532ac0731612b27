import { mutationOptions } from '@tanstack/react-query';

import { appDataModel } from '@/core/app-data-model';
import { getAppInfo } from '@/core/app-info';
import { fetchLatestInto, store } from '@/core/atoms';
import type { AppInitData } from '@/core/records/app-init';
import { to } from '@/core/result';
import { INIT_QUERY_KEY } from '@/features/launch/app-init';
import { offerPreviousPlan } from '@/features/launch/app-init-atoms';
import { fetchAppInit } from '@/features/launch/init-call';
import { appDataReadAtom, appDataWriteAtom } from '@/state/app-init';
import { rejectIfCustomerChanged } from '@/state/customer';
import { queryClient, runQuietly } from '@/state/query-client';
import { getActiveSubscriptionsQueryKey, type ActiveSubscriptionsResponse } from '@/state/subscription';

import { activeSubscriptionsMutation } from './active-subscriptions-mutation';

/**
 * Refetches the plans that the customer can buy or extend. They are part of the app-init response. The rest of that
 * response is ignored, so that the current screen doesn't change. Keeps the current offer for former members, because it
 * may come from the sign-in response.
 */
export const membershipOfferMutation = mutationOptions({
  async mutationFn(): Promise<void> {
    const fetchConfiguration = async () => {
      const appInfo = getAppInfo();
      return appInfo && rejectIfCustomerChanged(fetchAppInit(appInfo));
    };
    await fetchLatestInto(appDataReadAtom, fetchConfiguration, (response) => {
      if (!response) return;
      const { subscription_plans } = appDataModel(response);
      store.set(appDataWriteAtom, { data: { subscription_plans }, merge: true });
      queryClient.setQueryData<AppInitData | null>(INIT_QUERY_KEY, (cached) => cached && { ...cached, subscription_plans });
    });
  },
});

const getEndDates = (response?: ActiveSubscriptionsResponse) => String(response?.subscriptions?.map((subscription) => subscription.end_at));

/** Refetches the memberships. If their end dates differ from the cached ones, also refetches the offered plans. */
export async function refreshMembership(): Promise<void> {
  const previous = queryClient.getQueryData<ActiveSubscriptionsResponse>(getActiveSubscriptionsQueryKey({}));
  const [, current] = await to(runQuietly(activeSubscriptionsMutation));
  if (!current || getEndDates(current) === getEndDates(previous)) return;
  const [error] = await to(runQuietly(membershipOfferMutation));
  if (!error) offerPreviousPlan(store.get(appDataReadAtom));
}
