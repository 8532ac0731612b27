import { useNavigation } from '@react-navigation/native';

import { FirebaseAnalytics } from '@/analytics/firebase';
import { AppStrings } from '@/core/app-strings';
import type { SignInFlow } from '@/core/routes';
import { showInfoToast } from '@/design-system/toasts';

import { useCheckoutSteps } from '../checkout/use-checkout-steps';
import { openRoute, resetTo } from '../open-route';
import { useAuthNavigation } from './use-auth-navigation';

/** Returns a function that opens the next screen after a sign-in or registration. The function resolves when the loader may close. */
export function useAfterSignIn({ from, shouldCheckout, isOnboardingFlow, isNonServiceableFlow }: SignInFlow) {
  const navigation = useNavigation();
  const { navigateBackAfterAuth } = useAuthNavigation();
  const { checkOut } = useCheckoutSteps();

  /** Continues the checkout that the customer has started in the cart as a guest. */
  async function resumeCheckout(isNewCustomer: boolean): Promise<void> {
    if (!isNewCustomer) FirebaseAnalytics.trackEvent('login_checkout_after', { screen: 'VerifyOtp' });
    openRoute(navigation, 'Cart');
    await checkOut({ hasSignedIn: true });
  }

  return async function openNextScreen({ isNewCustomer }: { isNewCustomer: boolean }): Promise<void> {
    showInfoToast({ message: AppStrings.SignIn.LOGIN_SUCCESSFUL });
    if (isOnboardingFlow || isNonServiceableFlow) resetTo(navigation, 'SelectAddressScreen');
    else if (shouldCheckout) await resumeCheckout(isNewCustomer);
    else if (isNewCustomer) openRoute(navigation, 'Account');
    else navigateBackAfterAuth(from);
  };
}
