import { mockServer } from '#test/mock-server';
import { appData } from '@/core/app-data';
import { getAppInfo } from '@/core/app-info';
import { store } from '@/core/atoms';
import { setAppInfo } from '@/features/location/location-state';
import { orderAddressAtom } from '@/state/addresses';
import { appDataWriteAtom } from '@/state/app-init';
import { canRefreshLocationWriteAtom } from '@/state/can-refresh';
import { cartWriteAtom } from '@/state/cart';
import { addressesReadAtom, addressesWriteAtom } from '@/state/checkout-address';
import { customerInfoWriteAtom } from '@/state/customer';
import { areSlotsLoaded, replaceSlots } from '@/state/delivery-slots';
import { globalErrorReadAtom, globalErrorWriteAtom } from '@/state/global-error';

import { setDeliveryAddress } from './set-delivery-address';
import type { SaveConfig } from './save-address';
import { submitAddress } from './submit-address';

const typed = {
  entity_id: '77',
  firstname: 'Asha',
  flat_no: '4',
  street1: 'Lake View',
  street2: 'Main Road',
  street4: 'Indiranagar',
  city: 'Bangalore',
  postcode: '560038',
  country_id: 'IN',
};
const AS_NEW = { newAddress: true, saveInAddressBook: true };
const lost = new Error('lost');
const neighbour = { ...typed, entity_id: '800', flat_no: '9' };
const corrected = { ...typed, entity_id: '900', street2: 'Main Rd' };

function serveBook(more = {}) {
  // As in a checkout, prevent a background refetch, which could change the delivery city after the address is saved.
  store.set(canRefreshLocationWriteAtom, false);
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '1', token: 'T' } as never);
  setAppInfo({ city: 'Bengaluru', pincode: '560038', locality: 'Indiranagar', subcity: '' });
  store.set(cartWriteAtom, { itemCount: 1, products: [] } as never);
  store.set(addressesWriteAtom, [neighbour] as never);
  return mockServer({
    '/saveBillingAddress': { address_id: '900' },
    '/customer/address': { item: [neighbour, corrected] },
    '/xmlconnect/checkout': { item: [neighbour, corrected] },
    '/xmlconnect/cart': { products: { item: [{ entity_id: '7', item_id: '70', qty: '1' }] } },
    ...more,
  });
}
let forms = 0;
/** Submits an address. By default, each call simulates another form, because customers may have left the first one. */
const submit = (address: object = typed, { config = AS_NEW, form = `form ${(forms += 1)}` }: { config?: SaveConfig; form?: string } = {}) =>
  submitAddress(address as never, config, form);
const getBook = () => store.get(addressesReadAtom)?.map(({ entity_id }) => entity_id);

test('an address whose save request got no response is not added twice when the customer submits it again', async () => {
  const server = serveBook({ '/saveBillingAddress': lost });
  expect(await submit()).toEqual({ status: 'failed' });

  server.respondWith({ '/saveBillingAddress': { address_id: '900' }, '/xmlconnect/checkout': { status: 'error', message: 'Not now' } });
  expect(await submit()).toEqual({ status: 'failed' });
  expect(await submit()).toEqual({ status: 'failed' });
  expect(server.requestsTo('/saveBillingAddress')).toHaveLength(1);

  server.respondWith({ '/xmlconnect/checkout': { item: [neighbour, corrected] } });
  expect(await submit()).toEqual({ status: 'saved', addressId: '900' });
  expect(server.requestsTo('/saveBillingAddress')[1]?.form).toMatchObject({ billing_address_id: '900', 'billing[new_address]': 'false' });
  expect(getBook()).toEqual(['800', '900']);
});

test('each attempt to save an address without a connection opens the error popup again', async () => {
  serveBook({ '/saveBillingAddress': lost, '/xmlconnect/checkout': lost });
  for (let press = 0; press < 2; press += 1) {
    store.set(globalErrorWriteAtom, null);
    await submit();
    expect(store.get(globalErrorReadAtom)?.message).toBe('Unable to connect to network');
  }
});

