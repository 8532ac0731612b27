import { serve } from '#test/serve';
import { store } from '@/core/atoms';
import { globalErrorReadAtom } from '@/state/global-error';

import { applyCredit } from './order-review';
import { OrderReviewModel } from './order-review-model';
import { isReviewCurrent } from './review-check';
import { applyStoreCredit, storeCreditsWriteAtom } from './store-credit';

const line = { entity_id: '1', name: 'Prawns', qty: '1', price: { '@attributes': { mrp: '400', regular: '350' } } };
const totals = { subtotal: { value: '350' }, grand_total: { value: '329' }, discount: { title: 'FISH', value: '-21.00' } };
const lime = { entity_id: '2', name: 'Lime', qty: '3' };
const REVIEW = {
  products: { item: [line, lime] },
  totals,
  shipping_info: {},
  misc_item: { product_id: '5', label: 'Mint', price: '16', is_added: '0' },
};
/** Store credit and wallet that pay for the whole order, whatever it costs. */
const creditFor = (sum: number) => ({ credits: String(sum - 100), kelmerits: '100' });

test.each([
  ['stands as it was', {}, 329, true],
  [
    'saves more, in other words',
    { notice: 'New!', products: { item: [{ ...line, name: 'Shrimps', price: { '@attributes': { mrp: '500', regular: '350' } } }, lime] } },
    329,
    true,
  ],
  ['lists its lines in another order', { products: { item: [lime, line] } }, 329, true],
  [
    'has other quantities',
    {
      products: {
        item: [
          { ...line, qty: '3' },
          { ...lime, qty: '1' },
        ],
      },
    },
    329,
    false,
  ],
  ['has lost its coupon', { totals: { ...totals, grand_total: { value: '350' }, discount: undefined } }, 350, false],
  [
    'has an add-on',
    { misc_item: { ...REVIEW.misc_item, is_added: '1' }, totals: { ...totals, grand_total: { value: '345' } } },
    345,
    false,
  ],
  ['has an add-on in place of the delivery', { misc_item: { ...REVIEW.misc_item, is_added: '1' } }, 329, false],
  ['costs the same with a plan', { products: { item: [line, lime, { entity_id: '9', entity_type: 'virtual', qty: '1' }] } }, 329, false],
])('isReviewCurrent compares the items and the amounts of an order that %s', async (_, change, sum, isCurrent) => {
  const { answer } = serve({ '/orderReview': REVIEW, '/applyStoreCredit': creditFor(329) });
  const shown = applyCredit(OrderReviewModel(REVIEW), await applyStoreCredit({}));
  answer({ '/orderReview': { ...REVIEW, ...change }, '/applyStoreCredit': creditFor(sum) });
  expect(await isReviewCurrent(shown)).toBe(isCurrent);
});

const fails = { status: 'error', message: 'No' };
test.each([
  ['holds as it is known while the shop fails to tell', [fails, fails], true],
  ['is asked for once more', [new Error('lost'), creditFor(329)], true],
  ['may have changed meanwhile', [fails, creditFor(300)], false],
])('isReviewCurrent refetches the credit: the credit of an order %s', async (_, answers, expected) => {
  const { answer } = serve({ '/orderReview': REVIEW, '/applyStoreCredit': creditFor(329) });
  const known = await applyStoreCredit({});
  store.set(storeCreditsWriteAtom, known);
  answer({ '/applyStoreCredit': () => answers.shift() });
  expect(await isReviewCurrent(applyCredit(OrderReviewModel(REVIEW), known))).toBe(expected);
  expect(store.get(globalErrorReadAtom)).toBeNull();
});
