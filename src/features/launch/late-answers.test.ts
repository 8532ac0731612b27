import { Api } from '@/core/api';
import { updateAppInfoItems } from '@/core/app-info';
import { store } from '@/core/cells';
import type { CustomerInfo } from '@/core/records/customer';
import { customerInfoSync } from '@/features/account/customer-info-sync';
import { activeSubscriptionsSync } from '@/features/membership/active-subscriptions-sync';
import { savedAddressesSync } from '@/state/addresses';
import { appDataReadAtom } from '@/state/app-init';
import { customerInfoReadAtom, customerInfoWriteAtom } from '@/state/customer';
import { mapProviderReadAtom, mapProviderWriteAtom, performTileServerHealthCheck } from '@/state/map-provider';
import { queryClient, runMutation } from '@/state/query-client';
import { getActiveSubscriptionsQueryKey } from '@/state/subscription';

import { INIT_QUERY_KEY } from './app-init';
import { reinitialiseApp } from './app-init-query';

jest.mock('@/core/api', () => ({ Api: { get: jest.fn(), post: jest.fn(), getExternal: jest.fn() } }));

const asha = { logged_in: 1, id: '7', name: 'Asha', token: 't' } as CustomerInfo;
const guest = { logged_in: 0 } as CustomerInfo;

/** Asha asks, and somebody else holds the phone when the answer comes. */
async function answeredTo<T>(next: CustomerInfo, ask: () => Promise<T>, answer: unknown): Promise<T> {
  store.set(customerInfoWriteAtom, asha);
  let come = (_value: unknown): void => undefined;
  jest.mocked(Api.get).mockReturnValueOnce(new Promise((resolve) => (come = resolve)));
  const work = ask();
  await new Promise((resolve) => setTimeout(resolve));
  store.set(customerInfoWriteAtom, next);
  come(answer);
  return work;
}

it('does not sign a customer in again who has left', async () => {
  await answeredTo(guest, () => runMutation(customerInfoSync, undefined), { ...asha, name: 'Asha Menon' });
  expect(store.get(customerInfoReadAtom)).toMatchObject({ logged_in: 0 });
});

it('gives the addresses of a customer to nobody else', async () => {
  const addresses = { item: { entity_id: '501', country_id: 'IN' } };
  expect(await answeredTo({ ...asha, id: '8' }, () => runMutation(savedAddressesSync, undefined), addresses)).toEqual([]);
});

it('makes no member of the guest who stays behind', async () => {
  const memberships = { subscriptions: [{ subscription_type: 'freeshipping' }] };
  expect(await answeredTo(guest, () => runMutation(activeSubscriptionsSync, undefined), memberships)).toBeNull();
  expect(queryClient.getQueryData(getActiveSubscriptionsQueryKey({}))).toBeUndefined();
});

it('keeps the map of the new country when the check of the old one fails late', async () => {
  const india = { provider: 'osm', tile_config: { tile_api_url: 'https://tiles.example/{z}/{x}/{y}' }, fallback: { provider: 'google' } };
  jest.mocked(Api.getExternal).mockRejectedValue(new Error('down'));
  store.set(mapProviderWriteAtom, india);
  await performTileServerHealthCheck(india);
  expect(store.get(mapProviderReadAtom)).toMatchObject({ provider: 'google' });

  const check = performTileServerHealthCheck(india);
  const emirates = { provider: '2gis' };
  store.set(mapProviderWriteAtom, emirates);
  await check;
  expect(store.get(mapProviderReadAtom)).toBe(emirates);
});

describe('a new initialisation that fails', () => {
  const answer = { country: 'IN', city: 'Bengaluru', store_id: '1', widget_config: { home: [] } };
  beforeEach(async () => {
    updateAppInfoItems({ country: 'IN', city: 'Bengaluru' });
    jest.mocked(Api.get).mockResolvedValue({});
    jest.mocked(Api.post).mockResolvedValue(answer);
    await reinitialiseApp({ location: {} });
    jest.mocked(Api.post).mockRejectedValue(new Error('down'));
  });

  it('leaves the app as it was', async () => {
    await expect(reinitialiseApp({ location: {} })).rejects.toThrow('down');
    expect(queryClient.getQueryData(INIT_QUERY_KEY)).toMatchObject({ city: 'Bengaluru' });
    expect(store.get(appDataReadAtom)).toMatchObject({ city: 'Bengaluru' });
  });

  it('shows nothing of the old country after a change to another', async () => {
    await expect(reinitialiseApp({ location: { country: 'AE' } })).rejects.toThrow('down');
    expect(queryClient.getQueryData(INIT_QUERY_KEY)).toBeNull();
  });
});
