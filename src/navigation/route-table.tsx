import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { Platform, View } from 'react-native';

import { SearchIcon } from '@/components/search/search-icon';
import { AppStrings } from '@/core/app-strings';
import { EnvConfig } from '@/core/env-config';
import type { RouteParams } from '@/core/routes';
import { BackButton } from '@/design-system';
import { HomeLoadingScreen } from '@/screens/home-loading/home-loading-screen';

import { HomeTab } from './home-tabs';
import { lazyScreen } from './lazy-screen';

/** The state that decides which screens are registered. */
export interface ShellState {
  /** True if the stored app info contains a city. The onboarding is then over. */
  hasCity: boolean;
  isGeolocationOnboarding: boolean;
  isLandingLoginSkipped: boolean;
  isLoggedIn: boolean;
  /** True if the customer has a delivery location and doesn't have to select it again. */
  isHomeReady: boolean;
  isGCC: boolean;
  isNonServiceable: boolean;
}

interface Opened<Name extends keyof RouteParams> {
  params: RouteParams[Name];
  goBack: () => void;
}

interface Row<Name extends keyof RouteParams> {
  name: Name;
  isRegistered: (state: ShellState) => boolean;
  screen: ComponentType;
  options?: NativeStackNavigationOptions | ((opened: Opened<Name>) => NativeStackNavigationOptions);
  initialParams?: Partial<RouteParams[Name]>;
  /** When the key changes, the route's screens are removed from the stack. */
  getKey?: (state: ShellState) => string;
}
type Route = { [Name in keyof RouteParams]: Row<Name> }[keyof RouteParams];

const { screenTitle, account, search, SignIn, register } = AppStrings;

const always = () => true;
const signedIn = (state: ShellState) => state.isLoggedIn;
const nonServiceable = (state: ShellState) => state.isNonServiceable;
const mapOnboarding = (state: ShellState) => !state.hasCity && state.isGeolocationOnboarding;
const classicOnboarding = (state: ShellState) => !state.hasCity && !state.isGeolocationOnboarding;
const shopping = (state: ShellState) => state.hasCity;
const mapShopping = (state: ShellState) => state.hasCity && state.isGeolocationOnboarding;
const checkout = (state: ShellState) => state.hasCity && state.isLoggedIn;

const homeKey = (state: ShellState) => (state.isHomeReady ? 'HOME' : 'ONBOARD');
const cityKey = (state: ShellState) => (state.isGCC ? 'SHOW_CITY_SCREEN' : 'HIDE_CITY_SCREEN');

const noAnimation: NativeStackNavigationOptions = { animation: 'none' };
const noHeader: NativeStackNavigationOptions = { headerShown: false };
const withTitle = (title: string, options: NativeStackNavigationOptions = {}) => ({ title, ...options });
/** For the screens that show the order review, the payment result and a failed payment. A swipe must not close them. */
const noSwipeBack: NativeStackNavigationOptions = { ...noAnimation, gestureEnabled: false };
// Native headers have their own margin.
const headerMargin = Platform.OS === 'web' && { marginRight: 16 };
/**
 * On Android, the screen below stays visible wherever the new screen and its `contentStyle` are transparent. Not used on iOS,
 * where such a screen would also cover the app's sheets, toasts and loader. On the web, `ScreenFrame` hides the screen below
 * despite this option.
 */
const transparentModal: NativeStackNavigationOptions = Platform.OS === 'ios' ? {} : { presentation: 'transparentModal' };
const noBackButton: NativeStackNavigationOptions = { headerLeft: () => null };
const withCloseButton = ({ goBack }: { goBack: () => void }): NativeStackNavigationOptions => ({
  ...noBackButton,
  headerRight: () => (
    <View style={headerMargin}>
      <BackButton icon="close" goBack={goBack} />
    </View>
  ),
});

// The next two screens each have a route for the onboarding and another one for later. The keys of the two routes differ, so that
// React Navigation closes the screens when the onboarding ends.
const onboardingKey = () => 'ONBOARDING';
const selectAddress = lazyScreen(() => import('@/screens/select-address/select-address-screen'), 'SelectAddressScreen');
const deliveryLocationMap = lazyScreen(
  () => import('@/screens/delivery-location-map/delivery-location-map-screen'),
  'DeliveryLocationMapScreen',
);

