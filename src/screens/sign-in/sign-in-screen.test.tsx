import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { appDataWriteAtom } from '@/state/app-init';
import { authReturnRouteReadAtom, authReturnRouteWriteAtom } from '@/state/auth-return-route';

import { SignInScreen } from './sign-in-screen';

const open = () =>
  openScreen(SignInScreen, 'SignIn', {
    params: { from: 'Cart', shouldCheckout: true },
    answers: { app: { data: { whatsapp: 1 } } },
    others: ['VerifyOtp'],
  });

beforeEach(() => {
  store.set(appDataWriteAtom, { data: { country: 'OM', city: 'Muscat' }, merge: false });
  store.set(authReturnRouteWriteAtom, { screenName: 'Vip' });
});

test('the way back is kept while the sign-in goes on, and forgotten when it is left', async () => {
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

test('what was wrong with the number is not told on the next page', async () => {
  const { route } = await open();
  await act(async () => fireEvent.click(screen.getByTestId('login')));
  screen.getByRole('alert');
  fireEvent.change(screen.getByTestId('phoneNumber'), { target: { value: '91234567' } });
  await act(async () => fireEvent.click(screen.getByTestId('login')));
  expect(route()?.name).toBe('VerifyOtp');
  expect(screen.queryByRole('alert')).toBeNull();
});

test("a number of another country is refused: cut to fit it would be somebody else's", async () => {
  store.set(appDataWriteAtom, { data: { country: 'IN', city: 'Bengaluru' }, merge: false });
  const { route } = await open();
  fireEvent.change(screen.getByTestId('phoneNumber'), { target: { value: '971501234567' } });
  await act(async () => fireEvent.click(screen.getByTestId('login')));
  screen.getByRole('alert');
  expect(route()?.name).toBe('SignIn');
});

test('whoever leaves while the code is on its way is not asked for it', async () => {
  const { answer, route, navigation } = await open();
  let send = (_answer: object): void => undefined;
  const sent = new Promise((resolve) => (send = resolve));
  answer({ app: sent });
  fireEvent.change(screen.getByTestId('phoneNumber'), { target: { value: '91234567' } });
  await act(async () => fireEvent.click(screen.getByTestId('login')));
  await act(async () => navigation.goBack());
  await act(async () => send({ data: {} }));
  expect(route()?.name).toBe('HomeTab');
});
