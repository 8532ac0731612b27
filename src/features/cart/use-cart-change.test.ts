import { serve } from '#test/serve';
import { store } from '@/core/cells';
import { cartReadAtom } from '@/state/cart';
import { globalErrorReadAtom } from '@/state/global-error';

import { updateCart } from './cart-api';
import { useCartChange } from './use-cart-change';

const salmon = { entity_id: '7', item_id: '70', qty: '1', subtotal: { '@attributes': { regular: '100' } } };
const cart = { products: { item: [salmon] } };
const add = () => updateCart({ qty: 1, entityId: '7', cartItemId: '' });

it('counts one press of two, and reads the cart anew after a lost answer', async () => {
  const shop = serve({ '/cart/add': new Error('lost'), '/cart': cart });
  const changeCart = useCartChange();
  const [first, second] = await Promise.all([changeCart(add), changeCart(add)]);
  expect([first, second]).toEqual([undefined, undefined]);
  expect(shop.asked('/cart/add')).toHaveLength(1);
  expect(store.get(globalErrorReadAtom)).toBeTruthy();
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(store.get(cartReadAtom)?.products).toHaveLength(1);

  shop.answer({ '/cart/add': cart });
  expect(await changeCart(add)).toEqual(cart);
});