// The order review and the retry screen also load the code of the screens for the payment and its result. This way, these
// screens open even if the connection was lost during the payment.
const success = () => import('@/screens/success/order-success-screen');
const gatewayPage = () => import('@/screens/payment-page/cc-avenue-screen');
const retry = async () => (await Promise.all([import('@/screens/retry/order-retry-screen'), gatewayPage(), success()]))[0];
const review = async () => (await Promise.all([import('@/screens/review/order-review-screen'), retry()]))[0];

const onboarding: Route[] = [
  {
    name: 'LandingLoginScreen',
    isRegistered: (state) => mapOnboarding(state) && !state.isLandingLoginSkipped && !state.isLoggedIn,
    options: { ...noHeader, ...noAnimation },
    screen: lazyScreen(() => import('@/screens/landing-login/landing-login-screen'), 'LandingLoginScreen'),
  },
  {
    name: 'SelectAddressScreen',
    isRegistered: mapOnboarding,
    options: withTitle(screenTitle.ENTER_YOUR_AREA, noAnimation),
    screen: selectAddress,
    getKey: onboardingKey,
  },
  {
    name: 'DeliveryLocationMapScreen',
    isRegistered: mapOnboarding,
    options: withTitle(screenTitle.SELECT_DELIVERY_LOCATION, { ...noAnimation, headerShadowVisible: true }),
    screen: deliveryLocationMap,
    getKey: onboardingKey,
  },
  {
    name: 'Landing',
    isRegistered: classicOnboarding,
    options: { ...noHeader, ...noAnimation },
    screen: lazyScreen(() => import('@/screens/landing/landing-screen'), 'LandingScreen'),
  },
  {
    name: 'OnboardingChoice',
    isRegistered: classicOnboarding,
    options: withTitle(screenTitle.YOUR_LOCATION, noAnimation),
    screen: lazyScreen(() => import('@/screens/onboarding-choice/onboarding-choice-screen'), 'OnboardingChoiceScreen'),
  },
  {
    name: 'CitySelection',
    isRegistered: classicOnboarding,
    options: withTitle(screenTitle.YOUR_LOCATION, noAnimation),
    screen: lazyScreen(() => import('@/screens/city-selection/city-selection-screen'), 'CitySelectionScreen'),
  },
  {
    name: 'LocalitySelection',
    isRegistered: classicOnboarding,
    options: withTitle(screenTitle.YOUR_LOCATION, noAnimation),
    screen: lazyScreen(() => import('@/screens/locality-selection/locality-selection-screen'), 'LocalitySelectionScreen'),
  },
];

