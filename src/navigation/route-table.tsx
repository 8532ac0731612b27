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
  /** Onboarding lasts until the stored app info has a city. */
  hasCity: boolean;
  isGeolocationOnboarding: boolean;
  isLandingLoginSkipped: boolean;
  isLoggedIn: boolean;
  /** Whether there is a delivery location that doesn't have to be selected again. */
  isHomeReady: boolean;
  isGulf: boolean;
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
const unserved = (state: ShellState) => state.isNonServiceable;
const mapOnboarding = (state: ShellState) => !state.hasCity && state.isGeolocationOnboarding;
const classicOnboarding = (state: ShellState) => !state.hasCity && !state.isGeolocationOnboarding;
const shopping = (state: ShellState) => state.hasCity;
const mapShopping = (state: ShellState) => state.hasCity && state.isGeolocationOnboarding;
const checkout = (state: ShellState) => state.hasCity && state.isLoggedIn;

const homeKey = (state: ShellState) => (state.isHomeReady ? 'HOME' : 'ONBOARD');
const cityKey = (state: ShellState) => (state.isGulf ? 'SHOW_CITY_SCREEN' : 'HIDE_CITY_SCREEN');

const still: NativeStackNavigationOptions = { animation: 'none' };
const bare: NativeStackNavigationOptions = { headerShown: false };
const titled = (title: string, options: NativeStackNavigationOptions = {}) => ({ title, ...options });
/** For screens on which an order is being paid. A swipe must not close them. */
const held: NativeStackNavigationOptions = { ...still, gestureEnabled: false };
// Native headers have their own margin.
const besideEdge = Platform.OS === 'web' && { marginRight: 16 };
/** Keeps the screen below visible. Not on iOS, where such a screen would also cover the app's sheets, toasts and loader. */
const overPage: NativeStackNavigationOptions = Platform.OS === 'ios' ? {} : { presentation: 'transparentModal' };
const noBackButton: NativeStackNavigationOptions = { headerLeft: () => null };
const withCloseButton = ({ goBack }: { goBack: () => void }): NativeStackNavigationOptions => ({
  ...noBackButton,
  headerRight: () => (
    <View style={besideEdge}>
      <BackButton icon="close" goBack={goBack} />
    </View>
  ),
});

// These screens belong to the onboarding and to the shop. The key closes them when one changes to the other.
const onboardingKey = () => 'ONBOARDING';
const selectAddress = lazyScreen(() => import('@/screens/select-address/select-address-screen'), 'SelectAddressScreen');
const deliveryLocationMap = lazyScreen(
  () => import('@/screens/delivery-location-map/delivery-location-map-screen'),
  'DeliveryLocationMapScreen',
);

// Each screen of a purchase also loads the code of the screens after it. So a customer who has paid sees the result even if
// the connection is lost by then.
const success = () => import('@/screens/success/order-success-screen');
const gatewayPage = () => import('@/screens/payment-page/cc-avenue-screen');
const retry = async () => (await Promise.all([import('@/screens/retry/order-retry-screen'), gatewayPage(), success()]))[0];
const review = async () => (await Promise.all([import('@/screens/review/order-review-screen'), retry()]))[0];

