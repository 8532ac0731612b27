import { mockServer } from '#test/mock-server';
import { Analytics } from '@/analytics/analytics';
import { store } from '@/core/atoms';
import { saveCheckoutAddressIdToStorage } from '@/core/storage';
import { setAppInfo } from '@/features/location/location-state';
import { selectedAddressWriteAtom } from '@/state/addresses';
import { canRefreshLocationWriteAtom } from '@/state/can-refresh';
import { cartWriteAtom } from '@/state/cart';
import { correctedAddressIdsWriteAtom, defaultAddressReadAtom, lastUsedAddressWriteAtom } from '@/state/checkout-address';
import { customerInfoWriteAtom } from '@/state/customer';
import { globalErrorReadAtom, globalErrorWriteAtom } from '@/state/global-error';

import { confirmAddress } from './confirm-address';
import { setDeliveryAddress } from './set-delivery-address';

const home = {
  entity_id: '501',
  street4: 'Indiranagar',
  city: 'Bangalore',
  postcode: '560038',
  country_id: 'IN',
  geo_lat: '12',
  geo_lng: '77',
};
const cart = { products: { item: [{ entity_id: '7', item_id: '70', qty: '1', subtotal: { '@attributes': { regular: '100' } } }] } };
const slots = { slots: '{"1,2030-01-01":"Today : 7:00 am - 9:00 am"}' };

function serveAddress(more = {}) {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '1', token: 'T' } as never);
  setAppInfo({ city: 'Bengaluru', pincode: '560038', locality: 'Indiranagar', subcity: '' });
  store.set(canRefreshLocationWriteAtom, false);
  store.set(selectedAddressWriteAtom, null);
  store.set(lastUsedAddressWriteAtom, null);
  store.set(correctedAddressIdsWriteAtom, { action: 'clear' });
  store.set(cartWriteAtom, { itemCount: 1, products: [] } as never);
  saveCheckoutAddressIdToStorage(null);
  store.set(globalErrorWriteAtom, null);
  return mockServer({
    '/serviceable-addresses': { isServiceableLocation: true },
    '/location/centroid': { data: { lat: 1, lng: 2 } },
    '/saveBillingAddress': { address_id: '501' },
    '/customer/address': { item: [home] },
    '/getDeliverySlots': slots,
    '/xmlconnect/cart': cart,
    ...more,
  });
}

test('confirms an address at the current delivery location without refetching the cart', async () => {
  const server = serveAddress();
  expect(await confirmAddress(home as never)).toEqual({ status: 'success', isAddressChanged: true });
  expect(store.get(defaultAddressReadAtom)?.entity_id).toBe('501');
  expect(server.requestsTo('/xmlconnect/cart')).toHaveLength(0);
});

const wrongPin = { ...home, correct_geolocation: 1 };
test.each([
  [
    'proposes the centre of the locality if the address has no pin',
    { ...home, geo_lat: '', suggested_lat: 8, suggested_lng: 9 },
    {},
    { status: 'no_geolocation', address: { geo_lat: '1', geo_lng: '2' } },
  ],
  [
    'proposes the suggested pin if the saved one is wrong',
    { ...wrongPin, suggested_lat: 8, suggested_lng: 9 },
    {},
    { status: 'no_geolocation', address: { geo_lat: '8' } },
  ],
  [
    'proposes the centre of the locality if the suggested pin is incomplete',
    { ...wrongPin, suggested_lat: 8 },
    {},
    { status: 'no_geolocation', address: { geo_lat: '1' } },
  ],
  [
    'rejects an address that is not serviceable',
    home,
    { '/serviceable-addresses': { isServiceableLocation: false } },
    { status: 'non_serviceable' },
  ],
  [
    'rejects an address if the response does not say that it is serviceable',
    home,
    { '/serviceable-addresses': { isServiceableLocation: null } },
    { status: 'non_serviceable' },
  ],
  [
    'proposes another pin if the server questions the saved one',
    home,
    { '/serviceable-addresses': { isServiceableLocation: true, needGeoTagCorrection: true } },
    { status: 'no_geolocation' },
  ],
  ['requires the missing details of an address from the search', { ...home, placeId: 'p' }, {}, { status: 'update_new_address' }],
  ["returns an error if the address can't be saved", home, { '/saveBillingAddress': new Error('lost') }, { status: 'error' }],
  [
    'skips the delivery selection if no delivery slot is needed',
    home,
    { '/getDeliverySlots': { skip_delivery_slot: 1 } },
    { status: 'skip' },
  ],
  [
    'reports a problem with the cart if it is empty at the new location',
    { ...home, postcode: '560071' },
    { '/xmlconnect/cart': {} },
    { status: 'cartProblem' },
  ],
])('confirmAddress %s', async (_, address, responses, outcome) => {
  serveAddress(responses);
  expect(await confirmAddress(address as never)).toMatchObject(outcome);
});

test('confirmAddress() logs the "address confirmed" analytics event, but setDeliveryAddress() does not', async () => {
  const report = jest.spyOn(Analytics.onboarding.checkout, 'trackCheckoutAddressConfirmSuccess');
  serveAddress();
  await setDeliveryAddress(home as never);
  expect(report).not.toHaveBeenCalled();
  await confirmAddress(home as never);
  expect(report.mock.calls).toEqual([[{ address: home }]]);
});

test('a pin that was corrected since the launch needs no second correction', async () => {
  serveAddress();
  store.set(correctedAddressIdsWriteAtom, { action: 'add', addressId: '501' });
  expect(await confirmAddress(wrongPin as never)).toMatchObject({ status: 'success' });
});

test('an address is confirmed without an error popup, even if the address list cannot be refetched', async () => {
  serveAddress({ '/customer/address': new Error('lost') });
  expect(await confirmAddress(home as never)).toMatchObject({ status: 'success' });
  expect(store.get(globalErrorReadAtom)).toBeNull();
});

test.each([
  ['1', 1],
  ['0', 0],
])(
  'moving the pin of an address refetches the cart only if stores depend on the exact position (is_enable_dynamic_delivery: "%s")',
  async (is_enable_dynamic_delivery, cartRequests) => {
    const server = serveAddress({ '/saveBillingAddress': { address_id: '501', is_enable_dynamic_delivery } });
    store.set(lastUsedAddressWriteAtom, { ...home, geo_lat: '13' } as never);
    await confirmAddress(home as never);
    expect(server.requestsTo('/xmlconnect/cart')).toHaveLength(cartRequests);
  },
);

test('confirming an address that the server has lost saves it again', async () => {
  const responses = [{ status: 'error', address_not_set: 1 }, slots];
  const server = serveAddress({ '/getDeliverySlots': () => responses.shift() });
  expect(await confirmAddress(home as never)).toEqual({ status: 'success', isAddressChanged: true });
  expect(server.requestsTo('/saveBillingAddress')).toHaveLength(2);
});

test('an address that the server saves under a new ID is confirmed with this ID', async () => {
  serveAddress({ '/saveBillingAddress': { address_id: '901' } });
  await confirmAddress({ ...home, isSavedAddress: true } as never);
  expect(store.get(defaultAddressReadAtom)?.entity_id).toBe('901');
});

test('a second address is ignored while the first one is being confirmed', async () => {
  const server = serveAddress();
  const first = confirmAddress(home as never);
  expect(confirmAddress({ ...home, entity_id: '502' } as never)).toBeNull();
  await first;
  expect(server.requestsTo('/saveBillingAddress')).toHaveLength(1);
});
