import { mockServer } from '#test/mock-server';
import { store } from '@/core/atoms';
import { saveCheckoutAddressIdToStorage } from '@/core/storage';
import { toastAtom } from '@/design-system/toasts';
import { CartModel } from '@/features/cart/cart-model';
import { applyCredit, getOrderReview } from '@/features/checkout/order-review';
import { createShipmentGroup } from '@/features/checkout/shipment-groups';
import { NO_CREDITS } from '@/features/checkout/store-credit';
import { cartWriteAtom } from '@/state/cart';
import { lastUsedAddressWriteAtom } from '@/state/checkout-address';
import { markSlotsLoaded } from '@/state/delivery-slots';
import { shipmentReadAtom, shipmentWriteAtom } from '@/state/shipments';

import { ORDER_HAS_CHANGED, sendOrder } from './send-order';

test('after midnight, does not send the order until the customer has seen that the delivery time is now "Today", not "Tomorrow"', async () => {
  const value = 's7,2026-12-23';
  const item = { entity_id: '1210', name: 'Sea Bream' };
  const today = { slots: JSON.stringify({ [value]: 'Today : 7:00 am - 9:00 am' }) };
  const { requestsTo, respondWith } = mockServer({
    '/xmlconnect/cart': { products: { item } },
    '/saveBillingAddress': { address_id: '501' },
    '/getDeliverySlots': today,
    '/orderReview': { products: { item }, totals: { subtotal: { value: '100' }, grand_total: { value: '100' } }, shipping_info: {} },
    '/saveOrder': { url: 'http://shop/checkout/onepage/success/order/7/' },
  });
  store.set(lastUsedAddressWriteAtom, { entity_id: '501', street4: 'Indiranagar' } as never);
  saveCheckoutAddressIdToStorage('501');
  store.set(shipmentWriteAtom, {
    standard: { products: [{ item_id: '1' }], slot: { name: 'Tomorrow : 7:00 am - 9:00 am', value, store: 'standard_store' } },
  });
  markSlotsLoaded('yesterday');

  const review = applyCredit(await getOrderReview(), NO_CREDITS);
  const tap = () => {
    const groups = createShipmentGroup(review.products, store.get(shipmentReadAtom));
    return sendOrder({ review, groups, method: { code: 'cashondelivery', name: '' }, isGiftOrder: false });
  };
  expect(await tap()).toBeNull();
  expect(store.get(toastAtom)?.text).toBe('Your delivery time is now Today : 7:00 am - 9:00 am. Please check it and try again.');
  expect(requestsTo('/saveOrder')).toHaveLength(0);
  // Once the selected slot has expired, the customer has to select another one. The next slot doesn't replace it automatically.
  markSlotsLoaded('yesterday');
  respondWith({ '/getDeliverySlots': { slots: JSON.stringify({ 's13,2026-12-23': 'Today : 1:00 pm - 3:00 pm' }) } });
  await expect(tap()).rejects.toThrow('Selected slot is not available');
  expect(requestsTo('/saveOrder')).toHaveLength(0);
  respondWith({ '/getDeliverySlots': today });
  markSlotsLoaded('yesterday');
  await tap();
  expect(requestsTo('/saveOrder').map(({ form }) => JSON.parse(form.delivery_options ?? '').standard.slot.name)).toEqual([
    'Today : 7:00 am - 9:00 am',
  ]);
});

test('sends an express order although the minutes and the key of its slot change with each response', async () => {
  const item = { entity_id: '1340', name: 'Prawns', express: '1' };
  let minutes = 30;
  const { requestsTo, respondWith } = mockServer({
    '/xmlconnect/cart': { products: { item } },
    '/saveBillingAddress': { address_id: '501' },
    '/getDeliverySlots': () => ({
      express_slots: JSON.stringify({ [`e${(minutes -= 1)},2026-12-22`]: `Today : ${minutes} minutes - Express Delivery` }),
    }),
    '/orderReview': { products: { item }, totals: { subtotal: { value: '100' }, grand_total: { value: '100' } }, shipping_info: {} },
    '/saveOrder': { url: 'http://shop/checkout/onepage/success/order/7/' },
  });
  store.set(lastUsedAddressWriteAtom, { entity_id: '501', street4: 'Indiranagar' } as never);
  const slot = { name: 'Today : 30 minutes - Express Delivery', value: 'e30,2026-12-22', store: 'express_store' } as const;
  store.set(shipmentWriteAtom, { express: { products: [{ item_id: '1' }], slot } });
  markSlotsLoaded('');
  const review = applyCredit(await getOrderReview(), NO_CREDITS);
  const tap = () => {
    const groups = createShipmentGroup(review.products, store.get(shipmentReadAtom));
    return sendOrder({ review, groups, method: { code: 'cashondelivery', name: '' }, isGiftOrder: false });
  };
  await tap();
  expect(requestsTo('/saveOrder').map(({ form }) => JSON.parse(form.delivery_options ?? '').express.slot.value)).toEqual([
    'e29,2026-12-22',
  ]);
  // A new slot with a time of day doesn't replace an expired slot, even if both have the same text. After midnight, "Tomorrow"
  // means another date.
  const hours = { ...slot, name: 'Tomorrow : 7:00 am - 9:00 am', value: 'e7,2026-12-23' };
  respondWith({ '/getDeliverySlots': { express_slots: JSON.stringify({ 'e7,2026-12-24': hours.name }) } });
  for (const selected of [slot, hours]) {
    store.set(shipmentWriteAtom, { express: { products: [{ item_id: '1' }], slot: selected } });
    markSlotsLoaded('');
    await expect(tap()).rejects.toThrow('Selected slot is not available');
  }
  expect(requestsTo('/saveOrder')).toHaveLength(1);
});

test('does not send an order if the fee for cash on delivery has increased since the screen showed the total', async () => {
  const item = { entity_id: '9001', entity_type: 'virtual', name: '3 months' };
  const atDoor = (value: string) => ({
    payment_methods: JSON.stringify([{ code: 'cashondelivery', name: 'Cash on Delivery', surcharge: { value } }]),
  });
  const { requestsTo, respondWith } = mockServer({
    '/orderReview': { products: { item }, totals: { subtotal: { value: '100' }, grand_total: { value: '100' } }, shipping_info: {} },
    '/source/app': atDoor('50'),
    '/saveOrder': { url: 'http://shop/checkout/onepage/success/order/7/' },
  });
  store.set(cartWriteAtom, CartModel({ products: { item } }));
  const review = applyCredit(await getOrderReview(), NO_CREDITS);
  const tap = () =>
    sendOrder({ review, groups: {}, method: { code: 'cashondelivery', name: '', surcharge: { value: '10' } }, isGiftOrder: false });
  expect(await tap()).toBeNull();
  expect([store.get(toastAtom)?.text, requestsTo('/saveOrder').length]).toEqual([ORDER_HAS_CHANGED, 0]);
  respondWith({ '/source/app': atDoor('10.00') });
  await tap();
  expect(requestsTo('/saveOrder')).toHaveLength(1);
});
