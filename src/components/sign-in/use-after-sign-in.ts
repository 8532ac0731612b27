import { useNavigation } from '@react-navigation/native';

import { FirebaseAnalytics } from '@/analytics/firebase';
import { AppStrings } from '@/core/app-strings';
import type { SignInFlow } from '@/core/routes';
import { showInfoToast } from '@/design-system/toasts';

import { useCheckoutSteps } from '../checkout/use-checkout-steps';
import { openRoute, restartFrom } from '../open-route';
import { useAuthNavigation } from './use-auth-navigation';

/** Leads a customer on who has signed in or registered. The loader stays until it is done. */
export function useAfterSignIn({ from, shouldCheckout, isOnboardingFlow, isNonServiceableFlow }: SignInFlow) {
  const navigation = useNavigation();
  const { navigateBackAfterAuth } = useAuthNavigation();
  const { checkOut } = useCheckoutSteps();

  /** From the cart, where the shopper had asked for it. */
  async function goOnToCheckout(isNewCustomer: boolean): Promise<void> {
    if (!isNewCustomer) FirebaseAnalytics.trackEvent('login_checkout_after', { screen: 'VerifyOtp' });
    openRoute(navigation, 'Cart');
    await checkOut({ hasSignedIn: true });
  }

  return async function goOn({ isNewCustomer }: { isNewCustomer: boolean }): Promise<void> {
    showInfoToast({ message: AppStrings.SignIn.LOGIN_SUCCESSFUL });
    if (isOnboardingFlow || isNonServiceableFlow) restartFrom(navigation, 'SelectAddressScreen');
    else if (shouldCheckout) await goOnToCheckout(isNewCustomer);
    else if (isNewCustomer) openRoute(navigation, 'Account');
    else navigateBackAfterAuth(from);
  };
}
