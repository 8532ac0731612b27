import { mockServer } from '#test/mock-server';
import { store } from '@/core/atoms';
import { globalErrorReadAtom } from '@/state/global-error';

import { applyCredit } from './order-review';
import { OrderReviewModel } from './order-review-model';
import { refetchAndCheckReview } from './review-check';
import { applyStoreCredit, storeCreditsWriteAtom } from './store-credit';

const prawns = { entity_id: '1', name: 'Prawns', qty: '1', price: { '@attributes': { mrp: '400', regular: '350' } } };
const totals = { subtotal: { value: '350' }, grand_total: { value: '329' }, discount: { title: 'FISH', value: '-21.00' } };
const lime = { entity_id: '2', name: 'Lime', qty: '3' };
const REVIEW = {
  products: { item: [prawns, lime] },
  totals,
  shipping_info: {},
  misc_item: { product_id: '5', label: 'Mint', price: '16', is_added: '0' },
};
/** Returns credits that pay exactly `sum`: 100 from the wallet, the rest from store credit. */
const creditFor = (sum: number) => ({ credits: String(sum - 100), kelmerits: '100' });

test.each([
  ['true for an unchanged order', {}, 329, true],
  [
    'true if only texts and savings have changed',
    {
      notice: 'New!',
      products: { item: [{ ...prawns, name: 'Shrimps', price: { '@attributes': { mrp: '500', regular: '350' } } }, lime] },
    },
    329,
    true,
  ],
  ['true if only the sequence of the items has changed', { products: { item: [lime, prawns] } }, 329, true],
  [
    'false if the quantities have changed',
    {
      products: {
        item: [
          { ...prawns, qty: '3' },
          { ...lime, qty: '1' },
        ],
      },
    },
    329,
    false,
  ],
  ['false if the coupon no longer applies', { totals: { ...totals, grand_total: { value: '350' }, discount: undefined } }, 350, false],
  [
    'false if an add-on was added',
    { misc_item: { ...REVIEW.misc_item, is_added: '1' }, totals: { ...totals, grand_total: { value: '345' } } },
    345,
    false,
  ],
  ['false if an add-on was added, even for the same total', { misc_item: { ...REVIEW.misc_item, is_added: '1' } }, 329, false],
  [
    'false if a membership plan was added, even for the same total',
    { products: { item: [prawns, lime, { entity_id: '9', entity_type: 'virtual', qty: '1' }] } },
    329,
    false,
  ],
])('refetchAndCheckReview returns %s', async (_, change, sum, isCurrent) => {
  const { respondWith } = mockServer({ '/orderReview': REVIEW, '/applyStoreCredit': creditFor(329) });
  const shown = applyCredit(OrderReviewModel(REVIEW), await applyStoreCredit({}));
  respondWith({ '/orderReview': { ...REVIEW, ...change }, '/applyStoreCredit': creditFor(sum) });
  expect(await refetchAndCheckReview(shown)).toBe(isCurrent);
});

const fails = { status: 'error', message: 'No' };
test.each([
  ['relies on the known credits if two requests for them fail', [fails, fails], true],
  ['requests the credits again if the first request fails', [new Error('lost'), creditFor(329)], true],
  ['returns false if the refetched credits have changed', [fails, creditFor(300)], false],
])('refetchAndCheckReview %s', async (_, responses, expected) => {
  const { respondWith } = mockServer({ '/orderReview': REVIEW, '/applyStoreCredit': creditFor(329) });
  const known = await applyStoreCredit({});
  store.set(storeCreditsWriteAtom, known);
  respondWith({ '/applyStoreCredit': () => responses.shift() });
  expect(await refetchAndCheckReview(applyCredit(OrderReviewModel(REVIEW), known))).toBe(expected);
  expect(responses).toHaveLength(0);
  expect(store.get(globalErrorReadAtom)).toBeNull();
});
