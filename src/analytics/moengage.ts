/*
 * Sends customer attributes and events to MoEngage. Both exported objects use the same `service`:
 * attributes go to it directly, while an event of `MoEngageAnalytics` first passes through the
 * local `trackEvent`, which adds the shared fields, and then through `MoEngage.trackEvent`. Cart
 * items and order items are reported without a category of their own, so it is looked up in
 * `productCache`. City, store and pincode are taken from `appData` at the time of the call.
 */
import { appData } from '@/core/app-data';
import { getAppVersion, getCodePushVersion } from '@/core/app-version';
import { EnvConfig } from '@/core/env-config';
import { productCache } from '@/core/product-cache';
import type { CartItemModel, CartModel } from '@/core/records/cart';
import type { CustomerInfo } from '@/core/records/customer';
import type { SubscriptionPlan } from '@/core/records/plan';
import type { ProductModel } from '@/core/records/product';
import { recordsOf, type Id } from '@/core/records/server-values';
import { splitFullName } from '@/core/texts';
import { device } from '@/platform/device';
import { engagement } from '@/platform/engagement';
import type { InAppClick, PushClick, PushToken } from '@/platform/engagement/types';

import { getUniqueDeviceId } from './adjust';
import { Experiment } from './experiment';
import type { OrderRecord } from './order-record';
import { withoutErrors, queueUntil, onlyIfTrackingEnabled } from './sdk-calls';

type Attributes = Record<string, unknown>;

// The first screens log events before the SDK has started. Queue those calls until the SDK knows the app ID.
const service = queueUntil('start', withoutErrors(engagement));

/** The MoEngage SDK itself: its start, push notifications and in-app messages. */
export const MoEngage = onlyIfTrackingEnabled({
  // Until this runs, calls from both exported objects wait in the queue, so the app has to call it
  // once at startup.
  initialize: () => service.start(EnvConfig.MOENGAGE_APP_ID),
  /** Reports that this is the first launch after an install, not after an update. */
  reportInstall: () => service.reportInstall(),
  // Callers don't have to check the platform: this does nothing except on Android, and
  // `registerForPushIOS` does nothing except on iOS.
  requestPushPermissionAndroid() {
    if (device.operatingSystem === 'android') service.requestPushPermission();
  },
  registerForPushIOS() {
    if (device.operatingSystem === 'ios') service.registerForPush();
  },
  onGeneratePushToken(listener: (token: PushToken) => void) {
    // Any other value is ignored, so the SDK never holds a listener that it can't call.
    if (typeof listener === 'function') service.onPushToken(listener);
  },
  onPushNotificationClick(listener: (click: PushClick) => void) {
    if (typeof listener === 'function') service.onPushClick(listener);
  },
  onInAppClick(listener: (click: InAppClick) => void) {
    if (typeof listener === 'function') service.onInAppClick(listener);
  },
  showInAppNotification: () => service.showInAppMessages(),
  trackEvent: (name: string, attributes: Attributes) => service.trackEvent(name, attributes),
});

/** Sends an event together with the fields that all MoEngage events contain. */
async function trackEvent(name: string, attributes?: Attributes): Promise<void> {
  // Works on a copy, so the object of the caller stays unchanged. The current city replaces a
  // `city` that the caller passed.
  const stamped: Attributes = { ...attributes, city: appData.getCity() };
  // Adds the store to the product ID: product 7 in store 3 becomes "3-7". Callers must pass the
  // plain ID, or it would get the prefix twice. Only the field `productId` is changed, not
  // `product_id`.
  if (stamped.productId) stamped.productId = `${appData.getStoreId()}-${stamped.productId}`;
  const experiment = Experiment.getActiveExperiment();
  if (experiment) Object.assign(stamped, { exp_name: experiment.name, exp_variant: experiment.variant });

  // The fields above are collected before this wait, so they describe the moment of the call even
  // if the version takes time to arrive. The event itself is therefore never sent synchronously.
  MoEngage.trackEvent(name, { ...stamped, fu_version: await getCodePushVersion() });
}

/**
 * Gives empty text for a product that isn't in the cache, so the category depends on what the app
 * has loaded.
 */
const categoryOf = (productId: Id): string => productCache.getItem(productId)?.category_type ?? '';

const cartItemFields = (item: CartItemModel): Attributes => ({
  productName: item.name,
  productId: item.entity_id,
  price: String(item.cart_subtotal),
  quantity: String(item.buy_qty),
  category_name: categoryOf(item.entity_id),
});

/**
 * A product has no quantity in the cart, so its minimum sale quantity is reported, both when it is
 * added and when it is removed. Missing values become empty text because `String(undefined)` would
 * send the word "undefined".
 */
const productInCart = (product: ProductModel): Attributes => ({
  quantity: String(product.min_sale_qty ?? ''),
  productName: product.name,
  productId: product.entity_id,
  price: String(product.final_price ?? ''),
});

/**
 * Writes both attributes on each call. A missing one is set to empty text, so pass both to keep
 * both.
 */
function setNativeInfo({ language, place }: { language?: string; place?: string }): void {
  service.setUserAttribute('native_language', language ?? '');
  service.setUserAttribute('place_of_origin', place ?? '');
}

