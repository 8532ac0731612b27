import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { Analytics } from '@/analytics/analytics';
import { FirebaseAnalytics } from '@/analytics/firebase';
import { store } from '@/core/atoms';
import type { SignInFlow } from '@/core/routes';
import { clearCustomer } from '@/features/account/logout';
import { CartModel } from '@/features/cart/cart-model';
import { favoritesReadAtom, favoritesWriteAtom } from '@/features/catalogue/favourites';
import { appDataWriteAtom } from '@/state/app-init';
import { cartWriteAtom } from '@/state/cart';
import { customerInfoReadAtom, customerInfoWriteAtom } from '@/state/customer';

import { RegisterScreen } from './register-screen';

const RAVI = { logged_in: 1, id: '88124', name: 'Ravi' };
const REGISTRATION = 'initRegistration';

async function open(response: unknown = RAVI, flow: SignInFlow = {}, configuration = {}) {
  store.set(customerInfoWriteAtom, null);
  store.set(appDataWriteAtom, { data: { city: 'Dubai', country: 'AE', ...configuration }, merge: false });
  return openScreen(RegisterScreen, 'SignUp', {
    params: { phoneNumber: '501234599', otp: '0471', ...flow },
    responses: { [REGISTRATION]: response, getTerms: { terms: '<p>Be kind.</p>' } },
    otherRoutes: ['AddressList', 'SelectAddressScreen', 'SignIn'],
  });
}
async function fill(values: Record<string, string>) {
  for (const [field, value] of Object.entries(values)) fireEvent.change(screen.getByTestId(field), { target: { value } });
  await act(async () => fireEvent.click(screen.getByTestId('registerButton')));
}

test('sends the OTP with its leading zero, and signs in the new customer', async () => {
  const { requestsTo, route } = await open(RAVI, {}, { buddy_referral: 1 });
  await fill({ name: ' Ravi  Kumar Das ', buddyCode: ' FRIEND ' });
  const { password, confirmation, ...form } = requestsTo(REGISTRATION)[0]?.form ?? {};
  expect(form).toEqual({
    name: ' Ravi  Kumar Das ',
    firstname: 'Ravi',
    lastname: 'Das',
    mobile: '501234599',
    otp: '0471',
    email: '',
    source: 'app',
    buddycode: 'FRIEND',
  });
  expect(password).toMatch(/^[0-9a-z]{8}$/);
  expect(confirmation).toBe(password);
  expect(store.get(customerInfoReadAtom)).toEqual(RAVI);
  expect(route()).toMatchObject({ name: 'HomeTab', params: { screen: 'Account' } });
});

test('does not copy the favourites of the previous customer on this device to the new account', async () => {
  await open();
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  store.set(favoritesWriteAtom, ['1201']);
  clearCustomer();
  await fill({ name: 'Ravi' });
  expect(store.get(favoritesReadAtom)).toEqual([]);
});

test('during the onboarding, the registration request contains `no_app_code`, and the address selection opens next', async () => {
  const { requestsTo, route } = await open(RAVI, { isOnboardingFlow: true });
  await fill({ name: 'Ravi' });
  expect(requestsTo(REGISTRATION)[0]?.form).toMatchObject({ lastname: '', no_app_code: 'true' });
  expect(route()?.name).toBe('SelectAddressScreen');
});

test('a registration that started in the cart continues to the checkout, and logs neither a sign-in nor the start of the checkout', async () => {
  const track = jest.spyOn(FirebaseAnalytics, 'trackEvent');
  const trackInitiateCheckout = jest.spyOn(Analytics, 'trackInitiateCheckout');
  store.set(cartWriteAtom, CartModel({ products: { item: [{ item_id: '70', entity_id: '7', name: 'Fish', qty: '1' }] } }));
  const { respondWith, requestsTo, route } = await open(RAVI, { shouldCheckout: true });
  respondWith({ '/xmlconnect/checkout': {} });
  await fill({ name: 'Ravi' });
  expect(route()).toMatchObject({ name: 'AddressList' });
  expect(requestsTo('/xmlconnect/cart')).toEqual([]);
  expect(trackInitiateCheckout).not.toHaveBeenCalled();
  expect(track.mock.calls.filter(([name]) => name === 'login_checkout_after')).toEqual([]);
});

test.each([
  [{ isOnboardingFlow: true }, { name: 'SignIn', params: { isOnboardingFlow: true } }],
  [
    { from: 'Cart', shouldCheckout: true },
    { name: 'SignIn', params: { from: 'Cart' } },
  ],
])('a customer who already has an account can go from the registration to the sign-in (route params: %j)', async (flow, expected) => {
  const { route } = await open(RAVI, flow);
  await act(async () => fireEvent.click(screen.getByTestId('goToSignIn')));
  expect(route()).toEqual(expect.objectContaining(expected));
});

test.each([
  [{ name: '  ' }, 'Name is required'],
  [{ name: 'x'.repeat(61) }, 'Name should not be more than 60 characters'],
  [{ name: ` ${'x'.repeat(60)} ` }, 'Email is required'],
  [{ name: 'Ravi', emailAddress: 'ravi@mail' }, 'Email is incorrect'],
])('does not send the invalid form %j, but shows the error "%s"', async (values, message) => {
  const { requestsTo } = await open(RAVI, {}, { email_mandatory: 1 });
  await fill(values);
  expect(screen.getByRole('alert').textContent).toBe(message);
  expect(requestsTo(REGISTRATION)).toEqual([]);
});

test.each([
  [{ status: 'error', message: 'Email already registered' }, 'Email already registered'],
  [{ status: 'success' }, 'Something went wrong'],
])('the response %j to the registration does not sign in the customer', async (response, message) => {
  const { route } = await open(response);
  await fill({ name: 'Ravi' });
  expect(screen.getByRole('alert').textContent).toBe(message);
  expect(route()?.name).toBe('SignUp');
  expect(store.get(customerInfoReadAtom)).toBeNull();
});