const shop: Route[] = [
  {
    name: 'HomeTab',
    isRegistered: (state) => shopping(state) && state.isHomeReady,
    options: { ...noHeader, ...noAnimation },
    screen: HomeTab,
  },
  {
    name: 'SelectAddressScreen',
    isRegistered: mapShopping,
    options: withTitle(screenTitle.ENTER_YOUR_AREA, noAnimation),
    screen: selectAddress,
  },
  {
    name: 'DeliveryLocationMapScreen',
    isRegistered: mapShopping,
    options: withTitle(screenTitle.SELECT_DELIVERY_LOCATION),
    screen: deliveryLocationMap,
  },
  {
    name: 'HomeCitySelection',
    isRegistered: (state) => shopping(state) && state.isGCC,
    options: withTitle(screenTitle.SELECT_DELIVERY_LOCATION, noAnimation),
    screen: lazyScreen(() => import('@/screens/home-city-selection/home-city-selection-screen'), 'HomeCitySelectionScreen'),
    getKey: () => 'SHOW_CITY_SCREEN',
  },
  {
    name: 'HomeLocalitySelection',
    isRegistered: shopping,
    options: withTitle(screenTitle.SELECT_DELIVERY_LOCATION, noAnimation),
    screen: lazyScreen(() => import('@/screens/home-locality-selection/home-locality-selection-screen'), 'HomeLocalitySelectionScreen'),
    getKey: cityKey,
  },
  {
    name: 'AccountPrivacy',
    isRegistered: shopping,
    options: withTitle(account.ACCOUNT_PRIVACY, noAnimation),
    screen: lazyScreen(() => import('@/screens/account-privacy/account-privacy-screen'), 'AccountPrivacy'),
  },
  {
    name: 'AccountDelete',
    isRegistered: shopping,
    options: withTitle(account.DELETE_ACCOUNT, noAnimation),
    screen: lazyScreen(() => import('@/screens/account-privacy/account-delete-screen'), 'AccountDeleteScreen'),
  },
  {
    name: 'DeleteConfirmationScreen',
    isRegistered: shopping,
    options: withTitle(account.DELETE_ACCOUNT, noAnimation),
    screen: lazyScreen(() => import('@/screens/account-privacy/delete-confirmation-screen'), 'DeleteConfirmationScreen'),
  },
  {
    name: 'Groceries',
    isRegistered: shopping,
    options: withTitle(screenTitle.GROCERIES),
    screen: lazyScreen(() => import('@/screens/groceries/groceries-screen'), 'GroceriesScreen'),
  },
  {
    name: 'Search',
    isRegistered: shopping,
    options: withTitle(search.SEARCH),
    screen: lazyScreen(() => import('@/screens/search/search-screen'), 'SearchScreen'),
  },
  {
    name: 'SearchOld',
    isRegistered: shopping,
    options: withTitle(search.SEARCH),
    screen: lazyScreen(() => import('@/screens/search/search-screen-old'), 'SearchScreenOld'),
  },
  {
    name: 'Product',
    isRegistered: shopping,
    options: noHeader,
    initialParams: { hasUrlKey: 1 },
    screen: lazyScreen(() => import('@/screens/product/product-screen'), 'ProductScreen'),
  },
  {
    name: 'Vip',
    isRegistered: shopping,
    options: noHeader,
    screen: lazyScreen(() => import('@/screens/membership/membership-screen'), 'VIPScreen'),
  },
  {
    name: 'Products',
    isRegistered: shopping,
    // The screen sets its own title. On Android, the header needs no back button, because the system has back navigation.
    options: withTitle('', Platform.OS === 'android' ? noBackButton : {}),
    screen: lazyScreen(() => import('@/screens/products/product-list-screen'), 'ProductListScreen'),
  },
  {
    name: 'RecipeDetails',
    isRegistered: shopping,
    options: { ...noHeader, animation: 'slide_from_bottom', ...transparentModal },
    screen: lazyScreen(() => import('@/screens/recipe-details/recipe-details-screen'), 'RecipeDetailsScreen'),
  },
  {
    name: 'SpecialProducts',
    isRegistered: shopping,
    options: withTitle(''),
    screen: lazyScreen(() => import('@/screens/special-products/special-products-screen'), 'SpecialProductsScreen'),
  },
  {
    name: 'FeaturedProducts',
    isRegistered: shopping,
    options: noHeader,
    screen: lazyScreen(() => import('@/screens/featured-products/featured-products-screen'), 'FeaturedProductsScreen'),
  },
  {
    name: 'Why',
    isRegistered: shopping,
    options: noHeader,
    screen: lazyScreen(() => import('@/screens/why/why-screen'), 'WhyScreen'),
  },
  {
    name: 'Certificates',
    isRegistered: shopping,
    options: noHeader,
    screen: lazyScreen(() => import('@/screens/certificates/certificates-screen'), 'CertificatesScreen'),
  },
  {
    name: 'WebViewScreen',
    isRegistered: shopping,
    options: noHeader,
    screen: lazyScreen(() => import('@/screens/web-view/web-view-screen'), 'WebViewScreen'),
  },
  {
    name: 'CcAvenueScreen',
    isRegistered: shopping,
    options: { ...noHeader, gestureEnabled: false },
    screen: lazyScreen(gatewayPage, 'CcAvenueScreen'),
  },
  {
    name: 'How-To-Cook',
    isRegistered: shopping,
    options: { headerRight: () => <SearchIcon marginRight={headerMargin ? headerMargin.marginRight : 0} /> },
    screen: lazyScreen(() => import('@/screens/how-to-cook/how-to-cook-screen'), 'HowToCookScreen'),
  },
  {
    name: 'Prediction',
    isRegistered: shopping,
    options: withTitle(screenTitle.PREDICT_AND_WIN, noAnimation),
    screen: lazyScreen(() => import('@/screens/predictions/predict-and-win-screen'), 'PredictAndWinScreen'),
  },
  {
    name: 'PredictionResults',
    isRegistered: shopping,
    options: withTitle(screenTitle.YOUR_PREDICTIONS, noAnimation),
    screen: lazyScreen(() => import('@/screens/predictions/prediction-results-screen'), 'PredictionResultsScreen'),
  },
  {
    name: 'PredictionLeaders',
    isRegistered: shopping,
    options: withTitle(screenTitle.PREDICT_AND_WIN, noAnimation),
    screen: lazyScreen(() => import('@/screens/predictions/prediction-leaders-screen'), 'PredictionLeadersScreen'),
  },
  {
    name: 'CheckoutAddressSearch',
    isRegistered: checkout,
    options: withTitle(screenTitle.ENTER_YOUR_AREA, noAnimation),
    screen: lazyScreen(() => import('@/screens/checkout-address-search/checkout-address-search'), 'CheckoutAddressSearch'),
  },
  {
    name: 'AddressList',
    isRegistered: checkout,
    options: withTitle(screenTitle.SELECT_ADDRESS, noAnimation),
    screen: lazyScreen(() => import('@/screens/address-list/address-list-screen'), 'AddressListScreen'),
  },
  {
    name: 'AddressForm',
    isRegistered: checkout,
    options: ({ params }) => withTitle(params?.addressId ? screenTitle.EDIT_ADDRESS : screenTitle.NEW_ADDRESS, noAnimation),
    screen: lazyScreen(() => import('@/screens/address-form/address-form-screen'), 'AddressFormScreen'),
  },
  {
    name: 'AddressFormWithMapScreen',
    isRegistered: checkout,
    options: { ...noHeader, ...noAnimation },
    screen: lazyScreen(() => import('@/screens/address-form-with-map/address-form-with-map-screen'), 'AddressFormWithMapScreen'),
  },
  {
    name: 'AddressFormSubmitScreen',
    isRegistered: checkout,
    options: { ...noHeader, ...noAnimation },
    screen: lazyScreen(() => import('@/screens/address-form-submit/address-form-submit-screen'), 'AddressFormSubmitScreen'),
  },
  {
    name: 'DeliveryOptions',
    isRegistered: checkout,
    options: withTitle(screenTitle.DELIVERY_OPTIONS, noAnimation),
    screen: lazyScreen(() => import('@/screens/delivery-options/delivery-options-screen'), 'DeliveryOptionsScreen'),
  },
  {
    name: 'Coupon',
    isRegistered: checkout,
    options: withTitle(screenTitle.APPLY_COUPON, { animation: 'slide_from_bottom' }),
    screen: lazyScreen(() => import('@/screens/coupon/apply-coupon-screen'), 'ApplyCouponScreen'),
  },
  {
    name: 'Review',
    isRegistered: checkout,
    options: withTitle(screenTitle.REVIEW, noSwipeBack),
    screen: lazyScreen(review, 'OrderReviewScreen'),
  },
  {
    name: 'Success',
    isRegistered: checkout,
    options: withTitle(screenTitle.SUCCESS, { ...noSwipeBack, ...noBackButton }),
    screen: lazyScreen(success, 'OrderSuccessScreen'),
  },
  {
    name: 'Retry',
    isRegistered: checkout,
    options: { ...noHeader, ...noSwipeBack },
    screen: lazyScreen(retry, 'OrderRetryScreen'),
  },
  {
    name: 'KLVDaily',
    isRegistered: checkout,
    options: { ...noHeader, ...noAnimation },
    screen: lazyScreen(() => import('@/screens/daily-promotion/daily-promotion-screen'), 'KLVDailyScreen'),
  },
];

