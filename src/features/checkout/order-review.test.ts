import { store } from '@/core/atoms';
import { appDataWriteAtom } from '@/state/app-init';

import { applyCredit, isShippingFreed } from './order-review';
import { OrderReviewModel } from './order-review-model';
import { NO_CREDITS } from './store-credit';

const line = { entity_id: '1', name: 'Prawns', qty: '2', price: { '@attributes': { mrp: '250', regular: '200' } } };
const answer = {
  products: { item: line },
  totals: { subtotal: { value: '960' }, grand_total: { value: '1000' }, shipping: { value: '40', title: 'Delivery' } },
  shipping_info: { text: '', toggle_price_details: '1' },
};
const addOn = { product_id: '5', item_id: '9', price: '30', is_added: '1' };

test.each([
  ['goods below their usual price', {}, 100],
  ['a coupon', { totals: { ...answer.totals, discount: { title: 'FISH', value: '-50' } } }, 150],
  ['a cheaper delivery', { breakup_charges: { id: 'shipping', label: 'Delivery', price: '0', actual_price: '39.5' } }, 139.5],
  ['a delivery that is told by itself', { shipping: { label: 'Delivery', price: '0', actual_price: '20' } }, 120],
  [
    'a delivery and its handling, as lists',
    { breakup_charges: [], shipping: [{ price: '0', actual_price: '20' }], handling: [{ price: '5', actual_price: '15' }] },
    130,
  ],
])('savings of an order include %s', (_, more, savings) => expect(OrderReviewModel({ ...answer, ...more }).savings).toBe(savings));

const plan = {
  entity_id: '9001',
  entity_type: 'virtual',
  name: '3 months',
  qty: '1',
  price: { '@attributes': { mrp: '', regular: '199' } },
};

test.each([
  ['nothing without one', {}, '1000.00'],
  ['its price, and frees the delivery', { products: { item: [line, plan] } }, '1159.00'],
  ['its price beside the add-ons', { products: { item: [line, plan] }, misc_item: [addOn, { ...addOn, is_added: '0' }] }, '1189.00'],
  [
    'its price where the delivery, freed already, is a charge',
    { products: { item: [line, plan] }, breakup_charges: { id: 'shipping', price: '0', actual_price: '40' } },
    '1199.00',
  ],
  ['what the list of plans says where its line is silent', { products: { item: [line, { ...plan, price: undefined }] } }, '1109.00'],
])('order total with a membership plan: the plan adds %s', (_, more, total) => {
  const plans = [{ productId: 9001, name: '3 months', price: '149', mrp: '', subText: '' }];
  expect(OrderReviewModel({ ...answer, ...more }, plans).grandTotal).toBe(total);
});

const charge = { id: 'shipping', label: 'Delivery', price: '40', actual_price: '40' };
test.each([
  ['a member who pays for it', {}, true, false],
  ['a member without a charge', { totals: { ...answer.totals, shipping: undefined } }, true, true],
  ['a member whose last day is over', { breakup_charges: charge }, true, false],
  ['a member whose free delivery is listed', { breakup_charges: { ...charge, price: '0' } }, true, false],
  ['who buys a plan', { products: { item: [line, plan] } }, false, true],
  ['who buys nothing but a plan', { products: { item: plan } }, false, false],
])('free shipping for members is added to the savings only once: %s', (_, more, isMember, isFreed) =>
  expect(isShippingFreed(OrderReviewModel({ ...answer, ...more }), isMember)).toBe(isFreed),
);

test('store credit and wallet reduce the total, but only the wallet counts as a saving', () => {
  const credit = { label: '', tnc: '' };
  const kelcoin = { ...credit, value: '35.50', kelcoin_applicable: '35.50', kelcoin_available: '100.00' };
  const paid = applyCredit(OrderReviewModel(answer), { storecredit: { ...credit, value: '100.00' }, kelcoin });
  expect(paid).toMatchObject({ grandTotal: '864.50', savings: 135, kelcoin: { value: '35.50' } });
  expect(applyCredit(OrderReviewModel(answer), { storecredit: null, kelcoin: { ...kelcoin, value: '' } })).toMatchObject({
    grandTotal: '1000.00',
    kelcoin: null,
  });
});

test('savings of half a rial in Oman are not rounded', () => {
  store.set(appDataWriteAtom, { data: { country: 'OM' } as never, merge: false });
  expect(applyCredit({ ...OrderReviewModel(answer), savings: 0.5 }, NO_CREDITS).savings).toBe(0.5);
});

test.each([
  ['the last fraction of a coin', '12.30', '12.30'],
  ['more than the order costs since it shrank', '50.00', '12.30'],
])('nothing is left to pay when the wallet covers %s', (_, value, paid) => {
  const order = OrderReviewModel({ ...answer, totals: { ...answer.totals, grand_total: { value: '47.30' } } });
  const kelcoin = { value, kelcoin_applicable: value, kelcoin_available: value };
  expect(applyCredit(order, { storecredit: { value: '35.00' }, kelcoin })).toMatchObject({ grandTotal: '0.00', kelcoin: { value: paid } });
});

test('an empty list is accepted as shipping info', () => {
  expect(OrderReviewModel({ ...answer, shipping_info: [] }).grandTotal).toBe('1000.00');
});

test.each(['totals', 'products', 'shipping_info'])('an order review without "%s" throws', (field) =>
  expect(() => OrderReviewModel({ ...answer, [field]: undefined })).toThrow(),
);
