import { applyCredit } from './order-review';
import { OrderReviewModel, addPlan } from './order-review-model';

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
  ['a cheaper delivery', { breakup_charges: { id: 'shipping', label: 'Delivery', price: '0', actual_price: '39.5' } }, 140],
  ['a delivery that the older answers tell by itself', { shipping: { label: 'Delivery', price: '0', actual_price: '20' } }, 120],
])('what an order saves: %s', (_, more, savings) => expect(OrderReviewModel({ ...answer, ...more }).savings).toBe(savings));

test('a plan adds its price, and frees the delivery', () => {
  const total = (more: object, plan?: { price: number }) => addPlan(OrderReviewModel({ ...answer, ...more }), plan).grandTotal;
  expect(total({})).toBe('1000.00');
  expect(total({}, { price: 199 })).toBe('1159.00');
  expect(total({ misc_item: addOn }, { price: 199 })).toBe('1189.00');
  expect(total({ misc_item: [{ ...addOn, is_added: '0' }] }, { price: 199 })).toBe('1159.00');
  // Freed by a charge of its own, it is in the total no more.
  expect(total({ breakup_charges: [{ id: 'shipping', price: '0', actual_price: '40' }] }, { price: 199 })).toBe('1199.00');
});

test('credit and wallet pay their part; only the wallet is a saving', () => {
  const credit = { label: '', tnc: '' };
  const kelcoin = { ...credit, value: '35.50', kelcoin_applicable: '35.50', kelcoin_available: '100.00' };
  const paid = applyCredit(OrderReviewModel(answer), { storecredit: { ...credit, value: '100.00' }, kelcoin });
  expect(paid).toMatchObject({ grandTotal: '864.50', savings: 135, kelcoin: { value: '35.50' } });
  expect(applyCredit(OrderReviewModel(answer), { storecredit: null, kelcoin: { ...kelcoin, value: '' } })).toMatchObject({ grandTotal: '1000.00', kelcoin: null });
});

test.each(['totals', 'products', 'shipping_info'])('an answer without %s is no review', (field) =>
  expect(() => OrderReviewModel({ ...answer, [field]: undefined })).toThrow(),
);
