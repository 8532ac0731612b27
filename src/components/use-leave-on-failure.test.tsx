/*
 * Runs one scenario against two hooks that leave an empty or failed screen, since both have to
 * wait for the focus.
 */
import { act } from '@testing-library/react';
import { useState } from 'react';

import { openScreen } from '#test/open-screen';

import { useGoHomeIf } from './use-go-home-if';
import { useLeaveOnFailure } from './use-leave-on-failure';

// The hook is a parameter of the case. It stays the same while a screen is mounted, so the order
// of hooks doesn't change between renders.
test.each([
  ['cannot be loaded', useLeaveOnFailure],
  ['has nothing to show', useGoHomeIf],
])('a screen that %s closes only when the customer returns to it from another screen', async (_, useLeave) => {
  let leave = () => undefined as void;
  function OrderScreen() {
    const [mustLeave, setMustLeave] = useState(false);
    leave = () => setMustLeave(true);
    useLeave(mustLeave);
    return null;
  }
  const { navigation, route } = await openScreen(OrderScreen, 'Order', { params: { orderId: '1' }, otherRoutes: ['Terms'] });
  await act(async () => navigation.navigate('Terms'));
  act(leave);
  expect(route()?.name).toBe('Terms');
  await act(async () => navigation.goBack());
  // One hook gets here with `goBack`, the other by navigating to `HomeTab`.
  expect(route()?.name).toBe('HomeTab');
});
