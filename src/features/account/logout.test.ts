import { QueryClientProvider } from '@tanstack/react-query';
import { renderHook, waitFor } from '@testing-library/react';
import { createElement, type ReactNode } from 'react';

import { store } from '@/core/atoms';
import { Queries } from '@/core/constants';
import type { CustomerInfo } from '@/core/records/customer';
import { CART_QUERY_KEY, publishCart } from '@/features/cart/cart-api';
import { CartModel } from '@/features/cart/cart-model';
import { favoritesReadAtom, favoritesSyncMutation, favoritesWriteAtom, useHaveFavoritesFailed } from '@/features/catalogue/favourites';
import { checkout } from '@/features/checkout/checkout-addresses';
import { activeOrdersMutation } from '@/features/orders/active-orders-mutation';
import { activeOrdersReadAtom, activeOrdersWriteAtom } from '@/state/active-orders';
import { cartReadAtom } from '@/state/cart';
import { customerInfoReadAtom, customerInfoWriteAtom } from '@/state/customer';
import { queryClient, runMutation } from '@/state/query-client';
import { mockServer } from '#test/mock-server';

import { customerInfoMutation } from './customer-info-mutation';
import { clearCustomer, updateCustomer, useLogoutMutation } from './logout';

const asha: CustomerInfo = { logged_in: 1, id: '7', name: 'Asha' };
const ravi: CustomerInfo = { logged_in: 1, id: 8, name: 'Ravi' };

const wrapper = ({ children }: { children: ReactNode }) => createElement(QueryClientProvider, { client: queryClient }, children);

const PRIVATE = [
  [Queries.SAVED_ADDRESS, 'IN'],
  [Queries.SAVED_ADDRESS, 'AE'],
  [Queries.CREDIT_INFO, '7'],
  [Queries.CREDIT_TRANSACTIONS, 'kelmerit'],
  [Queries.SAVED_CARDS],
  [Queries.ORDER_LIST],
  ['a query of next year'],
];

beforeEach(() => {
  queryClient.clear();
  store.set(customerInfoWriteAtom, asha);
  store.set(activeOrdersWriteAtom, [{ entity_id: '9001', status: 'processing' }]);
  publishCart(CartModel({ products: { item: { item_id: '1', entity_id: '1201', qty: '1' } } }));
  for (const key of [...PRIVATE, [Queries.APP_INIT]]) queryClient.setQueryData(key, 'of Asha');
});

const isSignedIn = () => Boolean(store.get(customerInfoReadAtom)?.logged_in);
const customerData = () => [
  ...PRIVATE.filter((key) => queryClient.getQueryData(key)),
  ...(store.get(activeOrdersReadAtom) ?? []),
  ...(store.get(cartReadAtom)?.products ?? []),
];

const signedOut = { status: 'error', logged_in: '0', message: 'Please login' };

it.each<[what: string, response: object, isLoggedOut: boolean, info?: object]>([
  ['signs the customer out if the server accepts it', { status: 'success' }, true],
  ['signs the customer out if the session has already ended', signedOut, true],
  ['keeps the customer signed in if the server rejects it', { status: 'error', message: 'Busy' }, false],
  ['signs the customer out if it gets no response, but the session has ended', new Error('lost'), true, signedOut],
  ['signs the customer out if it gets no response, but the server reports a guest', new Error('lost'), true, { logged_in: 0 }],
  ['keeps the customer signed in if it gets no response and the session has not ended', new Error('lost'), false, asha],
])('a logout %s', async (_what, response, isLoggedOut, info = asha) => {
  mockServer({ '/logout': response, '/info': info });
  const outcome = renderHook(useLogoutMutation, { wrapper }).result.current.mutateAsync();
  await (isLoggedOut ? outcome : expect(outcome).rejects.toThrow());
  expect(isSignedIn()).toBe(!isLoggedOut);
  expect(customerData()).toHaveLength(isLoggedOut ? 0 : PRIVATE.length + 2);
  expect(queryClient.getQueryData([Queries.APP_INIT])).toBe('of Asha');
});

it.each<[what: string, received: CustomerInfo | null, isSame: boolean]>([
  ['kept if the server reports the same customer', { ...asha, name: 'Asha Menon' }, true],
  ['cleared if the server reports a guest, because the session has ended', { logged_in: 0 }, false],
  ['cleared if the server reports another customer', ravi, false],
])('the cached addresses and orders of a customer are %s', (_what, received, isSame) => {
  updateCustomer(received);
  expect(store.get(customerInfoReadAtom)).toEqual(received);
  expect(customerData().length > 0).toBe(isSame);
});

