// Many of these values are part of the server API, so they must not be changed in the app alone.

export const API_SOURCE = 'app';
/** Means every locality of a pincode. Used in the server's lists, and for customers who have selected only a pincode. */
export const ALL_LOCALITY = 'all';
export const INCL_VAT = '(Inc. VAT)';
export const BOTTOM_TABS_HEIGHT = 55;

export const X_NI_VERSION = '3.0';
export const X_VOSK_VERSION = '1';
export const X_CATALOG_VERSION = '2';
export const X_DEDUP_FLAG = '1';
/**
 * HTTP ignores the case of header names, but a lookup in a plain object doesn't, so use this
 * constant for both writing and reading.
 */
export const X_GEO_COUNTRY_HEADER = 'x-geo-country';

export const CURRENT_LOCATION_ID = 'current_location_123';
export const CENTROID_LOCATION_ID = 'centroid_location_000';

/**
 * The two-letter codes are also the keys of `CurrencyCodes` and `timezoneOffsets`, and
 * `GCCPincodes` uses two of them as well. A new country needs an entry in each table that applies
 * to it.
 */
export const CountryCodes = {
  IN: 'IN',
  AE: 'AE',
  OM: 'OM',
  DEFAULT: '',
} as const;

/**
 * Has the same keys as `CountryCodes`, so a country code leads straight to its currency: 'AE'
 * gives 'AED'.
 */
export const CurrencyCodes = {
  IN: 'INR',
  AE: 'AED',
  OM: 'OMR',
  DEFAULT: '',
} as const;

/** Offsets from UTC in milliseconds. Opening hours use the time zone of the country, not that of the device. */
export const timezoneOffsets: Readonly<Record<string, number>> = {
  IN: 19_800_000,
  AE: 14_400_000,
  OM: 14_400_000,
  '': 19_800_000,
};

/** Each GCC country has a single pincode. */
export enum GCCPincodes {
  /**
   * These are numbers, while `AppInfo` keeps its pincode as text. Convert one side before a strict
   * comparison: 999999 === '999999' is false.
   */
  AE = 999999,
  OM = 999998,
}

/**
 * The values name data that is already on customers' devices. If a value changes, the app no
 * longer finds what was saved under the old one. Two entries must not share a value, or they would
 * overwrite each other. Some values differ from their names, such as 'is_logged_in' for
 * `CUSTOMER_INFO`, so search for both when you trace an entry.
 */
export const StorageKeys = {
  APP_INFO: 'app_info',
  LOCATION_INFO: 'location_info',
  FAVORITES: 'favorites',
  PREVIOUS_FAVORITES: 'former_favorites',
  EXPRESS_AVAILABILITY_CHANGES: 'express_availability_changes',
  ADDRESS_ID: 'address_id',
  SELECTED_ADDRESS: 'selected_address',
  CODE_PUSH_VERSION: 'code_push_version',
  CODE_PUSH_APPLIED_VERSION: 'code_push_applied_version',
  FIRST_TIME_APP_SETUP: 'firstTimeAppSetup',
  ATT_LOCK: 'att_lock',
  RECENT_SEARCH: 'recent_search',
  CHECKOUT_ADDRESS: 'checkout_address',
  UNCONFIRMED_ORDER: 'unanswered_order',
  GIFT_CHOICE: 'order_wishes',
  ORDERED_CART_ITEM_IDS: 'ordered_lines',
  CARDS_ONLY_COUPON: 'cards_only_coupon',
  UNCONFIRMED_PAYMENTS: 'unanswered_payments',
  AD_ID: 'advertisement_id',
  RATING_ORDER_ID: 'rating_order_id',
  PROMOTION_IDS: 'promotion_ids',
  DELIVERED_ORDERS: 'delivered_orders',
  SELECTED_COUNTRY: 'selected_country',
  IS_LANDING_LOGIN_SKIPPED: 'is_landing_login_skipped',
  UNSYNCED_ADDRESSES: 'unsynced_addresses',
  RECENT_SEARCH_ADDRESSES: 'recent_search_addresses',
  NON_SERVICEABLE_LOCATION: 'non_serviceable_location',
  CUSTOMER_INFO: 'is_logged_in',
  ORVANE_UPGRADE_POPUP: 'orvane_upgrade_popup_shown',
  SUBSCRIPTION_CLEANUP_DONE: 'subscription_cleanup_done',
} as const;

