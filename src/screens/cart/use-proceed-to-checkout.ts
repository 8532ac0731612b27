import { useNavigation } from '@react-navigation/native';

import { FirebaseAnalytics } from '@/analytics/firebase';
import type { CartModel } from '@/core/records/cart';
import { startCheckout } from '@/features/cart/start-checkout';
import { useIsLoggedIn } from '@/state/customer';

/** Guests sign in first, and come into the checkout from there. */
export function useProceedToCheckout({ isVirtualProductOnlyPurchase: hasNoGoods }: CartModel): () => void {
  const navigation = useNavigation();
  const isLoggedIn = useIsLoggedIn();
  return () => {
    if (isLoggedIn) return void startCheckout();
    FirebaseAnalytics.trackEvent('login_checkout_before', { screen: 'Cart' });
    return navigation.navigate('SignIn', { from: hasNoGoods ? 'Home' : 'Cart', shouldCheckout: !hasNoGoods });
  };
}
