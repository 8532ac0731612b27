import { QueryClientProvider } from '@tanstack/react-query';
import { renderHook } from '@testing-library/react';
import { createElement, type ReactNode } from 'react';

import { store } from '@/core/atoms';
import type { CustomerInfo } from '@/core/records/customer';
import { favoritesReadAtom, favoritesSyncMutation, favoritesWriteAtom, useFavorites } from '@/features/catalogue/favourites';
import { klvDailyCategoriesMutation } from '@/features/catalogue/klvd-categories';
import { useDeleteAddressMutation } from '@/features/checkout/delete-address';
import { activeSubscriptionsMutation } from '@/features/membership/active-subscriptions-mutation';
import { activeOrdersMutation } from '@/features/orders/active-orders-mutation';
import { activeOrdersReadAtom } from '@/state/active-orders';
import { getAddressesMutation, getSavedAddressesQueryKey } from '@/state/addresses';
import { klvdCategoriesReadAtom } from '@/state/categories';
import { customerInfoReadAtom, customerInfoWriteAtom } from '@/state/customer';
import { queryClient, runMutation } from '@/state/query-client';
import { getActiveSubscriptionsQueryKey } from '@/state/subscription';
import { mockServer } from '#test/mock-server';

import { customerInfoMutation } from './customer-info-mutation';
import { useSmsSubscriptionMutation } from './sms-subscription';

const asha: CustomerInfo = { logged_in: 1, id: '7', name: 'Asha', sms_subscription_status: '0' };

/** Mocks a server whose first response is outdated and arrives only when the test calls `sendFirstResponse()`. */
function mockDelayedServer(path: string, previous: object, current: object) {
  let sendFirstResponse = (): void => undefined;
  const responses = [new Promise((resolve) => (sendFirstResponse = () => resolve(previous)))];
  return { ...mockServer({ [path]: () => responses.shift() ?? current }), sendFirstResponse: () => sendFirstResponse() };
}
const WithQueries = ({ children }: { children: ReactNode }) => createElement(QueryClientProvider, { client: queryClient }, children);
const flushTimers = () => new Promise((resolve) => setTimeout(resolve));

beforeEach(() => store.set(customerInfoWriteAtom, asha));

const home = { entity_id: '501', country_id: 'IN' };
const work = { entity_id: '502', country_id: 'IN' };

it.each<[what: string, path: string, request: () => Promise<unknown>, previous: object, current: object, read: () => unknown]>([
  [
    'a removed address',
    '/address',
    () => runMutation(getAddressesMutation),
    { item: [home, work] },
    { item: home },
    () => queryClient.getQueryData(getSavedAddressesQueryKey({ countryCode: '' })),
  ],
  [
    'an outdated list of active orders',
    '/activeorders',
    () => runMutation(activeOrdersMutation),
    { active_orders: [] },
    { active_orders: [{ entity_id: '9001' }] },
    () => store.get(activeOrdersReadAtom),
  ],
  [
    'an outdated list of memberships',
    '/freeshipping',
    () => runMutation(activeSubscriptionsMutation),
    { subscriptions: [] },
    { subscriptions: [{ subscription_type: 'freeshipping' }] },
    () => queryClient.getQueryData(getActiveSubscriptionsQueryKey({})),
  ],
  [
    'an outdated list of KLV Daily categories',
    '/categories',
    () => runMutation(klvDailyCategoriesMutation, {}),
    { data: [] },
    { data: [{ id: 'Dairy', label: 'Dairy' }] },
    () => store.get(klvdCategoriesReadAtom),
  ],
])('a delayed response does not bring back %s', async (_what, path, request, previous, current, read) => {
  const server = mockDelayedServer(path, previous, current);
  const first = request();
  await flushTimers();
  await request();
  const status = read();
  expect(status).toBeTruthy();
  server.sendFirstResponse();
  await first;
  expect(read()).toEqual(status);
});

it("a deleted address is removed even if the address list can't be refetched", async () => {
  const key = getSavedAddressesQueryKey({ countryCode: '' });
  const server = mockServer({ '/address': { item: [home, work] } });
  await runMutation(getAddressesMutation);
  server.respondWith({ '/address': new Error('lost') });
  await renderHook(useDeleteAddressMutation, { wrapper: WithQueries }).result.current.mutateAsync({ addressId: '502' });
  expect(queryClient.getQueryData(key)).toMatchObject([home]);
});

it('a delayed customer response does not undo a change of the SMS setting', async () => {
  const server = mockDelayedServer('/info', asha, { ...asha, sms_subscription_status: '1' });
  const info = runMutation(customerInfoMutation);
  await renderHook(useSmsSubscriptionMutation, { wrapper: WithQueries }).result.current.mutateAsync({ isSubscribed: '1' });
  server.sendFirstResponse();
  await info;
  expect(store.get(customerInfoReadAtom)?.sms_subscription_status).toBe('1');
});

it('a favourite that is removed during a sync stays removed', async () => {
  store.set(favoritesWriteAtom, ['1201', '1340']);
  let known = ['1201', '1340'];
  const server = mockDelayedServer('/fetchFavoriteProducts', { data: known }, {});
  const saved = async ({ form }: { form: Record<string, string> }) => {
    await flushTimers();
    known = JSON.parse(form.product_ids ?? '') as string[];
    return {};
  };
  const sync = runMutation(favoritesSyncMutation);
  await flushTimers();
  server.respondWith({ '/saveFavoriteProducts': saved, '/fetchFavoriteProducts': () => ({ data: known }) });
  const { result, unmount } = renderHook(useFavorites);
  unmount();
  result.current.removeFavorite('1340');
  server.sendFirstResponse();
  await sync;
  expect([store.get(favoritesReadAtom), known]).toEqual([['1201'], ['1201']]);
});
