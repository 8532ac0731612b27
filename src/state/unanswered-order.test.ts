import { store } from '@/core/atoms';

import { customerInfoWriteAtom } from './customer';
import {
  getUnansweredOrder,
  isOrderUnanswered,
  resolveUnansweredOrder,
  saveUnansweredOrder,
  stopAwaitingAnswer,
  takenOrderReadAtom,
  takenOrderWriteAtom,
} from './unanswered-order';

const EMPTIED = { itemCount: 0, errorMessage: '' };
const lead = () => store.get(takenOrderReadAtom);

beforeEach(() => store.set(takenOrderWriteAtom, null));

test('no cart speaks of an order that is still under way, and the next one does', () => {
  saveUnansweredOrder({ isOnline: true });
  resolveUnansweredOrder(getUnansweredOrder(), EMPTIED);
  expect([lead(), isOrderUnanswered()]).toEqual([null, false]);
  stopAwaitingAnswer();
  expect(isOrderUnanswered()).toBe(true);
  resolveUnansweredOrder(getUnansweredOrder(), EMPTIED);
  expect([lead(), isOrderUnanswered()]).toEqual([{ isOnline: true }, false]);
});

test('a shop that is slow to take an order is waited for, but not for ever', () => {
  const full = { itemCount: 2, errorMessage: '' };
  const now = jest.spyOn(Date, 'now').mockReturnValue(0);
  for (const [minutes, cart, isTaken, isOpen] of [
    [1, full, false, true],
    [2, EMPTIED, true, false],
    [10, full, false, false],
  ] as const) {
    saveUnansweredOrder({ isOnline: false });
    stopAwaitingAnswer();
    now.mockReturnValue(minutes * 60_000);
    resolveUnansweredOrder(getUnansweredOrder(), cart);
    expect([lead() !== null, isOrderUnanswered()]).toEqual([isTaken, isOpen]);
    store.set(takenOrderWriteAtom, null);
    now.mockReturnValue(0);
  }
  now.mockRestore();
});

test('a cart without what sold out tells that the order was not taken', () => {
  saveUnansweredOrder({ isOnline: false });
  stopAwaitingAnswer();
  resolveUnansweredOrder(getUnansweredOrder(), { itemCount: 0, errorMessage: 'Some of the products are currently out of stock' });
  expect([lead(), isOrderUnanswered()]).toEqual([null, false]);
});

test('an order of whoever had the phone before is no order of the next customer', () => {
  saveUnansweredOrder({ isOnline: true });
  stopAwaitingAnswer();
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '8' });
  expect(isOrderUnanswered()).toBe(false);
});
