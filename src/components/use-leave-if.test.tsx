/*
 * Checks that `useLeaveIf` waits while another screen covers its own.
 */
import { act } from '@testing-library/react';
import { useState } from 'react';

import { openScreen } from '#test/open-screen';

import { useLeaveIf } from './use-leave-if';

test('a screen with nothing to show closes only when the customer returns to it from another screen', async () => {
  let empty = () => undefined as void;
  const { navigation, route } = await openScreen(
    () => {
      const [isEmpty, setEmpty] = useState(false);
      empty = () => setEmpty(true);
      useLeaveIf(isEmpty, () => navigation.goBack());
      return null;
    },
    'Order',
    { params: { orderId: '1' }, otherRoutes: ['Terms'] },
  );
  await act(async () => navigation.navigate('Terms'));
  // `Terms` has the focus, so the state of the covered screen changes without a call of `leave`.
  act(empty);
  expect(route()?.name).toBe('Terms');
  // This step only returns to `Order`. Its focus then triggers `leave`, a second `goBack`, which
  // ends at `HomeTab`.
  await act(async () => navigation.goBack());
  expect(route()?.name).toBe('HomeTab');
});
