import { store } from '@/core/atoms';

import { customerInfoWriteAtom } from './customer';
import {
  getUnconfirmedOrder,
  isOrderUnconfirmed,
  resolveUnconfirmedOrder,
  saveUnconfirmedOrder,
  stopAwaitingResponse,
  acceptedOrderReadAtom,
  acceptedOrderWriteAtom,
} from './unconfirmed-order';

const EMPTIED = { itemCount: 0, errorMessage: '' };
const getAcceptedOrder = () => store.get(acceptedOrderReadAtom);

beforeEach(() => store.set(acceptedOrderWriteAtom, null));

test('an unconfirmed order counts as accepted if the cart is empty, but not while the order is still being sent', () => {
  saveUnconfirmedOrder({ isOnline: true });
  resolveUnconfirmedOrder(getUnconfirmedOrder(), EMPTIED);
  expect([getAcceptedOrder(), isOrderUnconfirmed()]).toEqual([null, false]);
  stopAwaitingResponse();
  expect(isOrderUnconfirmed()).toBe(true);
  resolveUnconfirmedOrder(getUnconfirmedOrder(), EMPTIED);
  expect([getAcceptedOrder(), isOrderUnconfirmed()]).toEqual([{ isOnline: true }, false]);
});

test('waits up to five minutes for a slow server to accept an order', () => {
  const full = { itemCount: 2, errorMessage: '' };
  const now = jest.spyOn(Date, 'now').mockReturnValue(0);
  for (const [minutes, cart, isAccepted, isUnconfirmed] of [
    [1, full, false, true],
    [2, EMPTIED, true, false],
    [10, full, false, false],
  ] as const) {
    saveUnconfirmedOrder({ isOnline: false });
    stopAwaitingResponse();
    now.mockReturnValue(minutes * 60_000);
    resolveUnconfirmedOrder(getUnconfirmedOrder(), cart);
    expect([getAcceptedOrder() !== null, isOrderUnconfirmed()]).toEqual([isAccepted, isUnconfirmed]);
    store.set(acceptedOrderWriteAtom, null);
    now.mockReturnValue(0);
  }
  now.mockRestore();
});

test('does not treat an order as accepted if the cart is empty because products are sold out', () => {
  saveUnconfirmedOrder({ isOnline: false });
  stopAwaitingResponse();
  resolveUnconfirmedOrder(getUnconfirmedOrder(), { itemCount: 0, errorMessage: 'Some of the products are currently out of stock' });
  expect([getAcceptedOrder(), isOrderUnconfirmed()]).toEqual([null, false]);
});

test('ignores an unconfirmed order of the previous customer', () => {
  saveUnconfirmedOrder({ isOnline: true });
  stopAwaitingResponse();
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '8' });
  expect(isOrderUnconfirmed()).toBe(false);
});