const onboarding: Route[] = [
  {
    name: 'LandingLoginScreen',
    isRegistered: (state) => mapOnboarding(state) && !state.isLandingLoginSkipped && !state.isLoggedIn,
    options: { ...bare, ...still },
    screen: lazyScreen(() => import('@/screens/landing-login/landing-login-screen'), 'LandingLoginScreen'),
  },
  {
    name: 'SelectAddressScreen',
    isRegistered: mapOnboarding,
    options: titled(screenTitle.ENTER_YOUR_AREA, still),
    screen: selectAddress,
    getKey: onboardingKey,
  },
  {
    name: 'DeliveryLocationMapScreen',
    isRegistered: mapOnboarding,
    options: titled(screenTitle.SELECT_DELIVERY_LOCATION, { ...still, headerShadowVisible: true }),
    screen: deliveryLocationMap,
    getKey: onboardingKey,
  },
  {
    name: 'Landing',
    isRegistered: classicOnboarding,
    options: { ...bare, ...still },
    screen: lazyScreen(() => import('@/screens/landing/landing-screen'), 'LandingScreen'),
  },
  {
    name: 'OnboardingChoice',
    isRegistered: classicOnboarding,
    options: titled(screenTitle.YOUR_LOCATION, still),
    screen: lazyScreen(() => import('@/screens/onboarding-choice/onboarding-choice-screen'), 'OnboardingChoiceScreen'),
  },
  {
    name: 'CitySelection',
    isRegistered: classicOnboarding,
    options: titled(screenTitle.YOUR_LOCATION, still),
    screen: lazyScreen(() => import('@/screens/city-selection/city-selection-screen'), 'CitySelectionScreen'),
  },
  {
    name: 'LocalitySelection',
    isRegistered: classicOnboarding,
    options: titled(screenTitle.YOUR_LOCATION, still),
    screen: lazyScreen(() => import('@/screens/locality-selection/locality-selection-screen'), 'LocalitySelectionScreen'),
  },
];

