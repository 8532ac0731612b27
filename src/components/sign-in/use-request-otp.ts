import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast, showFormError } from '@/design-system/toasts';
import { isValidPhoneNumber } from '@/features/account/contact-rules';
import { useRequestOtpMutation, type SentOtp } from '@/features/account/request-otp';

/** If the phone number is invalid, shows an error and returns true. */
export function showPhoneNumberError(number: string, country: string): boolean {
  const { ENTER_MOBILE_NUMBER_TO_LOGIN, MOBILE_NUMBER_IS_INCORRECT } = AppStrings.SignIn;
  const formError = number ? MOBILE_NUMBER_IS_INCORRECT : ENTER_MOBILE_NUMBER_TO_LOGIN;
  return showFormError(isValidPhoneNumber(number, country) ? undefined : formError);
}

/** Returns a function that requests an OTP. If the request fails, it shows an error toast and resolves to undefined. */
export function useRequestOtp() {
  const { mutateAsync } = useRequestOtpMutation();

  return async function requestOtp(mobile: string, whatsappOTP: 0 | 1 = 0): Promise<SentOtp | undefined> {
    const [error, sent] = await to(runWithLoader(() => mutateAsync({ mobile, whatsappOTP })));
    if (error) showErrorToast({ error });
    return sent;
  };
}