it.each<[what: string, request: () => Promise<unknown>, info: object, isLoggedOut: boolean]>([
  ['stays signed in if the server still reports the same customer', () => runMutation(activeOrdersMutation), asha, false],
  ["stays signed in if the customer record can't be loaded", () => runMutation(activeOrdersMutation), new Error('lost'), false],
  [
    'is signed out if the request for the customer record fails with the same error',
    () => runMutation(activeOrdersMutation),
    signedOut,
    true,
  ],
  ['is signed out if the server reports a guest', () => runMutation(activeOrdersMutation), { logged_in: 0 }, true],
  ['is signed out without a further check if the error comes from the request for the checkout addresses', checkout, asha, true],
])('after an authentication error, the customer %s', async (_what, request, info, isLoggedOut) => {
  const server = mockServer({ '/activeorders': signedOut, '/checkout': signedOut, '/info': info });
  await expect(request()).rejects.toThrow('Please login');
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect([isSignedIn(), server.requestsTo('/info').length]).toEqual([!isLoggedOut, request === checkout ? 0 : 1]);
  expect(customerData()).toHaveLength(isLoggedOut ? 0 : PRIVATE.length + 2);
});

const subscription_messages = { expiry: { expiry_message: 'Ends today' } };
it.each<[what: string, received: CustomerInfo, record: CustomerInfo]>([
  [
    'for the same customer updates only the fields that it contains',
    { id: '7', email: 'asha@mail.test' },
    { ...asha, email: 'asha@mail.test', subscription_messages },
  ],
  [
    'with an empty list of subscription messages removes the old messages',
    { id: '7', subscription_messages: [] as never },
    { ...asha, subscription_messages: {} },
  ],
  ['for a guest replaces the whole customer record', { logged_in: 0 }, { logged_in: 0 }],
  ['for another customer replaces the whole customer record', { logged_in: 1, id: '8' }, { logged_in: 1, id: '8' }],
])('a customer response %s', async (_what, received, record) => {
  mockServer({ '/info': received });
  store.set(customerInfoWriteAtom, { ...asha, subscription_messages });
  await runMutation(customerInfoMutation);
  expect(store.get(customerInfoReadAtom)).toEqual(record);
});

it('the cart is refetched when a session has ended, because the server may have kept the cart items', async () => {
  const cart = { products: { item: { item_id: '1', entity_id: '1201', qty: '1' } } };
  const server = mockServer({ '/cart': cart });
  updateCustomer(null);
  await waitFor(() => expect(store.get(cartReadAtom)?.itemCount).toBe(1));

  store.set(customerInfoWriteAtom, asha);
  server.respondWith({ '/cart': new Error('lost') });
  updateCustomer(null);
  await waitFor(() => expect(server.requestsTo('/cart')).toHaveLength(2));
  expect([store.get(cartReadAtom), queryClient.getQueryData(CART_QUERY_KEY)]).toEqual([null, null]);
});

it('the favourites of a customer stay on the device after a logout, but are not added to the account of the next customer', async () => {
  const { requestsTo } = mockServer({ '/fetchFavoriteProducts': { data: ['1300'] } });
  store.set(favoritesWriteAtom, ['1201', 1340]);
  clearCustomer();
  expect(store.get(favoritesReadAtom)).toEqual(['1201', 1340]);
  store.set(favoritesWriteAtom, ['1410', '1201', 1340]);

  store.set(customerInfoWriteAtom, ravi);
  await runMutation(favoritesSyncMutation);
  expect(requestsTo('/saveFavoriteProducts')[0]?.form).toEqual({ product_ids: '["1410","1300"]' });

  clearCustomer();
  store.set(customerInfoWriteAtom, ravi);
  await runMutation(favoritesSyncMutation);
  expect(store.get(favoritesReadAtom)).toEqual(['1410', '1300']);
});

it('useHaveFavoritesFailed() stays false if another customer signs in while the favourites are loading', async () => {
  mockServer({
    '/fetchFavoriteProducts': () => {
      store.set(customerInfoWriteAtom, ravi);
      return { data: [] };
    },
  });
  await expect(runMutation(favoritesSyncMutation)).rejects.toThrow();
  expect(renderHook(useHaveFavoritesFailed).result.current).toBe(false);
});
