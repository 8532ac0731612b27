import { mockServer } from '#test/mock-server';
import { Analytics } from '@/analytics/analytics';
import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { saveCheckoutAddressIdToStorage } from '@/core/storage';
import { setAppInfo } from '@/features/location/location-state';
import { selectedAddressReadAtom, selectedAddressWriteAtom } from '@/state/addresses';
import { appDataWriteAtom } from '@/state/app-init';
import { cartWriteAtom } from '@/state/cart';
import { lastUsedAddressReadAtom, lastUsedAddressWriteAtom } from '@/state/checkout-address';
import { checkoutStoreConfigReadAtom } from '@/state/checkout-stores';
import { customerInfoWriteAtom } from '@/state/customer';
import { deliverySlotConfigReadAtom } from '@/state/delivery-slots';
import { globalErrorReadAtom, globalErrorWriteAtom } from '@/state/global-error';
import { locationInfoReadAtom } from '@/state/location-info';
import { queryClient } from '@/state/query-client';

import { initiateCheckout } from './initiate-checkout';
import { paymentMethodsOptions } from './payment-methods';

const bengaluru = {
  city: 'Bengaluru',
  country: 'IN',
  city_list: [{ name: 'Bengaluru', options: ['Bengaluru', 'Bangalore'] }],
  locality_info: { '560038': ['Indiranagar'], '560071': ['Domlur'] },
};
const dubai = {
  city: 'UAE',
  country: 'AE',
  city_list: [{ name: 'UAE', options: ['Dubai', 'Sharjah'] }],
  locality_info: { '999999': ['Dubai::Al Barsha', 'Sharjah::Al Barsha'] },
};
const home = {
  entity_id: '501',
  street4: 'Indiranagar',
  city: 'Bangalore',
  postcode: '560038',
  country_id: 'IN',
  geo_lat: '1',
  geo_lng: '2',
  '@attributes': { default: '1' },
};
const office = { ...home, entity_id: '502', street4: 'Domlur', postcode: '560071', '@attributes': { default: '0' } };
const [barsha, sharjah] = ['Dubai', 'Sharjah'].map((city) => ({
  ...home,
  entity_id: city,
  street4: 'Al Barsha',
  city,
  postcode: '999999',
  country_id: 'AE',
  '@attributes': { default: '0' },
}));
const slots = { slots: '{"1,2030-01-01":"Today : 7:00 am - 9:00 am"}' };
const cart = { products: { item: [{ entity_id: '7', item_id: '70', qty: '1', subtotal: { '@attributes': { regular: '100' } } }] } };
const saved = (address_id: string) => ({ address_id, express_config: 'no JSON', klv_daily_config: '{"time":"7 AM"}' });

function prepareCheckout(data: object, location: object, items: unknown, more = {}) {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '1' } as never);
  store.set(appDataWriteAtom, { data: data as never, merge: false });
  setAppInfo(location);
  store.set(selectedAddressWriteAtom, null);
  store.set(lastUsedAddressWriteAtom, null);
  store.set(cartWriteAtom, { itemCount: 1, products: [] } as never);
  saveCheckoutAddressIdToStorage(null);
  return mockServer({
    '/xmlconnect/checkout': { item: items },
    '/saveBillingAddress': ({ form }: { form: Record<string, string> }) => saved(form.billing_address_id ?? ''),
    '/customer/address': { item: items },
    '/getDeliverySlots': slots,
    '/xmlconnect/cart': cart,
    ...more,
  });
}
const indiranagar = { city: 'Bengaluru', pincode: '560038', locality: 'Indiranagar', subcity: '' };

test('without a selected address, the checkout uses the default address and loads the delivery slots for it', async () => {
  const server = prepareCheckout(bengaluru, indiranagar, [office, home]);
  expect(await initiateCheckout()).toEqual({ kind: 'selectDelivery' });
  expect(store.get(lastUsedAddressReadAtom)?.entity_id).toBe('501');
  expect(store.get(selectedAddressReadAtom)?.id).toBe('501');
  expect(store.get(checkoutStoreConfigReadAtom)).toMatchObject({ express_store: null, klvd_store: { time: '7 AM' } });
  expect(store.get(deliverySlotConfigReadAtom).slots.standard_store).toHaveLength(1);
  expect(server.requestsTo('/xmlconnect/cart')).toHaveLength(0);

  // The server has the address now, so it isn't sent again.
  await initiateCheckout();
  expect(server.requestsTo('/saveBillingAddress')).toHaveLength(1);
});

