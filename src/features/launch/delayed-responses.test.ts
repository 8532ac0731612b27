import { Api } from '@/core/api';
import { getAppInfo, initAppInfo } from '@/core/app-info';
import { store } from '@/core/atoms';
import { PreviousCustomerError } from '@/core/errors';
import type { CustomerInfo } from '@/core/records/customer';
import { customerInfoMutation } from '@/features/account/customer-info-mutation';
import { getCartApi, getCartMutation } from '@/features/cart/cart-api';
import { favoritesReadAtom, favoritesSyncMutation } from '@/features/catalogue/favourites';
import { setAppInfo } from '@/features/location/location-state';
import { activeSubscriptionsMutation } from '@/features/membership/active-subscriptions-mutation';
import { activeOrdersMutation } from '@/features/orders/active-orders-mutation';
import { activeOrdersReadAtom } from '@/state/active-orders';
import { getAddressesMutation } from '@/state/addresses';
import { appDataWriteAtom } from '@/state/app-init';
import { cartReadAtom } from '@/state/cart';
import { markConfigStale } from '@/state/config-freshness';
import { customerInfoReadAtom, customerInfoWriteAtom } from '@/state/customer';
import { locationInfoReadAtom } from '@/state/location-info';
import { mapProviderReadAtom, mapProviderWriteAtom, performTileServerHealthCheck } from '@/state/map-provider';
import { queryClient, runMutation } from '@/state/query-client';

import { refreshStaleConfiguration } from './refresh-configuration';

jest.mock('@/core/api', () => ({ Api: { get: jest.fn(), post: jest.fn(), getExternal: jest.fn() } }));

const asha = { logged_in: 1, id: '7', name: 'Asha', token: 't' } as CustomerInfo;
const guest = { logged_in: 0 } as CustomerInfo;

/** Sends a request as Asha, and changes the customer to `next` before the response arrives. */
async function requestDuringCustomerChange<T>(next: CustomerInfo, request: () => Promise<T>, response: unknown): Promise<T> {
  store.set(customerInfoWriteAtom, asha);
  let respond = (_value: unknown): void => undefined;
  jest.mocked(Api.get).mockReturnValueOnce(new Promise((resolve) => (respond = resolve)));
  const work = request();
  await new Promise((resolve) => setTimeout(resolve));
  store.set(customerInfoWriteAtom, next);
  respond(response);
  return work;
}

const ravi = { ...asha, id: '8' };

it.each<[what: string, next: CustomerInfo, request: () => Promise<unknown>, response: unknown]>([
  ['name', guest, () => runMutation(customerInfoMutation), { ...asha, name: 'Asha Menon' }],
  ['addresses', ravi, () => runMutation(getAddressesMutation), { item: { entity_id: '501', country_id: 'IN' } }],
  ['memberships', guest, () => runMutation(activeSubscriptionsMutation), { subscriptions: [{ subscription_type: 'freeshipping' }] }],
  ['orders', guest, () => runMutation(activeOrdersMutation), { active_orders: [{ entity_id: '9001', status: 'processing' }] }],
  ['favourites', ravi, () => runMutation(favoritesSyncMutation), { data: ['1201'] }],
  ['cart', guest, () => runMutation(getCartMutation), { products: { item: { item_id: '1', entity_id: '1201', qty: '1' } } }],
])(
  'a delayed response with the %s of a customer is discarded if this customer has signed out or another one has signed in',
  async (_what, next, request, response) => {
    await expect(requestDuringCustomerChange(next, request, response)).rejects.toThrow(PreviousCustomerError);
    expect(store.get(customerInfoReadAtom)).toEqual(next);
    expect(
      queryClient
        .getQueryCache()
        .getAll()
        .filter(({ state }) => state.data),
    ).toEqual([]);
    expect([activeOrdersReadAtom, favoritesReadAtom, cartReadAtom].map((source) => store.get<unknown>(source))).toEqual([null, [], null]);
    expect(Api.post).not.toHaveBeenCalled();
  },
);

it('a delayed cart response for a guest is discarded if a customer has signed in and out in the meantime', async () => {
  store.set(customerInfoWriteAtom, guest);
  jest.mocked(Api.get).mockResolvedValueOnce({});
  const cart = getCartApi();
  store.set(customerInfoWriteAtom, asha);
  store.set(customerInfoWriteAtom, guest);
  await expect(cart).rejects.toThrow(PreviousCustomerError);
});

it("a failed health check of a map server doesn't replace the map provider if the country has changed in the meantime", async () => {
  const india = { provider: 'osm', tile_config: { tile_api_url: 'https://tiles.example/{z}/{x}/{y}' }, fallback: { provider: 'google' } };
  jest.mocked(Api.getExternal).mockRejectedValue(new Error('down'));
  store.set(mapProviderWriteAtom, india);
  await performTileServerHealthCheck(india);
  expect(store.get(mapProviderReadAtom)).toMatchObject({ provider: 'google' });

  const check = performTileServerHealthCheck(india);
  const uae = { provider: '2gis' };
  store.set(mapProviderWriteAtom, uae);
  await check;
  expect(store.get(mapProviderReadAtom)).toBe(uae);
});

it('if the customer selects a location while the configuration is refetched, that location is kept', async () => {
  const response = { country: 'IN', city: 'Bengaluru', store_id: '1' };
  initAppInfo();
  setAppInfo({ country: 'IN', city: 'Bengaluru', locality: 'Indiranagar', pincode: '560038' });
  store.set(appDataWriteAtom, { data: response, merge: false });
  jest.mocked(Api.get).mockResolvedValue({});
  jest
    .mocked(Api.post)
    .mockImplementationOnce(async () => (setAppInfo({ city: 'Mumbai', locality: 'Fort', pincode: '400001' }), response))
    .mockResolvedValue({ ...response, city: 'Mumbai' });
  markConfigStale();
  await refreshStaleConfiguration();
  const selected = { city: 'Mumbai', locality: 'Fort' };
  expect([getAppInfo(), store.get(locationInfoReadAtom)]).toMatchObject([selected, selected]);
});
