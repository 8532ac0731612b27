import { store } from '@/core/cells';

import { decideByCart, endOrder, isOrderUnanswered, rememberOrder, takenOrderReadAtom, takenOrderWriteAtom } from './unanswered-order';

const EMPTIED = { itemCount: 0, errorMessage: '' };
const lead = () => store.get(takenOrderReadAtom);

beforeEach(() => store.set(takenOrderWriteAtom, null));

test('no cart speaks of an order that is still under way, and the next one does', () => {
  rememberOrder({ isOnline: true });
  decideByCart(EMPTIED);
  expect([lead(), isOrderUnanswered()]).toEqual([null, false]);
  endOrder();
  expect(isOrderUnanswered()).toBe(true);
  decideByCart(EMPTIED);
  expect([lead(), isOrderUnanswered()]).toEqual([{ isOnline: true }, false]);
});

test.each([
  ['full', { itemCount: 2, errorMessage: '' }],
  ['without what sold out', { itemCount: 0, errorMessage: 'Some of the products are currently out of stock' }],
])('a cart %s tells that the order was not taken', (_, cart) => {
  rememberOrder({ isOnline: false });
  endOrder();
  decideByCart(cart);
  expect([lead(), isOrderUnanswered()]).toEqual([null, false]);
});