test.each([
  ['the address is selected', 'Sharjah'],
  ['the selected address no longer exists', 'removed'],
])(
  'for a delivery location in Sharjah, the checkout uses the address there, although Dubai has a locality with the same name (%s)',
  async (_, id) => {
    const incomplete = { ...sharjah, entity_id: 'old', postcode: '' };
    prepareCheckout(dubai, { city: 'UAE', subcity: 'Sharjah', pincode: '999999', locality: 'Al Barsha' }, [barsha, incomplete, sharjah]);
    store.set(selectedAddressWriteAtom, { id, latitude: '', longitude: '' });
    expect((await initiateCheckout()).kind).toBe('selectDelivery');
    expect(store.get(lastUsedAddressReadAtom)?.city).toBe('Sharjah');
    expect(store.get(locationInfoReadAtom)).toMatchObject({ city: 'UAE', subcity: 'Sharjah' });
  },
);

test('where the whole pincode is served, the default address is used and its locality becomes the delivery location', async () => {
  const wholePincode = { ...bengaluru, locality_info: { '560038': ['all'] } };
  const everywhere = { ...indiranagar, locality: 'all' };
  const report = jest.spyOn(Analytics.onboarding.checkout, 'trackAddressBeforeCheckout');
  prepareCheckout(wholePincode, everywhere, [{ ...home, '@attributes': { default: '0' } }]);
  expect((await initiateCheckout()).kind).toBe('selectAddress');
  expect(report.mock.calls).toEqual([[{ address: null }]]);

  const server = prepareCheckout(wholePincode, everywhere, [home]);
  expect((await initiateCheckout()).kind).toBe('selectDelivery');
  expect(store.get(locationInfoReadAtom).locality).toBe('Indiranagar');
  expect(server.requestsTo('/xmlconnect/cart')).toHaveLength(1);
});

test.each([
  [
    'starts with the address selection if no address is at the delivery location',
    { '/xmlconnect/checkout': { item: [office] } },
    'selectAddress',
  ],
  ['starts with the review if no delivery slot is needed', { '/getDeliverySlots': { skip_delivery_slot: '1' } }, 'review'],
  [
    "starts with the delivery selection even if the delivery slots can't be loaded",
    { '/getDeliverySlots': new Error('lost') },
    'selectDelivery',
  ],
])('initiateCheckout %s', async (_, responses, kind) => {
  prepareCheckout(bengaluru, indiranagar, [home], responses);
  expect((await initiateCheckout()).kind).toBe(kind);
});

test.each([
  ['starts with the address selection if the response contains no addresses', {}, { kind: 'selectAddress' }, undefined],
  ['starts with the address selection if the addresses are null', { item: null }, { kind: 'selectAddress' }, undefined],
  ['starts with the address selection if the addresses are an empty list', { item: [] }, { kind: 'selectAddress' }, undefined],
  ['starts with the address selection if the addresses are an empty object', { item: {} }, { kind: 'selectAddress' }, undefined],
  ["shows an error if the addresses can't be read", { item: 'Closed' }, undefined, 'Something went wrong'],
  ['shows the message of an error response', { status: 'error', message: 'Closed for an hour' }, undefined, 'Closed for an hour'],
])('initiateCheckout %s', async (_, response, start, shownError) => {
  store.set(globalErrorWriteAtom, null);
  prepareCheckout(bengaluru, indiranagar, [home], { '/xmlconnect/checkout': response });
  expect((await to(initiateCheckout()))[1]).toEqual(start);
  expect(store.get(globalErrorReadAtom)?.message).toBe(shownError);
});

test('a new review starts without the cached payment methods of the previous one', async () => {
  const { queryKey } = paymentMethodsOptions(false);
  queryClient.setQueryData(queryKey, [{ code: 'cashondelivery', name: 'Cash on Delivery' }]);
  prepareCheckout(bengaluru, indiranagar, [home], { '/getDeliverySlots': { skip_delivery_slot: '1' } });
  await initiateCheckout();
  expect(queryClient.getQueryData(queryKey)).toBeUndefined();
});

test('an address that the server has lost is sent again only once', async () => {
  const server = prepareCheckout(bengaluru, indiranagar, [home], {
    '/getDeliverySlots': { status: 'error', address_not_set: 1, message: 'No address' },
  });
  await expect(initiateCheckout()).rejects.toThrow('No address');
  expect(server.requestsTo('/saveBillingAddress')).toHaveLength(2);
  expect(server.requestsTo('/getDeliverySlots')).toHaveLength(2);
});
