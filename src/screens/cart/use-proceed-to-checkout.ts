import { useNavigation } from '@react-navigation/native';

import { FirebaseAnalytics } from '@/analytics/firebase';
import { useCheckoutSteps } from '@/components/checkout/use-checkout-steps';
import type { CartModel } from '@/core/records/cart';
import { useIsLoggedIn } from '@/state/customer';

/** Guests sign in first, and come into the checkout from there. */
export function useProceedToCheckout({ isVirtualProductOnlyPurchase: hasNoGoods }: CartModel): () => void {
  const navigation = useNavigation();
  const { checkOut } = useCheckoutSteps();
  const isLoggedIn = useIsLoggedIn();
  return () => {
    if (isLoggedIn) return void checkOut();
    FirebaseAnalytics.trackEvent('login_checkout_before', { screen: 'Cart' });
    return navigation.navigate('SignIn', { from: hasNoGoods ? 'Home' : 'Cart', shouldCheckout: !hasNoGoods });
  };
}
