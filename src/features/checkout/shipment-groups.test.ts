import { StoreKeys } from '@/core/records/slot';

import type { ReviewProduct } from './order-review-model';
import { getOrderFromRedirectUrl, getOrderIdFromSuccessUrl, getSidFromRedirectUrl, isCancelledUrl, isSuccessUrl } from './order-urls';
import { createShipmentGroup, getSlotForShipment } from './shipment-groups';

const product = (name: string, more: Partial<ReviewProduct> = {}) => ({ name, ...more }) as ReviewProduct;
const slot = { name: 'Today : 30 minutes', value: 'e1', store: StoreKeys.EXPRESS_STORE };

test('order items are grouped by shipment, without membership plans and without items that no shipment delivers', () => {
  const products = [
    product('quick', { express: true, mini_factory: true }),
    product('plain'),
    product('milk', { klv_daily_only: true }),
    product('plan', { entity_type: 'virtual' }),
  ];
  const groups = createShipmentGroup(products, { express: { products: [], slot }, standard: { products: [] } });
  expect(groups).toEqual({ express: { time: slot.name, data: [products[0]] }, standard: { time: '', data: [products[1]] } });
  expect(getSlotForShipment({ standard: { products: [] } }, 'standard')).toEqual({ name: '', value: '', store: '' });
});

const readers = { getOrderFromRedirectUrl, getOrderIdFromSuccessUrl, getSidFromRedirectUrl, isCancelledUrl, isSuccessUrl };
test.each([
  ['getSidFromRedirectUrl', 'https://shop.test/pay/sid/735/', '735'],
  ['getSidFromRedirectUrl', 'https://shop.test/pay/sid', ''],
  ['getOrderFromRedirectUrl', 'https://shop.test/abc_123_xyz/sid/1', '123'],
  ['getOrderIdFromSuccessUrl', 'https://shop.test/checkout/onepage/success/order/456/', '456'],
  ['getOrderIdFromSuccessUrl', 'https://shop.test/order/', ''],
  ['isSuccessUrl', 'https://shop.test/checkout/onepage/success/order/456/', true],
  ['isSuccessUrl', 'https://shop.test/checkout/onepage/cancelled/', false],
  ['isCancelledUrl', 'checkout/onepage/cancelled/', true],
  ['isCancelledUrl', undefined, false],
] as const)('%s(%j) returns %j', (name, url, expected) => expect(readers[name](url as never)).toBe(expected));