const shop: Route[] = [
  {
    name: 'HomeTab',
    isRegistered: (state) => shopping(state) && state.isHomeReady,
    options: { ...bare, ...still },
    screen: HomeTab,
  },
  {
    name: 'SelectAddressScreen',
    isRegistered: mapShopping,
    options: titled(screenTitle.ENTER_YOUR_AREA, still),
    screen: selectAddress,
  },
  {
    name: 'DeliveryLocationMapScreen',
    isRegistered: mapShopping,
    options: titled(screenTitle.SELECT_DELIVERY_LOCATION),
    screen: deliveryLocationMap,
  },
  {
    name: 'HomeCitySelection',
    isRegistered: (state) => shopping(state) && state.isGulf,
    options: titled(screenTitle.SELECT_DELIVERY_LOCATION, still),
    screen: lazyScreen(() => import('@/screens/home-city-selection/home-city-selection-screen'), 'HomeCitySelectionScreen'),
    getKey: () => 'SHOW_CITY_SCREEN',
  },
  {
    name: 'HomeLocalitySelection',
    isRegistered: shopping,
    options: titled(screenTitle.SELECT_DELIVERY_LOCATION, still),
    screen: lazyScreen(() => import('@/screens/home-locality-selection/home-locality-selection-screen'), 'HomeLocalitySelectionScreen'),
    getKey: cityKey,
  },
  {
    name: 'AccountPrivacy',
    isRegistered: shopping,
    options: titled(account.ACCOUNT_PRIVACY, still),
    screen: lazyScreen(() => import('@/screens/account-privacy/account-privacy-screen'), 'AccountPrivacy'),
  },
  {
    name: 'AccountDelete',
    isRegistered: shopping,
    options: titled(account.DELETE_ACCOUNT, still),
    screen: lazyScreen(() => import('@/screens/account-privacy/account-delete-screen'), 'AccountDeleteScreen'),
  },
  {
    name: 'DeleteConfirmationScreen',
    isRegistered: shopping,
    options: titled(account.DELETE_ACCOUNT, still),
    screen: lazyScreen(() => import('@/screens/account-privacy/delete-confirmation-screen'), 'DeleteConfirmationScreen'),
  },
  {
    name: 'Groceries',
    isRegistered: shopping,
    options: titled(screenTitle.GROCERIES),
    screen: lazyScreen(() => import('@/screens/groceries/groceries-screen'), 'GroceriesScreen'),
  },
  {
    name: 'Search',
    isRegistered: shopping,
    options: titled(search.SEARCH),
    screen: lazyScreen(() => import('@/screens/search/search-screen'), 'SearchScreen'),
  },
  {
    name: 'SearchOld',
    isRegistered: shopping,
    options: titled(search.SEARCH),
    screen: lazyScreen(() => import('@/screens/search/search-screen-old'), 'SearchScreenOld'),
  },
  {
    name: 'Product',
    isRegistered: shopping,
    options: bare,
    initialParams: { hasUrlKey: 1 },
    screen: lazyScreen(() => import('@/screens/product/product-screen'), 'ProductScreen'),
  },
  {
    name: 'Vip',
    isRegistered: shopping,
    options: bare,
    screen: lazyScreen(() => import('@/screens/membership/membership-screen'), 'VIPScreen'),
  },
  {
    name: 'Products',
    isRegistered: shopping,
    // The title opens the other categories, and Android devices have their own back button.
    options: titled('', Platform.OS === 'android' ? noBackButton : {}),
    screen: lazyScreen(() => import('@/screens/products/product-list-screen'), 'ProductListScreen'),
  },
  {
    name: 'RecipeDetails',
    isRegistered: shopping,
    options: { ...bare, animation: 'slide_from_bottom', ...overPage },
    screen: lazyScreen(() => import('@/screens/recipe-details/recipe-details-screen'), 'RecipeDetailsScreen'),
  },
  {
    name: 'SpecialProducts',
    isRegistered: shopping,
    options: titled(''),
    screen: lazyScreen(() => import('@/screens/special-products/special-products-screen'), 'SpecialProductsScreen'),
  },
  {
    name: 'FeaturedProducts',
    isRegistered: shopping,
    options: bare,
    screen: lazyScreen(() => import('@/screens/featured-products/featured-products-screen'), 'FeaturedProductsScreen'),
  },
  {
    name: 'Why',
    isRegistered: shopping,
    options: bare,
    screen: lazyScreen(() => import('@/screens/why/why-screen'), 'WhyScreen'),
  },
  {
    name: 'Certificates',
    isRegistered: shopping,
    options: bare,
    screen: lazyScreen(() => import('@/screens/certificates/certificates-screen'), 'CertificatesScreen'),
  },
  {
    name: 'WebViewScreen',
    isRegistered: shopping,
    options: bare,
    screen: lazyScreen(() => import('@/screens/web-view/web-view-screen'), 'WebViewScreen'),
  },
  {
    name: 'CcAvenueScreen',
    isRegistered: shopping,
    options: { ...bare, gestureEnabled: false },
    screen: lazyScreen(gatewayPage, 'CcAvenueScreen'),
  },
  {
    name: 'How-To-Cook',
    isRegistered: shopping,
    options: { headerRight: () => <SearchIcon marginRight={besideEdge ? besideEdge.marginRight : 0} /> },
    screen: lazyScreen(() => import('@/screens/how-to-cook/how-to-cook-screen'), 'HowToCookScreen'),
  },
  {
    name: 'Prediction',
    isRegistered: shopping,
    options: titled(screenTitle.PREDICT_AND_WIN, still),
    screen: lazyScreen(() => import('@/screens/predictions/predict-and-win-screen'), 'PredictAndWinScreen'),
  },
  {
    name: 'PredictionResults',
    isRegistered: shopping,
    options: titled(screenTitle.YOUR_PREDICTIONS, still),
    screen: lazyScreen(() => import('@/screens/predictions/prediction-results-screen'), 'PredictionResultsScreen'),
  },
  {
    name: 'PredictionLeaders',
    isRegistered: shopping,
    options: titled(screenTitle.PREDICT_AND_WIN, still),
    screen: lazyScreen(() => import('@/screens/predictions/prediction-leaders-screen'), 'PredictionLeadersScreen'),
  },
  {
    name: 'CheckoutAddressSearch',
    isRegistered: checkout,
    options: titled(screenTitle.ENTER_YOUR_AREA, still),
    screen: lazyScreen(() => import('@/screens/checkout-address-search/checkout-address-search'), 'CheckoutAddressSearch'),
  },
  {
    name: 'AddressList',
    isRegistered: checkout,
    options: titled(screenTitle.SELECT_ADDRESS, still),
    screen: lazyScreen(() => import('@/screens/address-list/address-list-screen'), 'AddressListScreen'),
  },
  {
    name: 'AddressForm',
    isRegistered: checkout,
    options: ({ params }) => titled(params?.addressId ? screenTitle.EDIT_ADDRESS : screenTitle.NEW_ADDRESS, still),
    screen: lazyScreen(() => import('@/screens/address-form/address-form-screen'), 'AddressFormScreen'),
  },
  {
    name: 'AddressFormWithMapScreen',
    isRegistered: checkout,
    options: { ...bare, ...still },
    screen: lazyScreen(() => import('@/screens/address-form-with-map/address-form-with-map-screen'), 'AddressFormWithMapScreen'),
  },
  {
    name: 'AddressFormSubmitScreen',
    isRegistered: checkout,
    options: { ...bare, ...still },
    screen: lazyScreen(() => import('@/screens/address-form-submit/address-form-submit-screen'), 'AddressFormSubmitScreen'),
  },
  {
    name: 'DeliveryOptions',
    isRegistered: checkout,
    options: titled(screenTitle.DELIVERY_OPTIONS, still),
    screen: lazyScreen(() => import('@/screens/delivery-options/delivery-options-screen'), 'DeliveryOptionsScreen'),
  },
  {
    name: 'Coupon',
    isRegistered: checkout,
    options: titled(screenTitle.APPLY_COUPON, { animation: 'slide_from_bottom' }),
    screen: lazyScreen(() => import('@/screens/coupon/apply-coupon-screen'), 'ApplyCouponScreen'),
  },
  {
    name: 'Review',
    isRegistered: checkout,
    options: titled(screenTitle.REVIEW, held),
    screen: lazyScreen(review, 'OrderReviewScreen'),
  },
  {
    name: 'Success',
    isRegistered: checkout,
    options: titled(screenTitle.SUCCESS, { ...held, ...noBackButton }),
    screen: lazyScreen(success, 'OrderSuccessScreen'),
  },
  {
    name: 'Retry',
    isRegistered: checkout,
    options: { ...bare, ...held },
    screen: lazyScreen(retry, 'OrderRetryScreen'),
  },
  {
    name: 'KLVDaily',
    isRegistered: checkout,
    options: { ...bare, ...still },
    screen: lazyScreen(() => import('@/screens/daily-promotion/daily-promotion-screen'), 'KLVDailyScreen'),
  },
];