export const MoEngageAnalytics = onlyIfTrackingEnabled({
  // ID, name and native info are sent only if present, so a missing one leaves the earlier
  // attribute as it is. Email, mobile and plan are written each time, with empty text for missing
  // values.
  setUser({ user }: { user: CustomerInfo }) {
    if (user.id) service.setUserId(String(user.id));
    if (user.name) {
      const { firstname, lastname } = splitFullName(user.name);
      service.setUserName(user.name);
      service.setFirstName(firstname);
      service.setLastName(lastname);
    }
    service.setEmail(user.email ?? '');
    service.setMobile(user.mobile ?? '');
    if (user.native_info) setNativeInfo(user.native_info);
    // Only the first subscription counts. Without one, both plan attributes become empty, so an
    // earlier plan doesn't remain.
    const plan = recordsOf(user.free_shipping_subscription)[0];
    service.setUserAttribute('vip_plan', String(plan?.product_id ?? ''));
    service.setUserAttribute('vip_expiry', plan?.end_at ?? '');
  },
  setNativeInfo,
  setUserLocation: () => service.setUserAttribute('city', appData.getCity()),
  setAppInfo() {
    service.setUserAttribute('device_id', getUniqueDeviceId());
    // This is a starting value that `setFuVersion` replaces. Call `setAppInfo` first, or it would
    // overwrite the real version with "0".
    service.setUserAttribute('fu_version', '0');
    service.setUserAttribute('app_version', getAppVersion());
    service.setUserAttribute('platform', device.operatingSystem);
  },
  setFuVersion: ({ fuVersion }: { fuVersion: string }) => service.setUserAttribute('fu_version', fuVersion),
  trackLogout: () => service.logout(),
  trackEvent,

  trackVipBannerClick: (click: { bannerRoute: string }) => trackEvent('Subscription Banner Clicked', { bannerRoute: click.bannerRoute }),
  async trackSubscriptionPriceClick({ productId }: { productId: Id }) {
    if (productId) await trackEvent('Subscription Price Clicked', { product_id: productId });
  },
  trackAddVipToCart: ({ plan, screen }: { plan: SubscriptionPlan; screen: string }) =>
    trackEvent('Add subscription to cart', {
      productName: plan.name,
      productId: plan.productId,
      price: plan.price,
      quantity: 1,
      route: screen,
    }),
  trackHomeTabClick: ({ tabName }: { tabName: string }) => trackEvent('Tab_Clicked', { tabName }),
  // Sends one event for each cart item, so an empty cart sends none. The promise resolves after
  // the last event.
  trackInitiateCheckout: ({ cart }: { cart: CartModel }) =>
    Promise.all(cart.products.map((item) => trackEvent('Initiated_Checkout', cartItemFields(item)))),
  trackViewCategory: ({ categoryName }: { categoryName: string }) => trackEvent('Category_Viewed', { categoryName }),
  trackViewProduct: ({ product }: { product: ProductModel }) =>
    trackEvent('Content_View', {
      productName: product.name,
      productId: product.entity_id,
      imageUrl: product.medium_image,
      inStock: String(product.in_stock),
      categoryName: product.category_type,
    }),
  trackSearch: ({ searchQuery }: { searchQuery: string }) => trackEvent('Search', { searchQuery }),
  trackRegistration: () => trackEvent('Registration', { pincode: appData.getPincode() }),
  trackAddToCart: ({ product }: { product: ProductModel }) =>
    trackEvent('Add to cart', { ...productInCart(product), category_name: product.category_type }),
  trackRemoveFromCart: ({ product }: { product: ProductModel }) => trackEvent('Remove_from_cart', productInCart(product)),
  trackAddToCartOrigin: ({ analyticsOrigin }: { analyticsOrigin: string }) => trackEvent('Add to cart Origin', { analyticsOrigin }),
  trackAddToCartOriginSearch: ({ analyticsOrigin, searchKey }: { analyticsOrigin: string; searchKey: string }) =>
    trackEvent('Add to cart Origin Search', { analyticsOrigin, searchKey }),
  async trackPurchase({ order, cart }: { order: OrderRecord; cart?: CartModel | null }) {
    // The calls start here, before the wait below. The price covers the whole quantity: 3 pieces
    // at 20 give 60.
    const items = recordsOf(order.order_items).map((item) =>
      trackEvent('Purchase_Item', {
        productId: item.product_id,
        productName: item.name,
        orderId: order.order_id,
        quantity: item.qty,
        price: Number(item.qty) * Number(item.price),
        category_name: categoryOf(item.product_id),
      }),
    );
    // The order is reported once more as a whole, next to the events of its items. The cart is
    // optional: without it, coupon and discount are empty. A discount of 0 is sent as empty text
    // too.
    await Promise.all([
      ...items,
      trackEvent('Purchase', {
        orderId: order.order_id,
        purchase: Number(order.subtotal),
        revenue: Number(order.order_total),
        paymentType: order.payment_type,
        couponApplied: cart?.coupon ?? '',
        discountValue: cart?.cartDiscount || '',
      }),
    ]);
  },
});
