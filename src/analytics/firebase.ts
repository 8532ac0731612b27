/*
 * Turns actions in the app into analytics events and user properties and sends them through
 * `productAnalytics`. There are two paths: `trackEvent` skips events without a name and passes
 * errors to the console, while other calls go through `service`, the wrapper made by
 * `withoutErrors`. The product, cart and purchase builders share one shape with currency, items
 * and value. Currency, location and the current user are read from `appData` when a method runs,
 * so `appData` must be up to date before the call.
 */
import { appData } from '@/core/app-data';
import { validateIsGCC } from '@/core/constants';
import type { BannerItem } from '@/core/records/banner';
import type { CartModel } from '@/core/records/cart';
import type { CustomerInfo } from '@/core/records/customer';
import type { ProductModel } from '@/core/records/product';
import { recordsOf, type Amount, type Id } from '@/core/records/server-values';
import { productAnalytics } from '@/platform/analytics';

import { isFirstPurchase } from './first-purchase';
import type { OrderRecord } from './order-record';
import { attempt, withoutErrors, onlyIfTrackingEnabled } from './sdk-calls';

type Parameters = Record<string, unknown>;

const service = withoutErrors(productAnalytics);

function reportToConsole(error: unknown): void {
  // oxlint-disable-next-line no-console -- the only place where a developer sees an invalid event
  console.error(error);
}

function trackEvent(name: string, parameters?: Parameters): void {
  // The check for a name matters for `trackBanner`, which uses the banner type as the event name
  // and may have none.
  if (name) attempt(() => productAnalytics.logEvent(name, parameters), reportToConsole);
}

/**
 * Amounts can arrive as text, and parsing stops at the first character that can't belong to a
 * number: "12.50" gives 12.5. Null, undefined and text without a leading number give NaN, which
 * becomes 0, so the events never contain NaN.
 */
const decimal = (value: unknown): number => Number.parseFloat(String(value)) || 0;

function productEvent(product: ProductModel): Parameters {
  const price = decimal(product.final_price);
  // The quantity is fixed at 1, which is why the price of the single item can also serve as the
  // value of the whole event.
  const item = {
    item_id: product.entity_id,
    item_name: product.name,
    item_category: product.category_type,
    price,
    quantity: 1,
  };
  return { currency: appData.getCurrencyCode(), items: [item], value: price };
}

function cartEvent(cart: CartModel): Parameters {
  const items = cart.products.map((item) => ({
    item_id: item.entity_id,
    item_name: item.name,
    price: decimal(item.cart_subtotal),
    quantity: decimal(item.qty),
  }));
  // The value is the total of the cart itself, not a sum over `items`, so the two can differ.
  return { currency: appData.getCurrencyCode(), items, value: decimal(cart._cartTotal) };
}

function purchaseEvent(order: OrderRecord): Parameters {
  const items = recordsOf(order.order_items).map((item) => ({
    item_id: item.itemId,
    item_name: item.name,
    price: decimal(item.price) * decimal(item.qty),
    quantity: decimal(item.qty),
    item_variant: item.sku,
  }));
  // As in `cartEvent`, the total comes from the record and isn't calculated from the items.
  // Missing amounts become 0 through `decimal`.
  return {
    affiliation: 'Affiliation',
    coupon: '',
    currency: appData.getCurrencyCode(),
    items,
    transaction_id: order.order_id,
    shipping: decimal(order.shipping_amount),
    tax: 0,
    value: decimal(order.order_total),
  };
}

/**
 * Reads the location from `appData` and takes no arguments, so call it after the location has
 * changed there. Unknown parts are sent as empty text instead of undefined.
 */
function setUserLocation(): void {
  service.setUserProperties({
    locality: appData.getLocality() || '',
    city: appData.getCity() || '',
    country: appData.getCountry() || '',
    pincode: appData.getPincode() || '',
  });
}

function setUserId(id: Id | null | undefined): void {
  // Null tells the SDK that there is no user. An ID of 0 or an empty text counts as no ID too.
  service.setUserId(id ? String(id) : null);
}

/** Names of banners at the bottom of the home screen that may have no type. */
const BOTTOM_BANNER_NAMES = ['Why Kelvaro', 'KLV Daily'];

