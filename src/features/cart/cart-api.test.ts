import { QueryClientProvider } from '@tanstack/react-query';
import { renderHook, waitFor } from '@testing-library/react';
import { createElement, type ReactNode } from 'react';

import { Api } from '@/core/api';
import { store } from '@/core/atoms';
import { cartReadAtom, cartWriteAtom } from '@/state/cart';
import { klvDailyWriteAtom } from '@/state/delivery-time';
import { giftChoiceReadAtom, giftChoiceWriteAtom } from '@/state/gift-choice';
import { queryClient, runMutation } from '@/state/query-client';
import { factoryStandardSlotInfoWriteAtom } from '@/state/store-slots';
import { isOrderUnconfirmed, saveUnconfirmedOrder, stopAwaitingResponse } from '@/state/unconfirmed-order';

import { CART_QUERY_KEY, clearCartMutation, deleteFromCart, getCartMutation, updateCart, useCartQuery } from './cart-api';
import { CartModel, asCart } from './cart-model';

jest.mock('@/core/api', () => ({ Api: { get: jest.fn(), post: jest.fn() } }));

const WithQueries = ({ children }: { children: ReactNode }) => createElement(QueryClientProvider, { client: queryClient }, children);

const item = (entity_id: string, qty: string, more: object = {}) => ({
  item_id: `item-${entity_id}`,
  entity_id,
  entity_type: 'simple',
  name: 'Fish',
  store_id: '1',
  qty,
  subtotal: { '@attributes': { regular: '675.00' } },
  discount: '50.00',
  ...more,
});
const cartOf = (item: unknown) => ({ products: { item } });
const quantities = () => store.get(cartReadAtom)?.products.map(({ entity_id, buy_qty }) => [entity_id, buy_qty]);

it('reads a cart with one item, with several items and with none', () => {
  expect(CartModel(cartOf(item('1201', '1.5000')))).toMatchObject({
    itemCount: 1,
    products: [{ entity_id: '1201', buy_qty: 1.5, cart_subtotal: 675, cart_total: 625 }],
  });
  const plan = item('9001', '1', { entity_type: 'virtual', discount: '0' });
  expect(CartModel(cartOf([item('1201', '1'), plan]))).toMatchObject({
    nonVirtualItemCount: 1,
    virtualItemCount: 1,
    isVirtualProductOnlyPurchase: false,
  });
  // `itemCount` doesn't include add-ons from the order review.
  expect(CartModel(cartOf(item('1350', '1', { misc_item: '1' })))).toMatchObject({ itemCount: 0, cartSubtotal: 675 });
  for (const empty of [{}, null, cartOf([]), { products: '' }]) expect(CartModel(empty)).toMatchObject({ itemCount: 0, products: [] });
});

it('does not treat a success message as an error', () => {
  const cart = CartModel({ messages: { message: { status: 'success', text: 'Two prices have gone down' } } });
  expect(cart).toMatchObject({ errorMessage: '', toastMessage: 'Two prices have gone down' });
});

it('asCart() returns undefined, not an empty cart, if none of the products in the response can be read', () => {
  const lists = [undefined, null, '', [], {}];
  for (const empty of [{ status: 'success' }, ...lists.map((products) => ({ products })), ...lists.map(cartOf)])
    expect(asCart(empty)?.itemCount).toBe(0);
  for (const invalid of [{ products: 7 }, cartOf('none'), cartOf([7]), cartOf(item('1201', '1', { name: 7 })), 'a page'])
    expect(asCart(invalid)).toBeUndefined();
  expect(asCart(cartOf(item('9001', '1', { entity_type: 'virtual', name: null })))?.virtualItemCount).toBe(1);
});

it('keeps the latest change when an older cart response arrives late', async () => {
  store.set(cartWriteAtom, CartModel(cartOf(item('1340', '1'))));
  let finishRefresh = (_cart: unknown): void => undefined;
  const late = new Promise((resolve) => (finishRefresh = resolve));
  jest
    .mocked(Api.get)
    .mockReturnValueOnce(late)
    .mockReturnValueOnce(late)
    .mockResolvedValue(cartOf(item('1340', '2')));
  const refresh = runMutation(getCartMutation);
  const { result } = renderHook(useCartQuery, { wrapper: WithQueries });

  jest.mocked(Api.post).mockResolvedValueOnce(cartOf(item('1340', '2')));
  await updateCart({ qty: 2, entityId: '1340', cartItemId: 'item-1340' });
  finishRefresh(cartOf(item('1340', '1')));
  expect((await refresh).products[0]?.buy_qty).toBe(2);
  await waitFor(() => expect(result.current.isFetching).toBe(false));
  expect(result.current.data?.products[0]?.buy_qty).toBe(2);
  expect(quantities()).toEqual([['1340', 2]]);
});

it('keeps the response to the newer of two cart requests when the older request finishes last', async () => {
  let finishFirst = (_cart: unknown): void => undefined;
  jest.mocked(Api.get).mockReturnValueOnce(new Promise((resolve) => (finishFirst = resolve)));
  const first = runMutation(getCartMutation);
  jest.mocked(Api.get).mockResolvedValueOnce(cartOf(item('1340', '2')));
  await runMutation(getCartMutation);
  finishFirst(cartOf([]));
  expect((await first).products[0]?.buy_qty).toBe(2);
  expect(quantities()).toEqual([['1340', 2]]);
});

it('keeps the cart cached while no screen uses it', async () => {
  queryClient.removeQueries();
  jest.useFakeTimers();
  jest.mocked(Api.get).mockResolvedValueOnce(cartOf(item('1340', '2')));
  await runMutation(getCartMutation);
  await jest.advanceTimersByTimeAsync(3_600_000);
  jest.useRealTimers();
  expect(queryClient.getQueryData(CART_QUERY_KEY)).toMatchObject({ itemCount: 1 });
});

