/**
 * How to open the screens that the purchase test doesn't cover, and what each shows once its data has loaded: a text, a
 * test ID or the name of a native view. A new route needs an entry here, or the last line of this file doesn't compile.
 */
import { asAddress, type AddressModel } from '../../src/core/records/address';
import type { RouteParams, TabParams } from '../../src/core/routes';

type ScreenCheck<Params> = { shows: string | RegExp } & (undefined extends Params ? { params?: Params } : { params: Params });
type ScreenChecks = { [Name in keyof RouteParams]: ScreenCheck<RouteParams[Name]> };
/** Screens that the purchase test already covers. */
type CoveredByPurchase = 'LandingLoginScreen' | 'SignIn' | 'VerifyOtp' | 'AddressForm' | 'DeliveryOptions' | 'Review' | 'Retry' | 'Success';

const PRAWNS = 'prawns-medium-peeled';
const LOCATION = { lat: '12.9784', lng: '77.6408' };
const ADDRESS = asAddress({
  entity_id: '501',
  city: 'Bengaluru',
  postcode: '560038',
  geo_lat: LOCATION.lat,
  geo_lng: LOCATION.lng,
}) as AddressModel;

export const TABS: Record<keyof TabParams, string> = {
  Categories: 'Quick Bites',
  Favorites: 'Prawns - Medium, Peeled',
  Account: 'Hi, Asha Menon',
  Cart: 'There are no items in your cart.',
  Home: 'Best sellers',
};

type Order = { orderId: string; createdTimeStamp: string };

/** Screens for a customer with one active and one delivered order. */
export const shopScreens = ({ active, delivered }: Record<'active' | 'delivered', Order>) =>
  ({
    Orders: { shows: 'Track Order' },
    Order: { params: delivered, shows: 'Prawns - Medium, Peeled' },
    Track: { params: active, shows: 'Your rider' },
    Issues: { params: delivered, shows: 'Missing items' },
    Contact: { shows: 'Yes' },
    Vip: { shows: 'Choose your plan' },
    Prediction: { shows: 'Save Prediction' },
    PredictionResults: { shows: 'Your Prediction' },
    PredictionLeaders: { shows: 'Top Winners' },
    Products: { params: { categoryId: '4' }, shows: 'Sea Bream - Whole, Cleaned' },
    Groceries: { shows: 'White Bread' },
    Search: { shows: 'Popular Searches' },
    SearchOld: { shows: 'Popular Searches' },
    SpecialProducts: { params: { key: 'grill_night' }, shows: 'Beef T-Bone Steak' },
    FeaturedProducts: { params: { productIds: ['1201'] }, shows: 'Seer Fish' },
    RecipeDetails: { params: { recipeId: '33', urlKey: PRAWNS }, shows: 'Garlic butter prawns' },
    'How-To-Cook': { shows: 'How to cook Seer Fish' },
    KLVDaily: { shows: 'DAILY88123' },
    Product: { params: { urlKey: PRAWNS, hasUrlKey: 1 }, shows: 'Prawns - Medium, Peeled' },
    AccountPrivacy: { shows: 'Your data' },
    AccountDelete: { shows: 'I no longer need the app' },
    DeleteConfirmationScreen: { params: { deleteReason: { id: 1, reason: 'Other' } }, shows: 'Anything else?' },
    Kelcoin: { shows: 'Referral bonus for inviting Ravi' },
    StoreCredit: { shows: /^Refund for order/ },
    SavedCards: { shows: 'No cards available.' },
    NotificationPreferences: { shows: 'SMS Subscribed' },
    Referral: { shows: 'Here is How it Works' },
    Faq: { shows: 'What are Kelcoins?' },
    Terms: { shows: 'Weights.' },
    Privacy: { shows: 'Your data' },
    SellerInfo: { shows: 'Our sellers' },
    Why: { shows: 'Safety Certified.' },
    Certificates: { shows: 'goToWebView' },
    WebViewScreen: { params: { url: 'https://www.kelvaro.example/about' }, shows: 'RNCWebView' },
    CcAvenueScreen: { params: { initialUrl: 'https://bank.example/', sid: 'x' }, shows: 'RNCWebView' },
    CheckoutAddressSearch: { shows: 'Use current location' },
    AddressList: { shows: 'ADD NEW ADDRESS' },
    SelectAddressScreen: { shows: 'Saved Addresses' },
    DeliveryLocationMapScreen: { params: LOCATION, shows: 'CONFIRM LOCATION' },
    AddressFormWithMapScreen: { params: { ...LOCATION, isEdit: false }, shows: 'Confirm Location' },
    AddressFormSubmitScreen: { params: { address: ADDRESS, isEdit: false, hasSeenForm: false }, shows: 'SAVE ADDRESS' },
    Coupon: { shows: 'FISH50' },
    HomeLocalitySelection: { shows: 'Use current location' },
    SignUp: { params: { phoneNumber: '9876543210', otp: '1234' }, shows: 'Buddy Code' },
    HomeLoadingScreenWithoutHomeTabs: { shows: 'homeLoading' },
    HomeTab: { shows: 'Best sellers' },
  }) satisfies Partial<ScreenChecks>;

/** The onboarding without a map. */
export const CLASSIC_ONBOARDING = {
  Landing: { shows: 'Get Started' },
  OnboardingChoice: { params: { country: 'IN' }, shows: 'Use current location' },
  CitySelection: { params: { country: 'IN' }, shows: 'Mumbai' },
  LocalitySelection: { params: { country: 'IN' }, shows: 'pincodeInput' },
} satisfies Partial<ScreenChecks>;

export const UAE = { HomeCitySelection: { shows: 'Sharjah' } } satisfies Partial<ScreenChecks>;

export const OUTSIDE_DELIVERY_AREA = {
  NonServiceableLocationScreen: { shows: /Location not serviceable/ },
  NonServiceableAccountScreen: { shows: 'Hi, Guest' },
} satisfies Partial<ScreenChecks>;

export const DEVELOPMENT = { Gallery: { shows: 'Drop-down' } } satisfies Partial<ScreenChecks>;

type AllScreens = ReturnType<typeof shopScreens> &
  typeof CLASSIC_ONBOARDING &
  typeof UAE &
  typeof OUTSIDE_DELIVERY_AREA &
  typeof DEVELOPMENT;
({}) as AllScreens satisfies Omit<ScreenChecks, CoveredByPurchase>;
