import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { Analytics } from '@/analytics/analytics';
import { appData } from '@/core/app-data';
import { getAppid } from '@/core/app-info';
import { store } from '@/core/atoms';
import type { RouteParams } from '@/core/routes';
import { CartModel } from '@/features/cart/cart-model';
import { appDataWriteAtom } from '@/state/app-init';
import { cartWriteAtom } from '@/state/cart';
import { customerInfoReadAtom, customerInfoWriteAtom } from '@/state/customer';
import { globalErrorReadAtom } from '@/state/global-error';

import { VerifyOTPScreen } from './verify-otp-screen';

const ASHA = { logged_in: 1, id: '88123', name: 'Asha', token: 'tok' };

const open = (responses: Record<string, unknown>, params: Partial<RouteParams['VerifyOtp']> = {}) =>
  openScreen(VerifyOTPScreen, 'VerifyOtp', {
    params: { phoneNumber: '9876543210', otpLength: 4, ...params },
    responses,
    otherRoutes: ['SignUp', 'SelectAddressScreen', 'Vip'],
  });

async function enter(code: string) {
  fireEvent.change(screen.getByTestId('otpInput0'), { target: { value: code } });
  await act(async () => fireEvent.click(screen.getByTestId('login')));
}

beforeEach(() => {
  jest.useRealTimers();
  store.set(customerInfoWriteAtom, null);
  store.set(appDataWriteAtom, { data: { city: 'Bengaluru', country: 'IN' }, merge: false });
});

test('a successful sign-in returns to the screen where it started, even if background requests fail', async () => {
  const { requestsTo, route } = await open({ verifyOtp: ASHA, cart: new Error('lost'), freeshipping: new Error('lost') }, { from: 'Vip' });
  await enter('0471');
  expect(requestsTo('verifyOtp')[0]?.form).toEqual({ otp: '0471', mobile: '9876543210', appid: getAppid(), persistent_remember_me: 'on' });
  expect(store.get(customerInfoReadAtom)).toMatchObject(ASHA);
  expect(appData.getUserInfo()).toMatchObject(ASHA);
  expect(['activeorders', 'fetchFavoriteProducts', 'info', 'address'].filter((call) => !requestsTo(call).length)).toEqual([]);
  expect(route()?.name).toBe('Vip');
  expect(store.get(globalErrorReadAtom)).toBeNull();
});

test.each([
  [
    'during the checkout returns to the cart if the cart is empty',
    { shouldCheckout: true },
    { name: 'HomeTab', params: { screen: 'Cart' } },
  ],
  ['during the onboarding opens the address selection', { isOnboardingFlow: true }, { name: 'SelectAddressScreen' }],
  [
    'from the screen for non-serviceable locations opens the address selection',
    { isNonServiceableFlow: true },
    { name: 'SelectAddressScreen' },
  ],
])('a sign-in %s', async (_, flow, expected) => {
  const { route } = await open({ verifyOtp: ASHA }, flow);
  await enter('1234');
  expect(route()).toMatchObject(expected);
});

test('checks the cart before the checkout if the cart request failed during the sign-in', async () => {
  store.set(cartWriteAtom, CartModel({ products: { item: [{ entity_id: '7', item_id: '70', qty: '1' }] } }));
  const carts = [new Error('lost'), { messages: { message: { status: 'error', text: 'Fish is sold out' } } }];
  const { requestsTo, route } = await open({ verifyOtp: ASHA, '/xmlconnect/cart': () => carts.shift() ?? {} }, { shouldCheckout: true });
  await enter('1234');
  await waitFor(() => expect(store.get(globalErrorReadAtom)?.message).toBe('Fish is sold out'));
  expect([requestsTo('/xmlconnect/checkout').length, route()?.name]).toEqual([0, 'HomeTab']);
});

const ERROR_RESPONSE = { status: 'error', message: 'Invalid OTP' };
test.each([
  ['without a response signs in the customer if the server has accepted the code', new Error('lost'), '9876543210', 'Asha'],
  ['that the browser has sent twice signs in the customer despite the error response', ERROR_RESPONSE, '9876543210', 'Asha'],
  ['without a response does not sign in the previous customer', new Error('lost'), '9000000002', undefined],
])('a sign-in request %s', async (_, response, mobile, name) => {
  await open({ verifyOtp: response, '/info': { ...ASHA, mobile } });
  await enter('1234');
  expect(store.get(customerInfoReadAtom)?.name).toBe(name);
});

