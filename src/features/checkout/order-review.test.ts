import { store } from '@/core/atoms';
import { appDataWriteAtom } from '@/state/app-init';

import { applyCredit, isShippingFreed } from './order-review';
import { OrderReviewModel } from './order-review-model';
import { NO_CREDITS } from './store-credit';

const prawns = { entity_id: '1', name: 'Prawns', qty: '2', price: { '@attributes': { mrp: '250', regular: '200' } } };
const response = {
  products: { item: prawns },
  totals: { subtotal: { value: '960' }, grand_total: { value: '1000' }, shipping: { value: '40', title: 'Delivery' } },
  shipping_info: { text: '', toggle_price_details: '1' },
};
const addOn = { product_id: '5', item_id: '9', price: '30', is_added: '1' };

test.each([
  ['discounts on products', {}, 100],
  ['a coupon', { totals: { ...response.totals, discount: { title: 'FISH', value: '-50' } } }, 150],
  ['a discount on shipping', { breakup_charges: { id: 'shipping', label: 'Delivery', price: '0', actual_price: '39.5' } }, 139.5],
  ['a discount on shipping that arrives in its own field', { shipping: { label: 'Delivery', price: '0', actual_price: '20' } }, 120],
  [
    'discounts on shipping and handling that arrive as lists',
    { breakup_charges: [], shipping: [{ price: '0', actual_price: '20' }], handling: [{ price: '5', actual_price: '15' }] },
    130,
  ],
])('savings of an order include %s', (_, more, savings) => expect(OrderReviewModel({ ...response, ...more }).savings).toBe(savings));

const plan = {
  entity_id: '9001',
  entity_type: 'virtual',
  name: '3 months',
  qty: '1',
  price: { '@attributes': { mrp: '', regular: '199' } },
};

test.each([
  ['is the total from the server if there is no membership plan', {}, '1000.00'],
  ['includes the price of a membership plan, which makes shipping free', { products: { item: [prawns, plan] } }, '1159.00'],
  [
    'includes a membership plan and the selected add-ons',
    { products: { item: [prawns, plan] }, misc_item: [addOn, { ...addOn, is_added: '0' }] },
    '1189.00',
  ],
  [
    'is not reduced by the shipping charge if the charges already show free shipping',
    { products: { item: [prawns, plan] }, breakup_charges: { id: 'shipping', price: '0', actual_price: '40' } },
    '1199.00',
  ],
  [
    'includes the price from the list of plans if the membership plan in the order has no price',
    { products: { item: [prawns, { ...plan, price: undefined }] } },
    '1109.00',
  ],
])('the order total %s', (_, more, total) => {
  const plans = [{ productId: 9001, name: '3 months', price: '149', mrp: '', subText: '' }];
  expect(OrderReviewModel({ ...response, ...more }, plans).grandTotal).toBe(total);
});

const charge = { id: 'shipping', label: 'Delivery', price: '40', actual_price: '40' };
test.each([
  ['not counted if a member pays for shipping', {}, true, false],
  ['counted for a member without a shipping charge', { totals: { ...response.totals, shipping: undefined } }, true, true],
  ['not counted if the server charges for shipping again after the membership has ended', { breakup_charges: charge }, true, false],
  ['not counted again if the charges already show the saving', { breakup_charges: { ...charge, price: '0' } }, true, false],
  ['counted if the order contains a membership plan', { products: { item: [prawns, plan] } }, false, true],
  ['not counted if the order contains only a membership plan', { products: { item: plan } }, false, false],
])('the saving from free shipping for members is %s', (_, more, isMember, isFreed) =>
  expect(isShippingFreed(OrderReviewModel({ ...response, ...more }), isMember)).toBe(isFreed),
);

test('store credit and wallet reduce the total, but only the wallet counts as a saving', () => {
  const credit = { label: '', tnc: '' };
  const kelcoin = { ...credit, value: '35.50', kelcoin_applicable: '35.50', kelcoin_available: '100.00' };
  const paid = applyCredit(OrderReviewModel(response), { storecredit: { ...credit, value: '100.00' }, kelcoin });
  expect(paid).toMatchObject({ grandTotal: '864.50', savings: 135, kelcoin: { value: '35.50' } });
  expect(applyCredit(OrderReviewModel(response), { storecredit: null, kelcoin: { ...kelcoin, value: '' } })).toMatchObject({
    grandTotal: '1000.00',
    kelcoin: null,
  });
});

test('savings of half a rial in Oman are not rounded', () => {
  store.set(appDataWriteAtom, { data: { country: 'OM' } as never, merge: false });
  expect(applyCredit({ ...OrderReviewModel(response), savings: 0.5 }, NO_CREDITS).savings).toBe(0.5);
});

test.each([
  ['exactly the remaining total', '12.30', '12.30'],
  ['more than the remaining total', '50.00', '12.30'],
])('nothing is left to pay when the wallet covers %s', (_, value, paid) => {
  const order = OrderReviewModel({ ...response, totals: { ...response.totals, grand_total: { value: '47.30' } } });
  const kelcoin = { value, kelcoin_applicable: value, kelcoin_available: value };
  expect(applyCredit(order, { storecredit: { value: '35.00' }, kelcoin })).toMatchObject({ grandTotal: '0.00', kelcoin: { value: paid } });
});

test('an empty list is accepted as shipping info', () => {
  expect(OrderReviewModel({ ...response, shipping_info: [] }).grandTotal).toBe('1000.00');
});

test.each(['totals', 'products', 'shipping_info'])('OrderReviewModel throws if "%s" is missing', (field) =>
  expect(() => OrderReviewModel({ ...response, [field]: undefined })).toThrow(),
);