const general: Route[] = [
  {
    name: 'Kelcoin',
    isRegistered: signedIn,
    options: withTitle(account.KELCOIN),
    screen: lazyScreen(() => import('@/screens/credit/kelcoin-screen'), 'KelcoinScreen'),
  },
  {
    name: 'StoreCredit',
    isRegistered: signedIn,
    options: ({ params }) => withTitle(params?.screenHeader || account.STORE_CREDIT),
    screen: lazyScreen(() => import('@/screens/credit/store-credit-screen'), 'StoreCreditScreen'),
  },
  {
    name: 'Track',
    isRegistered: signedIn,
    options: noHeader,
    screen: lazyScreen(() => import('@/screens/track/order-track-screen'), 'OrderTrackScreen'),
  },
  {
    name: 'Issues',
    isRegistered: signedIn,
    options: withTitle(screenTitle.REPORT_ISSUE),
    screen: lazyScreen(() => import('@/screens/issues/report-issue-screen'), 'ReportIssueScreen'),
  },
  {
    name: 'Contact',
    isRegistered: signedIn,
    options: withTitle(account.CONTACT_US),
    screen: lazyScreen(() => import('@/screens/contact/contact-screen'), 'ContactScreen'),
  },
  {
    name: 'NonServiceableLocationScreen',
    isRegistered: nonServiceable,
    options: noHeader,
    screen: lazyScreen(() => import('@/screens/non-serviceable-location/non-serviceable-location-screen'), 'NonServiceableLocationScreen'),
  },
  {
    name: 'NonServiceableAccountScreen',
    isRegistered: nonServiceable,
    options: noHeader,
    screen: lazyScreen(() => import('@/screens/non-serviceable-account/non-serviceable-account-screen'), 'NonServiceableAccountScreen'),
  },
  {
    name: 'Faq',
    isRegistered: always,
    options: withTitle(account.FAQS),
    screen: lazyScreen(() => import('@/screens/information/faq-screen'), 'FAQScreen'),
  },
  {
    name: 'Terms',
    isRegistered: always,
    options: withTitle(account.T_AND_C),
    screen: lazyScreen(() => import('@/screens/information/html-pages'), 'TermsScreen'),
  },
  {
    name: 'Privacy',
    isRegistered: always,
    options: withTitle(account.PRIVACY_POLICY),
    screen: lazyScreen(() => import('@/screens/information/html-pages'), 'PrivacyPolicyScreen'),
  },
  {
    name: 'SellerInfo',
    isRegistered: always,
    options: withTitle(account.SELLER_INFORMATION),
    screen: lazyScreen(() => import('@/screens/information/html-pages'), 'SellerInfoScreen'),
  },
  {
    name: 'Referral',
    isRegistered: always,
    options: noHeader,
    screen: lazyScreen(() => import('@/screens/referral/referral-screen'), 'ReferralScreen'),
  },
  {
    name: 'SignIn',
    isRegistered: always,
    options: (opened) => withTitle(SignIn.LOGIN, withCloseButton(opened)),
    screen: lazyScreen(() => import('@/screens/sign-in/sign-in-screen'), 'SignInScreen'),
  },
  {
    name: 'SignUp',
    isRegistered: always,
    options: (opened) => withTitle(register.REGISTER, { ...noAnimation, ...withCloseButton(opened) }),
    screen: lazyScreen(() => import('@/screens/sign-up/register-screen'), 'RegisterScreen'),
  },
  {
    name: 'VerifyOtp',
    isRegistered: always,
    options: withTitle(register.LOGIN, noAnimation),
    screen: lazyScreen(() => import('@/screens/verify-otp/verify-otp-screen'), 'VerifyOTPScreen'),
  },
  {
    name: 'SavedCards',
    isRegistered: always,
    options: withTitle(account.SAVED_CARDS),
    screen: lazyScreen(() => import('@/screens/saved-cards/saved-cards-screen'), 'SavedCardsScreen'),
  },
  {
    name: 'Orders',
    isRegistered: always,
    options: withTitle(account.ORDERS),
    screen: lazyScreen(() => import('@/screens/orders/order-list-screen'), 'OrderListScreen'),
  },
  {
    name: 'Order',
    isRegistered: always,
    options: withTitle(screenTitle.ORDER_DETAILS),
    screen: lazyScreen(() => import('@/screens/order/order-details-screen'), 'OrderDetailsScreen'),
  },
  {
    name: 'NotificationPreferences',
    isRegistered: always,
    options: withTitle(account.NOTIFICATION_PREFERENCES, noAnimation),
    screen: lazyScreen(() => import('@/screens/notification-preferences/notification-preferences-screen'), 'NotificationPreferences'),
  },
  {
    name: 'HomeLoadingScreenWithoutHomeTabs',
    isRegistered: always,
    options: { ...noHeader, ...noAnimation },
    screen: HomeLoadingScreen,
  },
  {
    name: 'Gallery',
    isRegistered: () => EnvConfig.IS_DEV_ENV,
    screen: lazyScreen(() => import('@/screens/gallery/gallery-screen'), 'GalleryScreen'),
  },
];

/**
 * Closes the route's screens when the home tabs are added or removed. Without home tabs, customers would get stuck on these
 * screens. From new home tabs, back navigation would lead to these screens.
 */
const closeWithHomeTabs = (route: Route): Route => ({
  ...route,
  getKey: (state) => `${homeKey(state)} ${route.getKey?.(state) ?? ''}`,
});

/** All routes of the root stack. The stack starts with the first route that is registered. */
export const ROUTE_TABLE: Route[] = [
  ...onboarding,
  ...[...shop, ...general].map((route) => (route.name === 'HomeTab' ? route : closeWithHomeTabs(route))),
];