test('ignores a customer name that is not a string', async () => {
  await open({ verifyOtp: { ...ASHA, name: { first: 'Asha' } } });
  await enter('1234');
  expect(store.get(customerInfoReadAtom)).toEqual({ logged_in: 1, id: '88123', token: 'tok' });
});

test.each([{ isOnboardingFlow: true }, { isNonServiceableFlow: true }])(
  'a sign-in with the route params %j sends no other requests, because the customer selects a delivery location next',
  async (flow) => {
    const { requestsTo } = await open({ verifyOtp: ASHA }, flow);
    await enter('1234');
    expect(requestsTo('')).toHaveLength(1);
  },
);

test('signing in as another customer reports the logout of the previous customer to analytics before it sets the new user', async () => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  const calls: string[] = [];
  jest.spyOn(Analytics, 'trackLogout').mockImplementation(() => void calls.push('logout'));
  jest.spyOn(Analytics, 'setUser').mockImplementation(() => void calls.push('user'));
  await open({ verifyOtp: ASHA });
  await enter('1234');
  expect(calls).toEqual(['logout', 'user']);
});

test('a phone number without an account opens the registration, with the OTP in its route params', async () => {
  const { route } = await open({ verifyOtp: { continue_to_register: 1 } }, { shouldCheckout: true });
  await enter('0471');
  expect(route()).toEqual(
    expect.objectContaining({ name: 'SignUp', params: { shouldCheckout: true, phoneNumber: '9876543210', otp: '0471' } }),
  );
  expect(store.get(customerInfoReadAtom)).toBeNull();
});

test.each([
  ['a wrong code', ERROR_RESPONSE, '1234', 'Invalid OTP'],
  ['a response without a signed-in customer', { status: 'success' }, '1234', 'Something went wrong'],
  ['the invalid code 0000', ASHA, '0000', 'Please type a valid OTP'],
])('%s shows an error and keeps the customer on the screen', async (_, response, code, message) => {
  const { route } = await open({ verifyOtp: response });
  await enter(code);
  expect(screen.getByRole('alert').textContent).toBe(message);
  expect(route()?.name).toBe('VerifyOtp');
  expect(store.get(customerInfoReadAtom)).toBeNull();
});

test('after each request for a new code, even a failed one, the buttons to request another code are disabled for 60 seconds', async () => {
  jest.useFakeTimers();
  const { requestsTo } = await open({ whatsapp: new Error('lost') }, { whatsAppOtp: true, otpLength: 6 });
  expect(screen.getAllByTestId(/^otpInput\d$/)).toHaveLength(6);
  await act(async () => jest.advanceTimersByTimeAsync(18_000));
  expect(screen.getAllByText('Regenerate OTP in 42 seconds')).toHaveLength(2);
  // A clock that is set back must not make the customer wait longer.
  jest.setSystemTime(Date.now() - 3 * 3_600_000);
  await act(async () => jest.advanceTimersByTimeAsync(43_000));
  await act(async () => fireEvent.click(screen.getByTestId('resendOTPWhatsapp')));
  expect(requestsTo('whatsapp')).toHaveLength(1);
  const buttons = screen.getAllByRole('button', { name: 'Regenerate OTP in 60 seconds' });
  expect(buttons.map((button) => button.getAttribute('aria-disabled'))).toEqual(['true', 'true']);
});

test.each([
  ['continues to the registration', () => undefined, 'SignUp'],
  [
    'who goes back before the response arrives stays on the home screen',
    (navigation: { goBack(): void }) => navigation.goBack(),
    'HomeTab',
  ],
])('a new customer %s', async (_, beforeResponse, page) => {
  let respond = (_response: object): void => undefined;
  const { route, navigation } = await open({ verifyOtp: new Promise((resolve) => (respond = resolve)) });
  await enter('1234');
  await act(async () => beforeResponse(navigation));
  await act(async () => respond({ continue_to_register: 1 }));
  expect(route()?.name).toBe(page);
});
