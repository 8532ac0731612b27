import { Analytics } from '@/analytics/analytics';
import { FirebaseAnalytics } from '@/analytics/firebase';
import { ClarityTracking } from '@/core/session-recording';

/** Steps of the onboarding and checkout funnels, by the route that shows them. */
const FUNNEL_VIEWS: Record<string, () => void> = {
  Home: () => Analytics.onboarding.checkpoint.trackViewHomePage(),
  SelectAddressScreen: () => Analytics.onboarding.addressAutoComplete.trackViewPage(),
  DeliveryLocationMapScreen: () => Analytics.onboarding.map.trackViewPage(),
  NonServiceableLocationScreen: () => Analytics.onboarding.notServiceable.trackViewPage(),
  AddressList: () => Analytics.onboarding.checkout.trackViewCheckoutAddressList(),
  DeliveryOptions: () => Analytics.onboarding.checkout.trackViewDeliveryOptionScreen(),
};

/** The first screen is no change of route, yet the first step of the funnel. In an open shop it counts as one, however early the shop answered. */
export function reportFirstScreen(name: string, isShopOpen: boolean): void {
  if (isShopOpen) FirebaseAnalytics.trackScreenView(name);
  FUNNEL_VIEWS[name]?.();
}

export function reportScreen(name: string, isAnother: boolean): void {
  FirebaseAnalytics.trackScreenView(name);
  FUNNEL_VIEWS[name]?.();
  if (isAnother) ClarityTracking.setCurrentScreenName(name);
}
