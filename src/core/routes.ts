import type { NavigatorScreenParams } from '@react-navigation/native';

import type { AddressModel } from './records/address';
import type { NonServiceableLocation } from './records/location';
import type { Amount, Id } from './records/server-values';

/** Routes have no parameters by default. */
type NoParams = undefined;

interface RouteRecord<Params> {
  /** The path in the app's URL. Links can't open a route directly if it has no path. */
  path?: string;
  /** Always undefined. This field only tells TypeScript which parameters the route has. */
  params?: Params;
}

type Segment<Params> = Extract<keyof NonNullable<Params>, string>;

/** Creates a route. `id` is the name of the parameter in the last segment of the path. With a "?" at the end, it is optional. */
function route<Params = NoParams>(path?: string, id?: Segment<Params> | `${Segment<Params>}?`): RouteRecord<Params> {
  return { path: id ? `${path}/:${id}` : path };
}

/** Why the customer signs in. This decides which screen follows. */
export interface SignInFlow {
  /** The route or home tab to return to. */
  from?: string;
  shouldCheckout?: boolean;
  isOnboardingFlow?: boolean;
  /** True if no store delivers to the customer's location. */
  isNonServiceableFlow?: boolean;
}

interface OpenedOrder {
  /** The ID of the order, not its number. */
  orderId: string;
  /**
   * When the order was placed. The order details screen needs it for the date and for options with a time limit, such as
   * reporting an issue.
   */
  createdTimeStamp?: string;
}

export const TABS = {
  Home: route(),
  Favorites: route('favorites'),
  Categories: route('categories'),
  Cart: route('cart'),
  Account: route('profile'),
};

