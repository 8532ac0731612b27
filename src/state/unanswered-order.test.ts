import { store } from '@/core/atoms';

import { customerInfoWriteAtom } from './customer';
import {
  getUnansweredOrder,
  isOrderUnanswered,
  resolveUnansweredOrder,
  saveUnansweredOrder,
  stopAwaitingResponse,
  acceptedOrderReadAtom,
  acceptedOrderWriteAtom,
} from './unanswered-order';

const EMPTIED = { itemCount: 0, errorMessage: '' };
const lead = () => store.get(acceptedOrderReadAtom);

beforeEach(() => store.set(acceptedOrderWriteAtom, null));

test('an emptied cart shows that an order was accepted, unless the order is still being sent', () => {
  saveUnansweredOrder({ isOnline: true });
  resolveUnansweredOrder(getUnansweredOrder(), EMPTIED);
  expect([lead(), isOrderUnanswered()]).toEqual([null, false]);
  stopAwaitingResponse();
  expect(isOrderUnanswered()).toBe(true);
  resolveUnansweredOrder(getUnansweredOrder(), EMPTIED);
  expect([lead(), isOrderUnanswered()]).toEqual([{ isOnline: true }, false]);
});

test('waits up to five minutes for a slow server to accept an order', () => {
  const full = { itemCount: 2, errorMessage: '' };
  const now = jest.spyOn(Date, 'now').mockReturnValue(0);
  for (const [minutes, cart, isAccepted, isOpen] of [
    [1, full, false, true],
    [2, EMPTIED, true, false],
    [10, full, false, false],
  ] as const) {
    saveUnansweredOrder({ isOnline: false });
    stopAwaitingResponse();
    now.mockReturnValue(minutes * 60_000);
    resolveUnansweredOrder(getUnansweredOrder(), cart);
    expect([lead() !== null, isOrderUnanswered()]).toEqual([isAccepted, isOpen]);
    store.set(acceptedOrderWriteAtom, null);
    now.mockReturnValue(0);
  }
  now.mockRestore();
});

test('does not treat an order as accepted if the cart is empty because products are sold out', () => {
  saveUnansweredOrder({ isOnline: false });
  stopAwaitingResponse();
  resolveUnansweredOrder(getUnansweredOrder(), { itemCount: 0, errorMessage: 'Some of the products are currently out of stock' });
  expect([lead(), isOrderUnanswered()]).toEqual([null, false]);
});

test('ignores an order without a response if it belongs to the previous customer', () => {
  saveUnansweredOrder({ isOnline: true });
  stopAwaitingResponse();
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '8' });
  expect(isOrderUnanswered()).toBe(false);
});
