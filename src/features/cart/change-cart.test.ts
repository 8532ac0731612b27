import { serve } from '#test/serve';
import { store } from '@/core/cells';
import { cartReadAtom, cartWriteAtom } from '@/state/cart';
import { globalErrorReadAtom } from '@/state/global-error';

import { updateCart } from './cart-api';
import { changeCart } from './change-cart';

const salmon = { entity_id: '7', item_id: '70', qty: '1', subtotal: { '@attributes': { regular: '100' } } };
const cart = { products: { item: [salmon] } };
const add = () => updateCart({ qty: 1, entityId: '7', cartItemId: '' });

beforeEach(() => store.set(cartWriteAtom, null));

it('counts one press of two', async () => {
  const shop = serve({ '/cart/add': cart });
  expect(await Promise.all([changeCart(add), changeCart(add)])).toEqual([cart, undefined]);
  expect(shop.asked('/cart/add')).toHaveLength(1);
});

it.each([
  ['has added the product all the same', [cart], 1],
  ['has added nothing', [{}], 2],
  ['could not be asked at first', [new Error('lost'), cart], 1],
])('waits after a lost answer for what the cart says, before the next press counts: the shop %s', async (_, carts, additions) => {
  const shop = serve({ '/cart/add': new Error('lost'), '/cart': () => carts.shift() });
  await changeCart(add);
  expect(store.get(globalErrorReadAtom)).toBeTruthy();
  shop.answer({ '/cart/add': cart });
  await changeCart(add);
  expect(shop.asked('/cart/add')).toHaveLength(additions);
  expect(store.get(cartReadAtom)?.products).toHaveLength(1);
});

it('asks for no cart that the shop has just refused to change', async () => {
  const shop = serve({ '/cart/add': { status: 'error', message: 'Sold out' } });
  await changeCart(add);
  expect(store.get(globalErrorReadAtom)?.message).toBe('Sold out');
  expect(shop.asked('/cart')).toEqual([]);
});