/** The routes of the root navigator, with their parameters and paths. */
export const ROUTES = {
  LandingLoginScreen: route(),
  Landing: route<{ country?: string } | undefined>(),
  OnboardingChoice: route<{ country: string }>(),
  CitySelection: route<{ country?: string; hasGeoLocationError?: boolean; isLocationPermissionDenied?: boolean } | undefined>(),
  LocalitySelection: route<{ country: string; city?: string; pincode?: string; hasGeoLocationError?: boolean }>(),
  SelectAddressScreen: route<{ focusSearchInput?: boolean; skipLocationAutoSelect?: boolean } | undefined>(),
  DeliveryLocationMapScreen: route<
    | {
        lat?: Amount;
        lng?: Amount;
        /** The saved address whose map pin is being changed. */
        existingAddressId?: string;
        /** The ID for a new address, which isn't saved on the server yet. */
        unsyncedAddressId?: string;
        cameFromModal?: boolean;
      }
    | undefined
  >(),

  HomeTab: route<NavigatorScreenParams<TabParams> | undefined>(),
  HomeCitySelection: route<{ hasGeoLocationError?: boolean } | undefined>(),
  HomeLocalitySelection: route<{ city?: string; pincode?: string; hasGeoLocationError?: boolean } | undefined>(),
  HomeLoadingScreenWithoutHomeTabs: route(),
  NonServiceableLocationScreen: route<{ address?: NonServiceableLocation } | undefined>(),
  NonServiceableAccountScreen: route(),

  Groceries: route('groceries'),
  Search: route('search'),
  SearchOld: route(),
  Product: route<{
    urlKey?: string;
    /** 1 to find the product by `urlKey`, 0 to find it by `productId`. */
    hasUrlKey?: 0 | 1;
    productId?: Id;
    /** The recipe to open immediately. */
    recipeId?: string;
    ignoreExpressMode?: boolean;
    isExpressOnlyMode?: boolean;
    analyticsOrigin?: string;
    analyticsSearchKey?: string;
  }>('product', 'urlKey?'),
  Products: route<{
    categoryId: Id;
    /** Empty for all products. */
    subCategoryId?: string;
    /** Selects a subcategory by its label if `subCategoryId` is empty. */
    subCategoryName?: string;
    collection_id?: string;
    /** The stores whose products the screen lists. Only used for the tiles of express stores. */
    expressStoreIds?: Id[];
    analyticsOrigin?: string;
    analyticsSearchKey?: string;
  }>('products', 'categoryId'),
  SpecialProducts: route<{ key: string; analyticsOrigin?: string }>('special', 'key'),
  FeaturedProducts: route<{ productIds?: Id[]; bannerImage?: string; title?: string; analyticsOrigin?: string } | undefined>(),
  /** `urlKey` may be missing if a link has opened the screen. */
  RecipeDetails: route<{ recipeId: Id; urlKey?: string }>('recipeDetails', 'recipeId'),
  'How-To-Cook': route(),
  KLVDaily: route('klvdaily'),

  SignIn: route<SignInFlow | undefined>('login'),
  SignUp: route<SignInFlow & { phoneNumber: string; otp: string }>(),
  VerifyOtp: route<SignInFlow & { phoneNumber: string; whatsAppOtp?: boolean; otpLength?: number }>(),
  AccountPrivacy: route(),
  AccountDelete: route(),
  DeleteConfirmationScreen: route<{ deleteReason: { id: Id; reason: string } }>(),
  Kelcoin: route('account/kelmerit'),
  StoreCredit: route<{ screenHeader?: string } | undefined>('account/storecredit'),
  SavedCards: route('account/savedcards'),
  NotificationPreferences: route(),
  Referral: route('referral'),
  Faq: route('about/faq'),
  Terms: route('about/terms'),
  Privacy: route('about/privacy'),
  SellerInfo: route('about/sellers'),
  Why: route('why'),
  Certificates: route('certificates'),
  WebViewScreen: route<{ url: string }>(),

  CheckoutAddressSearch: route(),
  AddressList: route(),
  AddressForm: route<{ addressId?: string; partialAddress?: AddressModel } | undefined>(),
  AddressFormWithMapScreen: route<
    (
      | { address: AddressModel; isEdit: true }
      /** The location of a new address. */
      | { lat: string; lng: string; placeId?: string; isEdit: false }
    ) & {
      /** The fields that the customer has already entered in the form. Set when the customer returns from the form to the map. */
      enteredAddress?: AddressModel;
    }
  >(),
  AddressFormSubmitScreen: route<{
    address: AddressModel;
    isEdit: boolean;
    placeId?: string;
    /** True for a saved address, and if the customer returns to the form. The form then doesn't fill in default values. */
    hasSeenForm: boolean;
  }>(),
  DeliveryOptions: route(),
  Coupon: route(),
  Review: route(),
  CcAvenueScreen: route<{ initialUrl: string; sid: string }>(),
  Success: route<{ orderId: string }>(),
  Retry: route<{ sid: string }>(),

  Orders: route<{ orderId?: string } | undefined>('orders', 'orderId?'),
  Order: route<OpenedOrder & { orderStatus?: string; downloadInvoice?: boolean }>('order', 'orderId'),
  Track: route<OpenedOrder>('track', 'orderId'),
  Issues: route<OpenedOrder>('issue', 'orderId'),
  Contact: route('contact'),
  Vip: route('vip'),
  Prediction: route(),
  PredictionResults: route(),
  PredictionLeaders: route(),
  Gallery: route('gallery'),
};

const isSet = (text: string): boolean => text === 'true' || text === '1';
const toList = (text: string): string[] => text.split(',').filter(Boolean);

/** URL parameters are strings. These functions convert those that should have another type. IDs stay strings. */
export const PARAMETER_READERS = {
  hasUrlKey: Number,
  ignoreExpressMode: isSet,
  downloadInvoice: isSet,
  isExpressOnlyMode: isSet,
  shouldCheckout: isSet,
  isOnboardingFlow: isSet,
  isNonServiceableFlow: isSet,
  expressStoreIds: toList,
  productIds: toList,
};

type ParamsOf<Routes extends Record<string, RouteRecord<unknown>>> = {
  [Name in keyof Routes]: Routes[Name] extends RouteRecord<infer Params> ? Params : never;
};
export type TabParams = ParamsOf<typeof TABS>;
export type RouteParams = ParamsOf<typeof ROUTES>;

declare global {
  namespace ReactNavigation {
    interface RootParamList extends RouteParams {}
  }
}
