import { useNavigation } from '@react-navigation/native';

import { Analytics } from '@/analytics/analytics';
import { FirebaseAnalytics } from '@/analytics/firebase';
import { useCheckoutSteps } from '@/components/checkout/use-checkout-steps';
import type { CartModel } from '@/core/records/cart';
import { useIsLoggedIn } from '@/state/customer';

/**
 * Returns a function that starts the checkout. Guests sign in first. If their cart contains only a membership plan, the checkout
 * doesn't start after the sign-in.
 */
export function useProceedToCheckout(cart: CartModel): () => void {
  const navigation = useNavigation();
  const { checkOut } = useCheckoutSteps();
  const isLoggedIn = useIsLoggedIn();
  const { isVirtualProductOnlyPurchase: hasOnlyPlan } = cart;

  async function begin(): Promise<void> {
    if (await checkOut()) Analytics.trackInitiateCheckout({ cart });
  }

  return () => {
    if (isLoggedIn) return void begin();
    FirebaseAnalytics.trackEvent('login_checkout_before', { screen: 'Cart' });
    return navigation.navigate('SignIn', { from: hasOnlyPlan ? 'Home' : 'Cart', shouldCheckout: !hasOnlyPlan });
  };
}
