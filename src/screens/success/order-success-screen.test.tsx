import { screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { leaveAndReturn } from '#test/visibility';
import { store } from '@/core/cells';
import { CartModel } from '@/features/cart/cart-model';
import { cartReadAtom, cartWriteAtom } from '@/state/cart';

import { OrderSuccessScreen } from './order-success-screen';

const confirm = (time: string) => ({ orders: JSON.stringify([{ order_id: '7', delivery_info: `${time} : 7:00 am - 9:00 am` }]) });

test('whoever comes back to the thanks the next morning reads that the order comes today, or that it was cancelled', async () => {
  const CONFIRMATION = '/getOrderConfirmation/order_id/7';
  const { answer, route } = await openScreen(OrderSuccessScreen, 'Success', {
    params: { orderId: '7' },
    answers: { [CONFIRMATION]: confirm('Tomorrow') },
    others: ['Orders'],
  });
  await screen.findByText('Tomorrow : 7:00 am - 9:00 am');
  answer({ [CONFIRMATION]: confirm('Today') });
  await leaveAndReturn();
  await screen.findByText('Today : 7:00 am - 9:00 am');
  answer({ [CONFIRMATION]: { status: 'error', logged_in: '0' } });
  await leaveAndReturn();
  await waitFor(() => expect(route()?.name).toBe('Orders'));
});

test.each([
  ['the ordered goods leave the cart', '1216', '8', []],
  ['what another phone or window has put into the next cart stays there', '1210', '8', ['Sardines']],
  ['so does what it has ordered once more', '1216', '7', ['Sardines']],
])('%s', async (_, product_id, formerLine, left) => {
  const cartOf = (item_id: string) => ({ products: { item: { item_id, entity_id: '1216', entity_type: 'simple', name: 'Sardines', store_id: '1', qty: '1', subtotal: { '@attributes': { regular: '250' } } } } });
  const cart = cartOf('8');
  store.set(cartWriteAtom, CartModel(cartOf(formerLine)));
  const { asked } = await openScreen(OrderSuccessScreen, 'Success', {
    params: { orderId: `${product_id}${formerLine}` },
    answers: {
      [`/getOrderConfirmation/order_id/${product_id}${formerLine}`]: { orders: JSON.stringify([{ order_id: '7', order_items: [{ product_id }] }]) },
      '/xmlconnect/cart': cart,
      '/resetCart': {},
    },
  });
  await waitFor(() => {
    expect(asked('/xmlconnect/cart')).not.toHaveLength(0);
    expect(store.get(cartReadAtom)?.products.map(({ name }) => name)).toEqual(left);
    expect(asked('/resetCart')).toHaveLength(left.length ? 0 : 1);
  });
});
