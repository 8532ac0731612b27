import { screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { leaveAndReturn } from '#test/visibility';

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
