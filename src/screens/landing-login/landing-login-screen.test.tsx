import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { getIsLandingLoginSkipped } from '@/core/storage';
import { pickPhoneNumber } from '@/platform/phone-hint';
import { onboardingConfigWriteAtom } from '@/state/onboarding-config';

import { LandingLoginScreen } from './landing-login-screen';

jest.mock('@/platform/phone-hint', () => ({ pickPhoneNumber: jest.fn() }));
const pick = jest.mocked(pickPhoneNumber) as unknown as jest.Mock;

const PREFIXES: Record<string, string> = { AE: '+971', OM: '+968' };
const configurationOf = (country: string) => ({
  country,
  phone_country_code: PREFIXES[country],
  can_switch_country: 1,
  countries: [
    { code: 'AE', name: 'UAE' },
    { code: 'OM', name: 'Oman' },
  ],
});

async function open(country = 'AE') {
  store.set(onboardingConfigWriteAtom, configurationOf(country));
  return openScreen(LandingLoginScreen, 'LandingLoginScreen', {
    responses: {
      app: { data: { otp_length: 6 } },
      onboardingConfigV2: { AE: configurationOf('AE'), OM: configurationOf('OM') },
    },
    otherRoutes: ['VerifyOtp', 'SelectAddressScreen'],
  });
}
const focusField = () => act(async () => fireEvent.focus(screen.getByTestId('phoneNumber')));
const valueOfField = () => (screen.getByTestId('phoneNumber') as HTMLInputElement).value;

test('offers the phone number of the device once, and requests an OTP if the number fits the country', async () => {
  pick.mockResolvedValueOnce('+971501234567');
  const { requestsTo, route } = await open();
  await focusField();
  await focusField();
  expect(pick).toHaveBeenCalledTimes(1);
  expect(requestsTo('/source/app')[0]?.form).toEqual({ mobile: '501234567' });
  expect(route()).toMatchObject({ name: 'VerifyOtp', params: { phoneNumber: '501234567', otpLength: 6, isOnboardingFlow: true } });
});

test.each([
  [
    'the last digits of a phone number from another country are filled in, but no code is requested',
    () => pick.mockResolvedValueOnce('+919876543210'),
    '876543210',
  ],
  ['a dismissed phone number suggestion leaves the field empty', () => pick.mockRejectedValueOnce(new Error('dismissed')), ''],
])('%s', async (_, mockPick, value) => {
  mockPick();
  const { requestsTo } = await open();
  await focusField();
  expect(valueOfField()).toBe(value);
  expect(requestsTo('/source/app')).toEqual([]);
  await act(async () => fireEvent.click(screen.getByTestId('login')));
  expect(screen.getByRole('alert').textContent).toBe(value ? 'Mobile Number is incorrect' : 'Enter mobile number to login');
});

test('in the UAE, the country is sent to the server once when the screen opens, and once for each switch', async () => {
  const { requestsTo } = await open('AE');
  expect(requestsTo('setCountry').map(({ form }) => form.country)).toEqual(['AE']);
  fireEvent.click(screen.getByTestId('switchCountry'));
  fireEvent.click(screen.getByTestId('selectCountry-OM'));
  await screen.findByTestId('phoneNumber');
  await act(async () => new Promise((resolve) => setTimeout(resolve, 20)));
  fireEvent.click(screen.getByTestId('switchCountry'));
  fireEvent.click(screen.getByTestId('selectCountry-AE'));
  await act(async () => new Promise((resolve) => setTimeout(resolve, 20)));
  expect(requestsTo('setCountry').map(({ form }) => form.country)).toEqual(['AE', 'OM', 'AE']);
});

test('skipping the sign-in is remembered', async () => {
  const { route } = await open();
  await act(async () => fireEvent.click(screen.getByTestId('skip')));
  expect(route()?.name).toBe('SelectAddressScreen');
  expect(getIsLandingLoginSkipped()).toBe(true);
});