test("onSaved is called after an address is saved, even if the cart can't be ordered", async () => {
  serveBook({ '/xmlconnect/cart': { products: { item: [] } } });
  const onSaved = jest.fn();
  expect(await submitAddress(typed as never, AS_NEW, 'form', onSaved)).toEqual({ status: 'cartProblem' });
  expect(onSaved).toHaveBeenCalled();
});

test('a map that was shown for a new address also counts as shown under the ID that the server assigns', async () => {
  serveBook();
  appData.setAddressIdForRecentlyShownMap('77');
  expect(await submit()).toEqual({ status: 'saved', addressId: '900' });
  expect(appData.checkAddressIdForRecentlyShownMap('900')).toBe(true);
});

test('saving an address in "Bangalore" sets the delivery city to its main name "Bengaluru"', async () => {
  serveBook();
  setAppInfo({ city: 'Mumbai' });
  store.set(appDataWriteAtom, {
    data: { city: 'Bengaluru', city_list: [{ name: 'Bengaluru', options: ['Bengaluru', 'Bangalore'] }] },
    merge: false,
  });
  await submit();
  expect(getAppInfo()?.city).toBe('Bengaluru');
});

test('if the cart is empty after an address is saved, the result is `cartProblem`', async () => {
  serveBook({ '/xmlconnect/cart': {} });
  expect(await submit()).toEqual({ status: 'cartProblem' });
});

test('after an address is saved, the delivery slots of the previous one no longer count as loaded', async () => {
  serveBook();
  replaceSlots({ slots: '{"1,2030-01-01":"Today : 7:00 am - 9:00 am"}' });
  await submit();
  expect(areSlotsLoaded()).toBe(false);
});

test('an unchanged address that is saved again after back navigation is updated, not added twice', async () => {
  const server = serveBook();
  for (let press = 0; press < 2; press += 1) await submit({ ...typed, flat_no: '5' });
  expect(server.requestsTo('/saveBillingAddress').map(({ form }) => form['billing[new_address]'])).toEqual(['true', 'false']);
});

test('an address that the customer corrects in the same form is updated, not added again, even after a lost response', async () => {
  const responses = [lost, { address_id: '900' }, { address_id: '900' }];
  const server = serveBook({ '/saveBillingAddress': () => responses.shift() });
  for (const street1 of ['Lake Vew', 'Lake View', 'Lake View 2']) await submit({ ...typed, street1 }, { form: 'same form' });
  expect(server.requestsTo('/saveBillingAddress').map(({ form }) => form.billing_address_id)).toEqual([undefined, '900', '900']);
});

test('the same house with another contact is saved as a separate address', async () => {
  const server = serveBook();
  await submit();
  await submit({ ...typed, telephone: '9845012345', address_label: 'Work' });
  expect(server.requestsTo('/saveBillingAddress').map(({ form }) => form['billing[new_address]'])).toEqual(['true', 'true']);
});

test('an edited address that gets a new ID replaces the old address in the list', async () => {
  serveBook();
  await submit({ ...neighbour, flat_no: '10' }, { config: { oldAddressSave: true } });
  expect(getBook()).toEqual(['900']);
});

test('if saving an edited address got no response, the next attempt and the order use the new ID of the address', async () => {
  const saves = [lost, { address_id: '900' }];
  const server = serveBook({
    '/saveBillingAddress': () => saves.shift(),
    '/xmlconnect/checkout': { item: [corrected] },
    '/getDeliverySlots': { slots: '{"1,2030-01-01":"Today : 7:00 am - 9:00 am"}' },
  });
  for (let press = 0; press < 2; press += 1) await submit(neighbour, { config: { oldAddressSave: true } });
  expect(getBook()).toEqual(['900']);
  const address = store.get(orderAddressAtom);
  expect(address).toMatchObject(corrected);
  await setDeliveryAddress(address as never);
  expect(server.requestsTo('/saveBillingAddress').map(({ form }) => form.billing_address_id)).toEqual(['800', '900']);
});
