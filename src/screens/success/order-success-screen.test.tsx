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
  ['the ordered goods leave the cart', '8', []],
  ['what another phone has put into the next cart stays there', '9', ['Sardines']],
])('%s', async (_, itemId, left) => {
  const cartOf = (item_id: string) => ({ products: { item: { item_id, entity_id: '1216', entity_type: 'simple', name: 'Sardines', store_id: '1', qty: '1', subtotal: { '@attributes': { regular: '250' } } } } });
  store.set(cartWriteAtom, CartModel(cartOf('8')));
  const { asked } = await openScreen(OrderSuccessScreen, 'Success', {
    params: { orderId: itemId },
    answers: { [`/getOrderConfirmation/order_id/${itemId}`]: confirm('Today'), '/xmlconnect/cart': cartOf(itemId), '/resetCart': {} },
  });
  await waitFor(() => {
    expect(store.get(cartReadAtom)?.products.map(({ name }) => name)).toEqual(left);
    expect(asked('/resetCart')).toHaveLength(left.length ? 0 : 1);
  });
});
