import { screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { leaveAndReturn } from '#test/visibility';
import { store } from '@/core/cells';
import { cartReadAtom } from '@/state/cart';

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

test('what another phone has put into the next cart stays there', async () => {
  const sardines = { item_id: '8', entity_id: '1216', entity_type: 'simple', name: 'Sardines', store_id: '1', qty: '1', subtotal: { '@attributes': { regular: '250' } } };
  await openScreen(OrderSuccessScreen, 'Success', {
    params: { orderId: '8' },
    answers: { '/getOrderConfirmation/order_id/8': confirm('Today'), '/xmlconnect/cart': { products: { item: sardines } }, '/resetCart': {} },
  });
  await waitFor(() => expect(store.get(cartReadAtom)?.products.map(({ name }) => name)).toEqual(['Sardines']));
});
