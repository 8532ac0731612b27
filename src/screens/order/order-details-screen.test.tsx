import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { customerInfoWriteAtom } from '@/state/customer';
import { queryClient } from '@/state/query-client';

import { OrderDetailsScreen } from './order-details-screen';

test('a link to an invoice asks only once whether to download it, even if the order changes later', async () => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  const details = (status: string) => ({
    '/orderDetails/order_id/7001': {
      order: { '@attributes': { number: '100007001', label: `Order #100007001 - ${status}` } },
      invoice_url: '/invoice.pdf',
    },
  });
  const { respondWith } = await openScreen(OrderDetailsScreen, 'Order', {
    params: { orderId: '7001', downloadInvoice: true },
    responses: details('Pending'),
  });
  const question = 'Do you want to download and view the invoice?';
  await screen.findByText(question);
  fireEvent.click(screen.getByText('No'));
  expect(screen.queryByText(question)).toBeNull();

  respondWith(details('Canceled'));
  await act(() => queryClient.invalidateQueries());
  await screen.findByText(/Canceled/i);
  expect(screen.queryByText(question)).toBeNull();
});
