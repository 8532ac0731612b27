import { mockServer } from '#test/mock-server';
import { initAppInfo } from '@/core/app-info';
import { store } from '@/core/atoms';
import { applyConfiguration } from '@/features/launch/apply-configuration';
import { appDataReadAtom, appDataWriteAtom } from '@/state/app-init';
import { queryClient, runMutation } from '@/state/query-client';
import { getActiveSubscriptionsQueryKey, vipReSubscriptionPlanReadAtom, vipReSubscriptionPlanWriteAtom } from '@/state/subscription';

import { membershipOfferMutation, refreshMembership } from './membership-offer-mutation';

const again = { product_id: '9001' };
const plans = [{ product_id: '9002' }];

beforeEach(() => {
  initAppInfo();
  store.set(appDataWriteAtom, { data: { country: 'IN' }, merge: false });
  store.set(vipReSubscriptionPlanWriteAtom, again);
  mockServer({
    '/utils/init': { country: 'IN', city: 'Bengaluru', subscription_plans: { is_v2: true, plans } },
    '/freeshipping': { subscriptions: [{ subscription_type: 'freeshipping', end_at: '2027-03-01' }] },
  });
});

it('refetching the plans keeps the offer that a former member received at sign-in', async () => {
  await runMutation(membershipOfferMutation);
  expect(store.get(appDataReadAtom)?.subscription_plans?.plans).toEqual(plans);
  // A later refresh of the configuration keeps this offer, too.
  applyConfiguration({ country: 'IN', city: 'Bengaluru' });
  expect(store.get(vipReSubscriptionPlanReadAtom)).toEqual(again);
});

it('the plan for former members is no longer offered once a membership has started', async () => {
  queryClient.setQueryData(getActiveSubscriptionsQueryKey({}), { subscriptions: [] });
  await refreshMembership();
  expect(store.get(vipReSubscriptionPlanReadAtom)).toEqual([]);
});
