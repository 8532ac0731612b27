import { waitFor } from '@testing-library/react';

import { mockServer } from '#test/mock-server';
import { store } from '@/core/atoms';
import { applyCouponMutation } from '@/features/checkout/apply-coupon';
import { cartReadAtom, cartWriteAtom } from '@/state/cart';
import { globalErrorReadAtom } from '@/state/global-error';
import { runQuietly } from '@/state/query-client';

import { getCartMutation, updateCart } from './cart-api';
import { CartModel } from './cart-model';
import { changeCart } from './change-cart';

const salmon = { entity_id: '7', item_id: '70', qty: '1', subtotal: { '@attributes': { regular: '100' } } };
const cart = { products: { item: [salmon] } };
const add = () => updateCart({ qty: 1, entityId: '7', cartItemId: '' });

beforeEach(() => store.set(cartWriteAtom, CartModel({})));

it('ignores a second tap while a cart change is running', async () => {
  const server = mockServer({ '/cart/add': cart });
  expect(await Promise.all([changeCart(add), changeCart(add)])).toEqual([cart, undefined]);
  expect(server.requestsTo('/cart/add')).toHaveLength(1);
});

it.each([
  ['adds nothing if the server has already added the product', [cart], 1],
  ['adds the product if the server has not added it', [{}], 2],
  ['adds nothing if the first refetch of the cart fails, but the next one returns the product', [new Error('lost'), cart], 1],
])('a second attempt after a failed "add to cart" request %s', async (_, carts, additions) => {
  const server = mockServer({ '/cart/add': new Error('lost'), '/cart': () => (carts.length > 1 ? carts.shift() : carts[0]) });
  await changeCart(add);
  expect(store.get(globalErrorReadAtom)).toBeTruthy();
  server.respondWith({ '/cart/add': cart });
  await changeCart(add);
  expect(server.requestsTo('/cart/add')).toHaveLength(additions);
  expect(store.get(cartReadAtom)?.products).toHaveLength(1);
});

it('does not add a product that turns out to be in the cart once the cart has loaded', async () => {
  store.set(cartWriteAtom, null);
  const server = mockServer({ '/cart': cart, '/cart/add': cart });
  await changeCart(add);
  expect([server.requestsTo('/cart/add').length, store.get(cartReadAtom)?.products.length]).toEqual([0, 1]);
});

it('adds another product after an "add to cart" request that got no response', async () => {
  const server = mockServer({ '/cart/add': new Error('lost'), '/cart': cart });
  await changeCart(add);
  server.respondWith({ '/cart/add': cart });
  await changeCart(() => updateCart({ qty: 1, entityId: '8', cartItemId: '' }));
  expect(server.requestsTo('/cart/add').map(({ form }) => form.product)).toEqual(['7', '8']);
});

it('removes an item from the cart if the server rejects a new quantity because another device has deleted the item', async () => {
  mockServer({ '/cart/updateItemOptions': { status: 'error', message: 'This product is no longer in your cart' }, '/cart': {} });
  store.set(cartWriteAtom, CartModel(cart));
  await changeCart(() => updateCart({ qty: 2, entityId: '7', cartItemId: '70' }));
  expect(store.get(globalErrorReadAtom)?.message).toBe('This product is no longer in your cart');
  await waitFor(() => expect(store.get(cartReadAtom)?.products).toEqual([]));
});

it('does not add a product twice when an outdated cart response arrives after a failed "add to cart" request', async () => {
  let resolvePrevious = (_cart: object): void => undefined;
  const previous = new Promise<object>((resolve) => (resolvePrevious = resolve));
  const carts = [previous, new Promise<object>(() => undefined), cart];
  const server = mockServer({ '/cart/add': new Error('lost'), '/cart': () => carts.shift() ?? cart });
  const launch = runQuietly(getCartMutation);
  await changeCart(add);
  resolvePrevious({});
  await launch;
  server.respondWith({ '/cart/add': cart });
  await changeCart(add);
  expect(server.requestsTo('/cart/add')).toHaveLength(1);
});

it('does not add a product twice when a coupon is applied after a failed "add to cart" request', async () => {
  store.set(cartWriteAtom, CartModel({}));
  const server = mockServer({ '/cart/add': new Error('lost'), '/cart': new Error('lost'), '/coupon_code/FISH': { success: 1 } });
  await changeCart(add);
  await runQuietly(applyCouponMutation, { couponCode: 'FISH' });
  server.respondWith({ '/cart': cart });
  await changeCart(add);
  expect(server.requestsTo('/cart/add')).toHaveLength(1);
});

it('adds a product even if the request for the cart gets an error response', async () => {
  const server = mockServer({ '/cart/add': { status: 'error', message: 'Sold out' }, '/cart': { status: 'error', message: 'Sold out' } });
  await changeCart(add);
  server.respondWith({ '/cart/add': cart });
  await changeCart(add);
  expect(server.requestsTo('/cart/add')).toHaveLength(2);
});

it('adds nothing after a failed "add to cart" request while requests for the cart get no response', async () => {
  const server = mockServer({ '/cart/add': new Error('lost'), '/cart': new Error('lost') });
  await changeCart(add);
  server.respondWith({ '/cart/add': cart });
  await changeCart(add);
  expect(server.requestsTo('/cart/add')).toHaveLength(1);
});
