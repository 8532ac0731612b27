import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { appDataWriteAtom } from '@/state/app-init';
import { authReturnRouteReadAtom, authReturnRouteWriteAtom } from '@/state/auth-return-route';

import { SignInScreen } from './sign-in-screen';

const open = () =>
  openScreen(SignInScreen, 'SignIn', {
    params: { from: 'Cart', shouldCheckout: true },
    responses: { app: { data: { whatsapp: 1 } } },
    otherRoutes: ['VerifyOtp'],
  });

beforeEach(() => {
  store.set(appDataWriteAtom, { data: { country: 'OM', city: 'Muscat' }, merge: false });
  store.set(authReturnRouteWriteAtom, { screenName: 'Vip' });
});

test('keeps the return route during the sign-in, and clears it when the customer leaves the sign-in', async () => {
  const { route, navigation } = await open();
  fireEvent.change(screen.getByTestId('phoneNumber'), { target: { value: '91234567' } });
  await act(async () => fireEvent.click(screen.getByTestId('login')));
  expect(route()).toMatchObject({
    name: 'VerifyOtp',
    params: { from: 'Cart', shouldCheckout: true, phoneNumber: '91234567', whatsAppOtp: true, otpLength: 4 },
  });
  expect(store.get(authReturnRouteReadAtom)).toEqual({ screenName: 'Vip' });
  await act(async () => navigation.goBack());
  await act(async () => navigation.goBack());
  expect(store.get(authReturnRouteReadAtom)).toBeNull();
});

test('an error about the phone number disappears before the next screen opens', async () => {
  const { route } = await open();
  await act(async () => fireEvent.click(screen.getByTestId('login')));
  screen.getByRole('alert');
  fireEvent.change(screen.getByTestId('phoneNumber'), { target: { value: '91234567' } });
  await act(async () => fireEvent.click(screen.getByTestId('login')));
  expect(route()?.name).toBe('VerifyOtp');
  expect(screen.queryByRole('alert')).toBeNull();
});

test('in India, a phone number from the UAE is rejected, not shortened to a local number', async () => {
  store.set(appDataWriteAtom, { data: { country: 'IN', city: 'Bengaluru' }, merge: false });
  const { route } = await open();
  fireEvent.change(screen.getByTestId('phoneNumber'), { target: { value: '971501234567' } });
  await act(async () => fireEvent.click(screen.getByTestId('login')));
  screen.getByRole('alert');
  expect(route()?.name).toBe('SignIn');
});

test('does not open the OTP screen if the customer leaves before the OTP is sent', async () => {
  const { respondWith, route, navigation } = await open();
  let send = (_response: object): void => undefined;
  const sent = new Promise((resolve) => (send = resolve));
  respondWith({ app: sent });
  fireEvent.change(screen.getByTestId('phoneNumber'), { target: { value: '91234567' } });
  await act(async () => fireEvent.click(screen.getByTestId('login')));
  await act(async () => navigation.goBack());
  await act(async () => send({ data: {} }));
  expect(route()?.name).toBe('HomeTab');
});
