import { useNavigation } from '@react-navigation/native';

import { Analytics } from '@/analytics/analytics';
import { FirebaseAnalytics } from '@/analytics/firebase';
import { useCheckoutSteps } from '@/components/checkout/use-checkout-steps';
import type { CartModel } from '@/core/records/cart';
import { useIsLoggedIn } from '@/state/customer';

/** Guests sign in first, and come into the checkout from there. */
export function useProceedToCheckout(cart: CartModel): () => Promise<void> {
  const navigation = useNavigation();
  const { checkOut } = useCheckoutSteps();
  const isLoggedIn = useIsLoggedIn();
  return async () => {
    if (isLoggedIn) {
      if (await checkOut()) Analytics.trackInitiateCheckout({ cart });
      return;
    }
    const { isVirtualProductOnlyPurchase: hasNoGoods } = cart;
    FirebaseAnalytics.trackEvent('login_checkout_before', { screen: 'Cart' });
    navigation.navigate('SignIn', { from: hasNoGoods ? 'Home' : 'Cart', shouldCheckout: !hasNoGoods });
  };
}
