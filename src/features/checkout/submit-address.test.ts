import { serve } from '#test/serve';
import { appData } from '@/core/app-data';
import { store } from '@/core/cells';
import { setAppInfo } from '@/features/location/app-info';
import { cartWriteAtom } from '@/state/cart';
import { customerInfoWriteAtom } from '@/state/customer';

import { submitAddress } from './submit-address';

const typed = { entity_id: '77', firstname: 'Asha', flat_no: '4', street1: 'Lake View', street2: 'Main Road', street4: 'Indiranagar', city: 'Bangalore', postcode: '560038', country_id: 'IN' };
const AS_NEW = { newAddress: true, saveInAddressBook: true };
const lost = new Error('lost');

function serveBook(more = {}) {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '1', token: 'T' } as never);
  setAppInfo({ city: 'Bengaluru', pincode: '560038', locality: 'Indiranagar', subcity: '' });
  store.set(cartWriteAtom, { itemCount: 1, products: [] } as never);
  return serve({
    '/saveBillingAddress': { address_id: '900' },
    '/customer/address': { item: [{ ...typed, entity_id: '900' }] },
    '/xmlconnect/cart': { products: { item: [{ entity_id: '7', item_id: '70', qty: '1' }] } },
    ...more,
  });
}
const submit = () => submitAddress(typed as never, AS_NEW);

test('an address whose save got no answer is never added twice, however often the look-up fails', async () => {
  const shop = serveBook({ '/saveBillingAddress': lost });
  expect(await submit()).toEqual({ status: 'failed' });

  shop.answer({ '/saveBillingAddress': { address_id: '900' }, '/customer/address': { status: 'error', message: 'Not now' } });
  expect(await submit()).toEqual({ status: 'failed' });
  expect(await submit()).toEqual({ status: 'failed' });
  expect(shop.asked('/saveBillingAddress')).toHaveLength(1);

  shop.answer({ '/customer/address': { item: [{ ...typed, entity_id: '900' }] } });
  expect(await submit()).toEqual({ status: 'saved', addressId: '900' });
  expect(shop.asked('/saveBillingAddress')[1]?.form).toMatchObject({ billing_address_id: '900', 'billing[new_address]': 'false' });
});

test('the door of a new address counts as marked under the id that the shop gives it', async () => {
  serveBook();
  appData.setAddressIdForRecentlyShownMap('77');
  expect(await submit()).toEqual({ status: 'saved', addressId: '900' });
  expect(appData.checkAddressIdForRecentlyShownMap('900')).toBe(true);
});

test('after each save the cart is read: one that was emptied meanwhile leads there', async () => {
  serveBook({ '/xmlconnect/cart': {} });
  expect(await submit()).toEqual({ status: 'cartProblem' });
});

test('who goes back while an address is saved, and saves it again, has it once', async () => {
  const another = { ...typed, flat_no: '5' };
  const shop = serveBook({ '/customer/address': { item: [{ ...another, entity_id: '900' }] } });
  for (let press = 0; press < 2; press += 1) await submitAddress(another as never, AS_NEW);
  expect(shop.asked('/saveBillingAddress').map(({ form }) => form['billing[new_address]'])).toEqual(['true', 'false']);
});
