import { Analytics } from '@/analytics/analytics';
import { FirebaseAnalytics } from '@/analytics/firebase';
import { ClarityTracking } from '@/core/session-recording';

/** Functions that log screen views of the onboarding and checkout funnels, by route. Some other screens log their views themselves. */
const FUNNEL_VIEWS: Record<string, () => void> = {
  Home: () => Analytics.onboarding.checkpoint.trackViewHomePage(),
  SelectAddressScreen: () => Analytics.onboarding.addressAutoComplete.trackViewPage(),
  DeliveryLocationMapScreen: () => Analytics.onboarding.map.trackViewPage(),
  NonServiceableLocationScreen: () => Analytics.onboarding.notServiceable.trackViewPage(),
  AddressList: () => Analytics.onboarding.checkout.trackViewCheckoutAddressList(),
  DeliveryOptions: () => Analytics.onboarding.checkout.trackViewDeliveryOptionScreen(),
};

/**
 * Reports the first screen, because `onStateChange` isn't called for it. Firebase receives a screen view only if the home tabs
 * are already mounted. Otherwise, reportScreen() sends the first screen view when the navigation state changes.
 */
export function reportFirstScreen(name: string, hasHomeTabs: boolean): void {
  if (hasHomeTabs) FirebaseAnalytics.trackScreenView(name);
  FUNNEL_VIEWS[name]?.();
}

export function reportScreen(name: string, isNewScreen: boolean): void {
  FirebaseAnalytics.trackScreenView(name);
  FUNNEL_VIEWS[name]?.();
  if (isNewScreen) ClarityTracking.setCurrentScreenName(name);
}