/** Each query key contains one of these values. They are never sent to a server. */
export const Queries = {
  APP_INIT: 'utils/app_init',
  SESSION_MIGRATION: '/utils/migrateRN',
  STORE_INFO: '/store',
  HAS_PRODUCTS: '/hasProducts',
  ALL_LOCALITIES: '/utils/getAllLocalities',
  MAP_MY_INDIA: 'mmi/reverse-geocode',
  SEARCH_ADDRESS: '/search/addresses',
  SAVED_ADDRESS: 'checkout/address',
  CATALOG: 'catalog/products',
  CATEGORIES: 'products/categories',
  POPULAR_SEARCH: '/search/popular',
  SEARCH: 'search/products',
  RECOMMENDED_PRODUCTS: '/recommendations',
  COOKING: '/cooking',
  FAVORITES: '/fetchFavoriteProducts',
  RECIPE_BY_ID: '/recipe/getRecipeById',
  RECIPE_LIST: '/recipe/getRecipes',
  RECIPE_TERMS: '/recipe/getTerms',
  GET_CART: 'xmlconnet/cart',
  ORDER_REVIEW: 'checkout/review',
  PG_METHODS: 'checkout/pgMethods',
  ORDER_CONFIRMATION: 'checkout/confirmation',
  ACTIVE_COUPONS: '/getActiveCoupons',
  APPLY_STORE_CREDIT: '/applyStoreCredit',
  ORDER_LIST: '/orderList',
  ORDER_TRACKING: '/getOrderTracking/order_id',
  ORDER_DETAILS: '/orderDetails/order_id',
  ORDER_ISSUES: '/getOrderIssues/order_id',
  ISSUE_COMMENTS: '/getIssueComments',
  RIDER_LOCATION: 'rider/location',
  CREDIT_INFO: '/customer/getCreditInfo',
  CREDIT_TRANSACTIONS: '/getCreditTransactions/type',
  REFERRAL_LIST: '/referral/referralList',
  SAVED_CARDS: '/getSavedCards',
  DELETE_CARDS: '/deleteSavedCard',
  DELETE_REASONS: '/accountDeleteReasons',
  ACTIVE_SUBSCRIPTIONS: '/getActiveSubscriptions/subscription_type',
  TERMS: 'utils/getTerms',
  FAQ: 'utils/getFAQ',
  PRIVACY_POLICY: 'utils/getPrivacy',
  SELLER_INFO: 'utils/getSellers',
  PREDICTION_WINNINGS: '/prediction/getWinnings',
  PREDICTION_MATCHES: '/prediction/getMatches',
  PREDICTION_HISTORY: '/prediction/getPredictions',
  PREDICTION_LEADERS: '/prediction/getLeaderboard',
} as const;

export const STATUS = {
  SUCCESS: 'success',
  ERROR: 'error',
  INFO: 'info',
  WARNING: 'warning',
} as const;

/**
 * The values don't follow one pattern: 'minibanners_list' has a plural, 'bottom_banner_list' has
 * not. Take them from here instead of building them from a name. They also differ from the values
 * in `WidgetUnits`, where a banner is just 'banner'.
 */
export const BannerIdentifiers = {
  BANNER: 'banner_list',
  MINI_BANNER: 'minibanners_list',
  SUB_BANNER: 'subbanners_list',
  BOTTOM_BANNER: 'bottom_banner_list',
  STORY: 'story',
} as const;

export const WidgetUnits = {
  BANNER: 'banner',
  PRODUCT: 'product',
  CATEGORY: 'category',
  KLVD_CATEGORY: 'klvd_category',
  NOTICE: 'notice',
  COMPONENT: 'component',
  EXPIRY: 'expiry',
  SUBSCRIPTION_BANNER: 'subscription_banner',
} as const;

