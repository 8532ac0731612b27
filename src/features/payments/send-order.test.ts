import { serve } from '#test/serve';
import { store } from '@/core/cells';
import { saveCheckoutAddressIdToStorage } from '@/core/storage';
import { toastAtom } from '@/design-system/toasts';
import { applyCredit, getOrderReview } from '@/features/checkout/order-review';
import { createShipmentGroup } from '@/features/checkout/shipment-groups';
import { NO_CREDITS } from '@/features/checkout/store-credit';
import { orderAddressAtom } from '@/state/addresses';
import { forgetCheckoutAddresses, lastUsedAddressWriteAtom } from '@/state/checkout-address';
import { markSlotsRead } from '@/state/delivery-slots';
import { shipmentReadAtom, shipmentWriteAtom } from '@/state/shipments';

import { sendOrder } from './send-order';

test('what was ordered for "Tomorrow" and has come to be "Today" since midnight is shown before it is sent', async () => {
  const value = 's7,2026-12-23';
  const item = { entity_id: '1210', name: 'Sea Bream' };
  const today = { slots: JSON.stringify({ [value]: 'Today : 7:00 am - 9:00 am' }) };
  const { asked, answer } = serve({
    '/xmlconnect/cart': { products: { item } },
    '/saveBillingAddress': { address_id: '501' },
    '/getDeliverySlots': today,
    '/orderReview': { products: { item }, totals: { subtotal: { value: '100' }, grand_total: { value: '100' } }, shipping_info: {} },
    '/saveOrder': { url: 'http://shop/checkout/onepage/success/order/7/' },
  });
  store.set(lastUsedAddressWriteAtom, { entity_id: '501', street4: 'Indiranagar' } as never);
  saveCheckoutAddressIdToStorage('501');
  store.set(shipmentWriteAtom, { standard: { products: [{ item_id: '1' }], slot: { name: 'Tomorrow : 7:00 am - 9:00 am', value, store: 'standard_store' } } });
  markSlotsRead('yesterday');

  const review = applyCredit(await getOrderReview(), NO_CREDITS);
  const press = () => {
    const groups = createShipmentGroup(review.products, store.get(shipmentReadAtom));
    return sendOrder({ review, groups, method: { code: 'cashondelivery', name: '' }, isGiftOrder: false });
  };
  expect(await press()).toBeNull();
  expect(store.get(toastAtom)?.text).toBe('Your order now comes: Today : 7:00 am - 9:00 am');
  expect(asked('/saveOrder')).toHaveLength(0);
  // The morning after, that time is over. Nobody says that the order comes then.
  markSlotsRead('yesterday');
  answer({ '/getDeliverySlots': { slots: JSON.stringify({ 's13,2026-12-23': 'Today : 1:00 pm - 3:00 pm' }) } });
  await expect(press()).rejects.toThrow('The delivery time that you chose is over');
  expect(asked('/saveOrder')).toHaveLength(0);
  answer({ '/getDeliverySlots': today });
  markSlotsRead('yesterday');
  await press();
  expect(asked('/saveOrder').map(({ form }) => JSON.parse(form.delivery_options ?? '').standard.slot.name)).toEqual(['Today : 7:00 am - 9:00 am']);
});

test('an address that was edited on another phone is shown as it reads now, before the order goes there', async () => {
  const item = { entity_id: '1210', name: 'Sea Bream' };
  const value = 's7,2026-12-23';
  const address = { entity_id: '502', firstname: 'Asha', flat_no: '3', street1: 'Cedar Park', street4: 'Koramangala', city: 'Bengaluru', postcode: '560034' };
  const { asked, answer } = serve({
    '/customer/address': { item: [address], current_address_id: '502' },
    '/xmlconnect/cart': { products: { item } },
    '/saveBillingAddress': { address_id: '502' },
    '/getDeliverySlots': { slots: JSON.stringify({ [value]: 'Today : 7:00 am - 9:00 am' }) },
    '/orderReview': { products: { item }, totals: { subtotal: { value: '100' }, grand_total: { value: '100' } }, shipping_info: {} },
    '/saveOrder': { url: 'http://shop/checkout/onepage/success/order/7/' },
  });
  store.set(lastUsedAddressWriteAtom, address as never);
  saveCheckoutAddressIdToStorage('502');
  store.set(shipmentWriteAtom, { standard: { products: [{ item_id: '1' }], slot: { name: 'Today : 7:00 am - 9:00 am', value, store: 'standard_store' } } });
  markSlotsRead('');
  const review = applyCredit(await getOrderReview(), NO_CREDITS);
  const groups = createShipmentGroup(review.products, store.get(shipmentReadAtom));
  const press = () => sendOrder({ review, groups, method: { code: 'cashondelivery', name: '' }, isGiftOrder: false });

  answer({ '/customer/address': { item: [{ ...address, street1: 'Teak House' }], current_address_id: '502' } });
  expect(await press()).toBeNull();
  expect(store.get(toastAtom)?.text).toBe('Your order has changed. Please look through it once more.');
  expect(store.get(orderAddressAtom)?.street1).toBe('Teak House');
  expect(asked('/saveOrder')).toHaveLength(0);
  await press();
  expect(asked('/saveOrder')).toHaveLength(1);
  // The thanks name it, too, when the checkout is over.
  forgetCheckoutAddresses();
  expect(store.get(orderAddressAtom)?.street1).toBe('Teak House');
});
