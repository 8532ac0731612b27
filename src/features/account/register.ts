import { mutationOptions, useMutation } from '@tanstack/react-query';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { Analytics } from '@/analytics/analytics';
import { FirebaseAnalytics } from '@/analytics/firebase';
import { MoEngageAnalytics } from '@/analytics/moengage';
import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { AppStrings } from '@/core/app-strings';
import { API_SOURCE } from '@/core/constants';
import { markNoResponse } from '@/core/errors';
import { asCustomer, type CustomerInfo } from '@/core/records/customer';
import { generateRandomString } from '@/core/texts';
import { removePreviousCustomerFavorites } from '@/features/catalogue/favourites';

import { isValidEmail } from './contact-rules';
import { updateCustomer } from './logout';
import { recoverSignIn } from './recover-sign-in';

interface RegistrationForm {
  name: string;
  mobile: string;
  /** The verified code from the SMS or the WhatsApp message. */
  otp: string;
  email: string;
  buddyCode: string;
}

const MAX_NAME_LENGTH = 60;
const PASSWORD_LENGTH = 8;

const { NAME_IS_REQUIRED, NAME_CHARACTER_LIMIT, EMAIL_IS_REQUIRED, EMAIL_IS_INCORRECT } = AppStrings.register;

/** Returns the first validation error, or undefined if the form is valid. */
export function getRegistrationError(
  { name, email }: Pick<RegistrationForm, 'name' | 'email'>,
  isEmailMandatory: boolean,
): string | undefined {
  if (!name.trim()) return NAME_IS_REQUIRED;
  if (name.trim().length > MAX_NAME_LENGTH) return NAME_CHARACTER_LIMIT;
  if (email) return isValidEmail(email) ? undefined : EMAIL_IS_INCORRECT;
  return isEmailMandatory ? EMAIL_IS_REQUIRED : undefined;
}

async function sendForm(
  { name, mobile, otp, email, buddyCode }: RegistrationForm,
  { isOnboardingFlow }: { isOnboardingFlow: boolean },
): Promise<CustomerInfo> {
  const [firstname, ...others] = name.trim().split(' ');
  // The request needs a password, but customers never use the password, because they sign in with an OTP.
  const password = generateRandomString(PASSWORD_LENGTH);
  const response = await Api.post({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: '/initRegistration',
    read: asCustomer,
    params: { v: '' },
    postData: {
      name,
      firstname,
      lastname: others.at(-1) ?? '',
      mobile,
      otp,
      email,
      password,
      confirmation: password,
      source: API_SOURCE,
      ...(buddyCode && { buddycode: buddyCode }),
      ...(isOnboardingFlow && { no_app_code: true }),
    },
  });
  if (!response.logged_in || response.continue_to_register) throw markNoResponse(new Error(AppStrings.errors.SOMETHING_WENT_WRONG));
  return response;
}

interface Registration extends RegistrationForm {
  onErrorResponse: (error: Error) => void;
}

export const register = ({ onErrorResponse, ...form }: Registration, flow: { isOnboardingFlow: boolean }): Promise<CustomerInfo> =>
  recoverSignIn(form.mobile, sendForm(form, flow), onErrorResponse);

function onRegistration(customer: CustomerInfo): void {
  updateCustomer(customer);
  appData.setUserInfo(customer);
  Analytics.setUser({ user: customer });
  FirebaseAnalytics.trackOTPSignUp();
  AdjustAnalytics.trackRegistration({ userInfo: customer });
  MoEngageAnalytics.trackRegistration();
  removePreviousCustomerFavorites();
}

const registerMutation = ({ isOnboardingFlow }: { isOnboardingFlow: boolean }) =>
  mutationOptions({ mutationFn: (form: Registration) => register(form, { isOnboardingFlow }), onSuccess: onRegistration });
export const useRegisterMutation = (flow: { isOnboardingFlow: boolean }) => useMutation(registerMutation(flow));