export const FirebaseAnalytics = onlyIfTrackingEnabled({
  trackEvent,
  trackScreenView(screenName: string) {
    // The check in `trackEvent` covers the event name only, which is fixed here. Without this
    // line, both events would be sent with an empty screen name.
    if (!screenName) return;
    trackEvent('screen', { screen_name: screenName });
    service.logEvent('screen_view', { screen_name: screenName });
  },

  setUserId,
  setUserLocation,
  setUserInfo({ user }: { user: CustomerInfo }) {
    setUserId(user.id);
    // The location comes from `appData` and not from `user`, so `appData` must already hold the
    // location of this customer.
    setUserLocation();
    service.setUserProperties({
      // An empty string might not replace the ID of the previous user.
      user_id: user.id ? String(user.id) : ' ',
      is_logged_in: String(user.logged_in || false),
      vip_plan: String(recordsOf(user.free_shipping_subscription)[0]?.product_id ?? ''),
    });
  },
  // Changes a single property. Removing the user ID takes a separate call of `setUserId` with
  // null.
  trackLogout() {
    attempt(() => productAnalytics.setUserProperties({ is_logged_in: 'false' }), reportToConsole);
  },
  // The property names are fixed, so a user has one experiment at a time: a second call replaces
  // the values of the first.
  setExperiment: (experimentId: string, variant: string) => service.setUserProperties({ expId: experimentId, expVar: variant }),
  setAppVersion: ({ appVersion, fuVersion }: { appVersion: string; fuVersion: string }) =>
    service.setUserProperties({ appVersion: `${appVersion}.${fuVersion}` }),

  trackFTULanding: () => trackEvent('ftu_landing_page'),
  trackFTULandingClick: ({ label }: { label: string }) => trackEvent('ftu_landing_page_action', { action: label }),
  trackFTUSwitchCountry({ country }: { country: string }) {
    trackEvent('ftu_country_switch', { country });
    trackEvent('ftu_landing_page_action', { action: 'SelectCountry' });
  },
  trackFTUCurrentLocation({ country }: { country: string }) {
    trackEvent('ftu_use_current_location', { country });
    trackEvent('ftu_landing_page_action', { action: 'GetCurrentLocation' });
  },
  // The action becomes part of the event name, so it may contain only letters, digits and
  // underscores: "allow" is logged as `ftu_allow`.
  trackFTULocationAccess: ({ action, country }: { action: string; country: string }) => trackEvent(`ftu_${action}`, { country }),
  trackFTUManualInput({ countryCode }: { countryCode: string }) {
    // The result selects both events, so they agree: a GCC country logs the choice of a city,
    // other countries the entry of a pincode.
    const isGCC = validateIsGCC(countryCode);
    trackEvent('ftu_landing_page_action', { action: isGCC ? 'SelectCity' : 'EnterPincode' });
    trackEvent(isGCC ? 'ftu_city_select' : 'ftu_pincode_select', { country: countryCode });
  },
  trackFTUSelectPopularCity: ({ city }: { city: string }) => trackEvent('ftu_select_popular_city', { city }),
  trackFTULocalityMatch: ({ pincode, locality }: { pincode: string; locality: string }) =>
    trackEvent('ftu_locality_match', { pincode, locality }),
  // Shares its event name with `trackFTULocalityMatch`. Reports can tell the two apart by the
  // field `city` or `pincode`.
  trackFTULocalityMatchGCC: ({ city, locality }: { city: string; locality: string }) =>
    trackEvent('ftu_locality_match', { city, locality }),

  trackHomeTabClick: ({ tabName }: { tabName: string }) => trackEvent('click_home_tab', { tab_item: tabName }),
  trackGoToProduct: ({ source }: { source: string }) => trackEvent('go_to_product', { source }),
  trackProductListTileChange: ({ type }: { type: string }) => trackEvent('change_product_list_view', { type: type.toLowerCase() }),
  trackCategoryClick({ categoryName, categoryId }: { categoryName: string; categoryId: Id }) {
    trackEvent('click_category', { category_name: categoryName, category_id: categoryId });
    // `view_item_list` is a standard Firebase event with its own field names, so the category is
    // sent a second time in that form.
    service.logEvent('view_item_list', { item_list_name: categoryName, item_list_id: categoryId });
  },
  trackBanner({ banner, sortOrder }: { banner: BannerItem; sortOrder?: number }) {
    // The type doubles as the event name below. A banner without a type gets one only if its name
    // is in `BOTTOM_BANNER_NAMES`; otherwise the first event is skipped and just `banner_position`
    // is sent.
    const type = banner.type || (BOTTOM_BANNER_NAMES.includes(banner.name ?? '') ? 'bottom_banner' : '');
    trackEvent(type, {
      banner_type: type,
      product_id: banner.product_id,
      banner_id: banner.popup?.id ?? '',
      banner_name: banner.name,
      banner_image_url: banner.img,
      sort_order: String(sortOrder ?? ''),
    });
    // Positions start at 1, while `sortOrder` starts at 0: a `sortOrder` of 2 gives "3". A missing
    // one gives "1", the same as 0; only `sort_order` above distinguishes them, as "" and "0".
    trackEvent('banner_position', { position: String((sortOrder ?? 0) + 1) });
  },
  trackWhatsappShare({ city, productId }: { city: string; productId: Id }) {
    trackEvent('product_url_whatsapp_share', { city, product: productId });
    service.logEvent('share', { method: 'WhatsApp', content_type: 'URL', item_id: productId });
  },
  trackSubscriptionPriceClick({ productId }: { productId: Id }) {
    if (productId) trackEvent('subscription_price_click', { product_id: productId });
  },
  trackOTPSignUp: () => service.logEvent('sign_up', { method: 'OTP' }),
  trackOTPSignIn: () => service.logEvent('login', { method: 'OTP' }),

  trackViewItem: ({ product }: { product: ProductModel }) => service.logEvent('view_item', productEvent(product)),
  trackAddToWishlist: ({ product }: { product: ProductModel }) => service.logEvent('add_to_wishlist', productEvent(product)),
  trackSearch: (searchTerm: string) => service.logEvent('search', { search_term: searchTerm }),
  trackAddToCart: ({ product }: { product: ProductModel }) => service.logEvent('add_to_cart', productEvent(product)),
  trackRemoveFromCart: ({ product }: { product: ProductModel }) => service.logEvent('remove_from_cart', productEvent(product)),
  trackAddToCartOrigin: ({ analyticsOrigin }: { analyticsOrigin: string }) => trackEvent('add_to_cart_origin', { analyticsOrigin }),
  trackAddToCartOriginSearch: ({ analyticsOrigin, searchKey }: { analyticsOrigin: string; searchKey: string }) =>
    trackEvent('add_to_cart_origin_search', { analyticsOrigin, searchKey }),
  trackCheckout: ({ cart }: { cart: CartModel }) => service.logEvent('begin_checkout', cartEvent(cart)),
  trackShippingInfo: ({ cart }: { cart: CartModel }) => service.logEvent('add_shipping_info', cartEvent(cart)),
  trackDeliverySlot: ({ name, store, time, value }: { name: string; store: string; time: string; value: Amount }) =>
    trackEvent('select_delivery_slot', { name, store, time, value }),
  // Spreading an undefined or empty value adds nothing, so the event has no `coupon` or
  // `payment_type` field unless there is a value for it.
  trackAddPaymentInfo: ({ cart, coupon, paymentMethod }: { cart: CartModel; coupon?: string; paymentMethod?: string }) =>
    service.logEvent('add_payment_info', {
      ...cartEvent(cart),
      ...(coupon && { coupon }),
      ...(paymentMethod && { payment_type: paymentMethod }),
    }),
  // Amounts fall back to empty text only if they are null or undefined. A discount of 0 is still
  // sent as 0.
  trackApplyPromoCode: ({
    status,
    couponCode,
    grandTotal,
    discount,
  }: {
    status: 'valid' | 'invalid';
    couponCode: string;
    grandTotal?: Amount;
    discount?: Amount;
  }) =>
    trackEvent('apply_promo_code', {
      promo_code: couponCode,
      promo_code_status: status,
      grandTotal: grandTotal ?? '',
      discount: discount ?? '',
    }),
  trackPaymentAwaited: () => trackEvent('payment_awaited'),
  trackPurchase({ order }: { order: OrderRecord }) {
    const purchase = purchaseEvent(order);
    // The user is read from `appData`, not from the order. Guests count as new, so each of their
    // orders logs `first_purchase` in addition to `purchase`. The summary leaves out the list of
    // items.
    if (isFirstPurchase(appData.getUserInfo())) {
      const { items: _items, ...summary } = purchase;
      trackEvent('first_purchase', summary);
    }
    service.logEvent('purchase', purchase);
  },

  trackCodePushStart: () => trackEvent('start_code_push'),
  trackCodePushUpdateDuration: ({ duration }: { duration: Amount }) => trackEvent('code_push_update_duration', { duration }),
});
