import { act } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { customerInfoWriteAtom } from '@/state/customer';

import { OrderTrackScreen } from './order-track-screen';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  [
    'removes itself if the server rejects the request, because the order was probably cancelled',
    { status: 'error', message: 'No such order' },
    [],
  ],
  ['stays open after a connection error', new Error('No connection'), ['Track']],
])('the tracking screen below another screen %s', async (_, response, expected) => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  let respond: (response: unknown) => void = () => undefined;
  const firstResponse = new Promise((resolve) => (respond = resolve));
  const { navigation } = await openScreen(OrderTrackScreen, 'Track', {
    params: { orderId: '12' },
    responses: { '/order_id/12': firstResponse },
    otherRoutes: ['Order'],
  });
  await act(async () => navigation.navigate('Order', { orderId: '12' }));
  respond(response);
  // Includes the retries after a connection error.
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  expect(navigation.getRootState()?.routes.map(({ name }) => name)).toEqual(['HomeTab', ...expected, 'Order']);
});