it('updateCart() keeps the local cart after an error response or an invalid response', async () => {
  jest.mocked(Api.post).mockRejectedValueOnce(new Error('This product is out of stock'));
  await expect(updateCart({ qty: 1, entityId: '1357', cartItemId: '' })).rejects.toThrow('out of stock');
  jest.mocked(Api.post).mockResolvedValueOnce({ data: { products: 'many' }, item: 7 });
  await expect(updateCart({ qty: 3, entityId: '1340', cartItemId: 'item-1340' })).rejects.toThrow('Something went wrong');
  for (const invalid of [{}, cartOf(null), cartOf({ ...item('1340', '3'), name: 7 })]) {
    jest.mocked(Api.post).mockResolvedValueOnce(invalid);
    await expect(updateCart({ qty: 3, entityId: '1340', cartItemId: 'item-1340' })).rejects.toThrow('Something went wrong');
  }
  jest.mocked(Api.post).mockResolvedValueOnce({ messages: { message: { status: 'error', text: 'Fish is sold out' } } });
  await expect(updateCart({ qty: 3, entityId: '1340', cartItemId: 'item-1340' })).rejects.toThrow('Fish is sold out');
  jest.mocked(Api.get).mockResolvedValue(cartOf('many'));
  queryClient.removeQueries();
  const { result, unmount } = renderHook(useCartQuery, { wrapper: WithQueries });
  await waitFor(() => expect(result.current.failureCount).toBe(1));
  unmount();
  expect(quantities()).toEqual([['1340', 2]]);
  jest.mocked(Api.post).mockResolvedValueOnce({});
  await deleteFromCart({ entityId: '1340', cartItemId: 'item-1340' });
  expect(quantities()).toEqual([]);
});

it('clears the unconfirmed order and the gift choice when the customer empties the cart', async () => {
  jest.mocked(Api.get).mockResolvedValue(cartOf(item('1340', '1')));
  for (const empty of [() => deleteFromCart({ entityId: '1340', cartItemId: 'item-1340' }), () => runMutation(clearCartMutation)]) {
    saveUnconfirmedOrder({ isOnline: true });
    stopAwaitingResponse();
    store.set(giftChoiceWriteAtom, true);
    jest.mocked(Api.post).mockResolvedValueOnce({});
    await empty();
    expect([isOrderUnconfirmed(), store.get(giftChoiceReadAtom).isGift]).toEqual([false, false]);
  }
});

it('shows the products that the server keeps when the cart is cleared', async () => {
  jest.mocked(Api.post).mockResolvedValueOnce(cartOf(item('1340', '1')));
  await runMutation(clearCartMutation);
  expect(quantities()).toEqual([['1340', 1]]);
});

it('keeps a product that is added while the cart is being cleared', async () => {
  let emptied = (_cart: object): void => undefined;
  jest
    .mocked(Api.post)
    .mockReturnValueOnce(new Promise((resolve) => (emptied = resolve)))
    .mockResolvedValueOnce(cartOf(item('1357', '1')));
  const reset = runMutation(clearCartMutation);
  await new Promise((resolve) => setTimeout(resolve));
  const addition = updateCart({ qty: 1, entityId: '1357', cartItemId: '' });
  await new Promise((resolve) => setTimeout(resolve));
  emptied({});
  await Promise.all([reset, addition]);
  expect(quantities()).toEqual([['1357', 1]]);
});

it('does not change items that were part of the last order, but adds the next product to the new cart', async () => {
  const changes = [
    [() => updateCart({ qty: 2, entityId: '1340', cartItemId: 'item-1340' }), 0],
    [() => deleteFromCart({ entityId: '1340', cartItemId: 'item-1340' }), 0],
    [() => updateCart({ qty: 1, entityId: '1357', cartItemId: '' }), 1],
  ] as const;
  for (const [change, calls] of changes) {
    saveUnconfirmedOrder({ isOnline: true });
    stopAwaitingResponse();
    jest.mocked(Api.get).mockResolvedValueOnce({});
    jest
      .mocked(Api.post)
      .mockClear()
      .mockResolvedValue(cartOf(item('1357', '1')));
    await change();
    expect(Api.post).toHaveBeenCalledTimes(calls);
  }
});

it('adds a product with its minimum quantity, even if its quantity step is smaller', async () => {
  jest.mocked(Api.post).mockResolvedValueOnce(cartOf(item('1201', '0.5')));
  await updateCart({ qty: 0.25, entityId: '1201', minSaleQty: 0.5, cartItemId: '' });
  expect(Api.post).toHaveBeenLastCalledWith(expect.objectContaining({ postData: { qty: 0.5, product: '1201', clear: 0 } }));
});

it.each([
  ['to the main store', false, { standard_store: true, mini_factory: false }],
  ['to the mini factory that replaces the main store', true, { standard_store: false, mini_factory: true }],
])('assigns KLV Daily products that are delivered in a standard slot %s', async (_, isMiniFactoryAsFactory, stores) => {
  store.set(klvDailyWriteAtom, { use_standard_slot: 1 });
  store.set(factoryStandardSlotInfoWriteAtom, { isMiniFactoryAsFactory });
  jest.mocked(Api.get).mockResolvedValueOnce(cartOf(item('1601', '1', { klv_daily_only: '1' })));
  expect((await runMutation(getCartMutation)).products).toMatchObject([{ klvd_store: false, ...stores }]);
});