const service: Route[] = [
  {
    name: 'Kelcoin',
    isRegistered: signedIn,
    options: titled(account.KELCOIN),
    screen: lazyScreen(() => import('@/screens/credit/kelcoin-screen'), 'KelcoinScreen'),
  },
  {
    name: 'StoreCredit',
    isRegistered: signedIn,
    options: ({ params }) => titled(params?.screenHeader || account.STORE_CREDIT),
    screen: lazyScreen(() => import('@/screens/credit/store-credit-screen'), 'StoreCreditScreen'),
  },
  {
    name: 'Track',
    isRegistered: signedIn,
    options: bare,
    screen: lazyScreen(() => import('@/screens/track/order-track-screen'), 'OrderTrackScreen'),
  },
  {
    name: 'Issues',
    isRegistered: signedIn,
    options: titled(screenTitle.REPORT_ISSUE),
    screen: lazyScreen(() => import('@/screens/issues/report-issue-screen'), 'ReportIssueScreen'),
  },
  {
    name: 'Contact',
    isRegistered: signedIn,
    options: titled(account.CONTACT_US),
    screen: lazyScreen(() => import('@/screens/contact/contact-screen'), 'ContactScreen'),
  },
  {
    name: 'NonServiceableLocationScreen',
    isRegistered: unserved,
    options: bare,
    screen: lazyScreen(() => import('@/screens/non-serviceable-location/non-serviceable-location-screen'), 'NonServiceableLocationScreen'),
  },
  {
    name: 'NonServiceableAccountScreen',
    isRegistered: unserved,
    options: bare,
    screen: lazyScreen(() => import('@/screens/non-serviceable-account/non-serviceable-account-screen'), 'NonServiceableAccountScreen'),
  },
  {
    name: 'Faq',
    isRegistered: always,
    options: titled(account.FAQS),
    screen: lazyScreen(() => import('@/screens/information/faq-screen'), 'FAQScreen'),
  },
  {
    name: 'Terms',
    isRegistered: always,
    options: titled(account.T_AND_C),
    screen: lazyScreen(() => import('@/screens/information/html-pages'), 'TermsScreen'),
  },
  {
    name: 'Privacy',
    isRegistered: always,
    options: titled(account.PRIVACY_POLICY),
    screen: lazyScreen(() => import('@/screens/information/html-pages'), 'PrivacyPolicyScreen'),
  },
  {
    name: 'SellerInfo',
    isRegistered: always,
    options: titled(account.SELLER_INFORMATION),
    screen: lazyScreen(() => import('@/screens/information/html-pages'), 'SellerInfoScreen'),
  },
  {
    name: 'Referral',
    isRegistered: always,
    options: bare,
    screen: lazyScreen(() => import('@/screens/referral/referral-screen'), 'ReferralScreen'),
  },
  {
    name: 'SignIn',
    isRegistered: always,
    options: (opened) => titled(SignIn.LOGIN, withCloseButton(opened)),
    screen: lazyScreen(() => import('@/screens/sign-in/sign-in-screen'), 'SignInScreen'),
  },
  {
    name: 'SignUp',
    isRegistered: always,
    options: (opened) => titled(register.REGISTER, { ...still, ...withCloseButton(opened) }),
    screen: lazyScreen(() => import('@/screens/sign-up/register-screen'), 'RegisterScreen'),
  },
  {
    name: 'VerifyOtp',
    isRegistered: always,
    options: titled(register.LOGIN, still),
    screen: lazyScreen(() => import('@/screens/verify-otp/verify-otp-screen'), 'VerifyOTPScreen'),
  },
  {
    name: 'SavedCards',
    isRegistered: always,
    options: titled(account.SAVED_CARDS),
    screen: lazyScreen(() => import('@/screens/saved-cards/saved-cards-screen'), 'SavedCardsScreen'),
  },
  {
    name: 'Orders',
    isRegistered: always,
    options: titled(account.ORDERS),
    screen: lazyScreen(() => import('@/screens/orders/order-list-screen'), 'OrderListScreen'),
  },
  {
    name: 'Order',
    isRegistered: always,
    options: titled(screenTitle.ORDER_DETAILS),
    screen: lazyScreen(() => import('@/screens/order/order-details-screen'), 'OrderDetailsScreen'),
  },
  {
    name: 'NotificationPreferences',
    isRegistered: always,
    options: titled(account.NOTIFICATION_PREFERENCES, still),
    screen: lazyScreen(() => import('@/screens/notification-preferences/notification-preferences-screen'), 'NotificationPreferences'),
  },
  {
    name: 'HomeLoadingScreenWithoutHomeTabs',
    isRegistered: always,
    options: { ...bare, ...still },
    screen: HomeLoadingScreen,
  },
  {
    name: 'Gallery',
    isRegistered: () => EnvConfig.IS_DEV_ENV,
    screen: lazyScreen(() => import('@/screens/gallery/gallery-screen'), 'GalleryScreen'),
  },
];

/** Closes the route when the home tabs are removed, because it would have no next step without them. */
const aroundHome = (route: Route): Route => ({
  ...route,
  getKey: (state) => `${homeKey(state)} ${route.getKey?.(state) ?? ''}`,
});

/** All screens of the app. The stack starts with the first route that is registered. */
export const ROUTE_TABLE: Route[] = [
  ...onboarding,
  ...[...shop, ...service].map((route) => (route.name === 'HomeTab' ? route : aroundHome(route))),
];
