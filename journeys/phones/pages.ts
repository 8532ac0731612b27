/**
 * How to open each screen, and what it shows once its data has loaded: a text, a test ID or the name of a native view. A new
 * route needs an entry here, or the last line of this file doesn't compile.
 */
import { asAddress, type AddressModel } from '../../src/core/records/address';
import type { RouteParams, TabParams } from '../../src/core/routes';

type Opening<Params> = { sees: string | RegExp } & (undefined extends Params ? { params?: Params } : { params: Params });
type Openings = { [Name in keyof RouteParams]: Opening<RouteParams[Name]> };
/** Screens that the purchase journey already covers. */
type SeenAtPurchase = 'LandingLoginScreen' | 'SignIn' | 'VerifyOtp' | 'AddressForm' | 'DeliveryOptions' | 'Review' | 'Retry' | 'Success';

const PRAWNS = 'prawns-medium-peeled';
const PLACE = { lat: '12.9784', lng: '77.6408' };
const ADDRESS = asAddress({
  entity_id: '501',
  city: 'Bengaluru',
  postcode: '560038',
  geo_lat: PLACE.lat,
  geo_lng: PLACE.lng,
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
export const shopPages = ({ coming, delivered }: Record<'coming' | 'delivered', Order>) =>
  ({
    Orders: { sees: 'Track Order' },
    Order: { params: delivered, sees: 'Prawns - Medium, Peeled' },
    Track: { params: coming, sees: 'Your rider' },
    Issues: { params: delivered, sees: 'Missing items' },
    Contact: { sees: 'Yes' },
    Vip: { sees: 'Choose your plan' },
    Prediction: { sees: 'Save Prediction' },
    PredictionResults: { sees: 'Your Prediction' },
    PredictionLeaders: { sees: 'Top Winners' },
    Products: { params: { categoryId: '4' }, sees: 'Sea Bream - Whole, Cleaned' },
    Groceries: { sees: 'White Bread' },
    Search: { sees: 'Popular Searches' },
    SearchOld: { sees: 'Popular Searches' },
    SpecialProducts: { params: { key: 'grill_night' }, sees: 'Beef T-Bone Steak' },
    FeaturedProducts: { params: { productIds: ['1201'] }, sees: 'Seer Fish' },
    RecipeDetails: { params: { recipeId: '33', urlKey: PRAWNS }, sees: 'Garlic butter prawns' },
    'How-To-Cook': { sees: 'How to cook Seer Fish' },
    KLVDaily: { sees: 'DAILY88123' },
    Product: { params: { urlKey: PRAWNS, hasUrlKey: 1 }, sees: 'Prawns - Medium, Peeled' },
    AccountPrivacy: { sees: 'Your data' },
    AccountDelete: { sees: 'I no longer need the app' },
    DeleteConfirmationScreen: { params: { deleteReason: { id: 1, reason: 'Other' } }, sees: 'Anything else?' },
    Kelcoin: { sees: 'Referral bonus for inviting Ravi' },
    StoreCredit: { sees: /^Refund for order/ },
    SavedCards: { sees: 'No cards available.' },
    NotificationPreferences: { sees: 'SMS Subscribed' },
    Referral: { sees: 'Here is How it Works' },
    Faq: { sees: 'What are Kelcoins?' },
    Terms: { sees: 'Weights.' },
    Privacy: { sees: 'Your data' },
    SellerInfo: { sees: 'Our sellers' },
    Why: { sees: 'Safety Certified.' },
    Certificates: { sees: 'goToWebView' },
    WebViewScreen: { params: { url: 'https://www.kelvaro.example/about' }, sees: 'RNCWebView' },
    CcAvenueScreen: { params: { initialUrl: 'https://bank.example/', sid: 'x' }, sees: 'RNCWebView' },
    CheckoutAddressSearch: { sees: 'Use current location' },
    AddressList: { sees: 'ADD NEW ADDRESS' },
    SelectAddressScreen: { sees: 'Saved Addresses' },
    DeliveryLocationMapScreen: { params: PLACE, sees: 'CONFIRM LOCATION' },
    AddressFormWithMapScreen: { params: { ...PLACE, isEdit: false }, sees: 'Confirm Location' },
    AddressFormSubmitScreen: { params: { address: ADDRESS, isEdit: false, hasSeenForm: false }, sees: 'SAVE ADDRESS' },
    Coupon: { sees: 'FISH50' },
    HomeLocalitySelection: { sees: 'Use current location' },
    SignUp: { params: { phoneNumber: '9876543210', otp: '1234' }, sees: 'Buddy Code' },
    HomeLoadingScreenWithoutHomeTabs: { sees: 'homeLoading' },
    HomeTab: { sees: 'Best sellers' },
  }) satisfies Partial<Openings>;

/** The onboarding without a map. */
export const CLASSIC_ONBOARDING = {
  Landing: { sees: 'Get Started' },
  OnboardingChoice: { params: { country: 'IN' }, sees: 'Use current location' },
  CitySelection: { params: { country: 'IN' }, sees: 'Mumbai' },
  LocalitySelection: { params: { country: 'IN' }, sees: 'pincodeInput' },
} satisfies Partial<Openings>;

export const GULF = { HomeCitySelection: { sees: 'Sharjah' } } satisfies Partial<Openings>;

export const UNSERVED = {
  NonServiceableLocationScreen: { sees: /Location not serviceable/ },
  NonServiceableAccountScreen: { sees: 'Hi, Guest' },
} satisfies Partial<Openings>;

export const DEVELOPMENT = { Gallery: { sees: 'Drop-down' } } satisfies Partial<Openings>;

type Pages = ReturnType<typeof shopPages> & typeof CLASSIC_ONBOARDING & typeof GULF & typeof UNSERVED & typeof DEVELOPMENT;
({}) as Pages satisfies Omit<Openings, SeenAtPurchase>;
