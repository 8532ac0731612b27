/*
 * Checks where a sign-in leads by mounting a real navigator and reading its current route.
 * `Screen` publishes the hook's functions through the shared variable `auth`, so each test has to
 * await `open` before it uses `auth`.
 */
import { act } from '@testing-library/react';
import { useEffect } from 'react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import type { RouteParams } from '@/core/routes';
import { authReturnRouteReadAtom } from '@/state/auth-return-route';

import { useAuthNavigation } from './use-auth-navigation';

let auth: ReturnType<typeof useAuthNavigation>;
function Screen() {
  const current = useAuthNavigation();
  // Has no dependency list, so `auth` is replaced after each render and the tests never call
  // functions from an earlier one.
  useEffect(() => {
    auth = current;
  });
  return null;
}
const open = (others: (keyof RouteParams)[] = ['SignIn']) =>
  openScreen(Screen, 'Orders', { params: { orderId: '7' }, otherRoutes: others });

test('a sign-in returns to the screen that opened it, and then forgets this screen', async () => {
  const { route } = await open();
  await act(async () => auth.navigateToSignIn({ shouldCheckout: true }));
  // Stands for the second tap of a double tap. `SignIn` is already focused, so the call returns
  // early. Without that guard, `from` would be `SignIn` instead of `Orders`.
  await act(async () => auth.navigateToSignIn({ shouldCheckout: true }));
  expect(route()).toMatchObject({ name: 'SignIn', params: { from: 'Orders', shouldCheckout: true } });
  await act(async () => auth.navigateBackAfterAuth('Account'));
  expect(route()).toMatchObject({ name: 'Orders', params: { orderId: '7' } });
  expect(store.get(authReturnRouteReadAtom)).toBeNull();
  // The first return has emptied the atom, so now the fallback decides. `Account` is a home tab,
  // hence the route is `HomeTab` with a `screen` parameter.
  await act(async () => auth.navigateBackAfterAuth('Account'));
  expect(route()).toMatchObject({ name: 'HomeTab', params: { screen: 'Account' } });
});

test.each([
  [undefined, { name: 'HomeTab', params: { screen: 'Home' } }],
  ['SignIn', { name: 'SignIn' }],
  ['Vip', { name: 'HomeTab' }],
])(
  'without a return route, a sign-in opens the fallback screen if it exists, otherwise the home screen (fallback: %s)',
  async (fallback, expected) => {
    const { route } = await open();
    await act(async () => auth.navigateBackAfterAuth(fallback));
    expect(route()).toMatchObject(expected);
  },
);