export const WidgetTypes = {
  SLIDER: 'slider',
  STATIC: 'static',
  GRID: 'grid',
  SUBSCRIPTION: 'subscription',
} as const;

/**
 * The value for `GROCERIES` is the singular 'grocery', so the name in lower case would not match.
 */
export const WidgetPages = {
  HOME: 'home',
  GROCERIES: 'grocery',
} as const;

export const StoreTypes = {
  KLV: 'klv',
  KLVD: 'klvd',
} as const;

/**
 * The members have the same names as the keys of `StoreTypes`, but not as its values.
 * `AspectRatio['KLVD']` is 1, whereas the store type 'klvd' has to be converted to upper case
 * before it finds anything.
 */
export enum AspectRatio {
  KLVD = 1,
  KLV = 1.5,
}

export const AddressLabels = {
  HOME: 'Home',
  WORK: 'Work',
  OTHER: 'Other',
} as const;

/**
 * These are directions in the syntax of CSS linear gradients, which name the side where the
 * gradient ends. With 'to right', the first colour is at the left edge.
 */
export const GradientDirection = {
  RIGHT: 'to right',
  LEFT: 'to left',
  TOP: 'to top',
  BOTTOM: 'to bottom',
} as const;

export const ServiceabilityCheckEvents = {
  CURRENT_LOCATION: 'current_location',
  MAP_DRAG: 'map_drag',
  ADDRESS_CONFIRM: 'address_confirm',
  SERVICEABILITY_CHECK_ONLY: '',
} as const;

/**
 * Two values are longer than their names suggest: 'ccavenuepay' and 'checkoutcom'. Compare with
 * these constants rather than with a name in lower case.
 */
export const PaymentGateways = {
  RAZORPAY: 'razorpay',
  JUSPAY: 'juspay',
  NGENIUS: 'ngenius',
  CC_AVENUE: 'ccavenuepay',
  CHECKOUT: 'checkoutcom',
} as const;

/**
 * 'saved_card' is a method here, while `PaymentTypes` has the plural 'saved_cards'. The two are
 * not interchangeable, and `as const` lets TypeScript report a direct comparison between them.
 */
export const PaymentMethods = {
  NEW_CARD: 'new_card',
  SAVED_CARD: 'saved_card',
  APPLE_PAY: 'apple_pay',
} as const;

export const PaymentTypes = {
  SAVED_CARDS: 'saved_cards',
  OTHERS: 'others',
} as const;

export const PaymentCodes = { ONLINE: 'pg', CASH_ON_DELIVERY: 'cashondelivery' } as const;

/**
 * The numbers don't express progress, since `AWAITED` is higher than `SUCCESS`. Compare for
 * equality, not with < or >. Other numbers, such as 2, have no member, so code that receives a
 * status needs a branch for them.
 */
export enum PaymentStatuses {
  AWAITED = 3,
  SUCCESS = 1,
}

/** The membership offer or status that the customer sees. */
export const SubscriptionState = {
  None: 'none',
  Promotion: 'promotion',
  Updating: 'updating',
  InCart: 'in-cart',
  Extend: 'extend',
  Resubscribe: 'resubscribe',
} as const;
/**
 * The union of the values above, from 'none' to 'resubscribe'. It shares its name with the object,
 * so one import serves as both type and value, and a new entry in the object extends the type by
 * itself.
 */
export type SubscriptionState = (typeof SubscriptionState)[keyof typeof SubscriptionState];

/**
 * Returns true for the UAE and Oman, the GCC countries that the app serves. Customers there select a city and a locality
 * instead of a pincode.
 */
export function validateIsGCC(countryCode: string | null | undefined): boolean {
  // The comparison is exact: 'AE' and 'OM' give true, while 'IN', 'ae', null and undefined give
  // false. Callers therefore need no null check. Another GCC country has to be added here too.
  return countryCode === CountryCodes.AE || countryCode === CountryCodes.OM;
}
