import { mockServer } from '#test/mock-server';
import { store } from '@/core/atoms';
import { customerInfoWriteAtom } from '@/state/customer';
import { clearUnconfirmedOrder, saveUnconfirmedOrder, stopAwaitingResponse } from '@/state/unconfirmed-order';

import { orderExtras } from './order-extras';

const lime = { isAdded: false, productId: '533' } as never;

test.each([
  ['is added to the cart', false, 1],
  ['is not added to the cart if the app cannot check whether a previous order was placed', true, 0],
])('an add-on selected in the order review %s', async (_, isUnconfirmed, count) => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7', token: 'T' } as never);
  clearUnconfirmedOrder();
  if (isUnconfirmed) {
    saveUnconfirmedOrder({ isOnline: true });
    stopAwaitingResponse();
  }
  const { requestsTo } = mockServer({ '/addMiscItem': { status: 'success' }, '/xmlconnect/cart': new Error('lost') });
  await orderExtras.toggleMiscItem(lime);
  expect(requestsTo('/addMiscItem')).toHaveLength(count);
});
