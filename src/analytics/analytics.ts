/*
 * Distributes each tracking call to the modules for Firebase, MoEngage and Adjust, passing each
 * module only the data it uses. The object keeps no state and doesn't wait for delivery; event
 * names and payloads are mostly built in those modules. The decisions made here are which SDKs get
 * an event, which add-to-cart events apply, which orders of a purchase count, and that a checkout
 * needs a cart.
 */
import type { CartModel } from '@/core/records/cart';
import type { CustomerInfo } from '@/core/records/customer';
import type { SubscriptionPlan } from '@/core/records/plan';
import type { ProductModel } from '@/core/records/product';
import type { Amount, Id } from '@/core/records/server-values';

import { AdjustAnalytics } from './adjust-events';
import { FirebaseAnalytics } from './firebase';
import { MoEngageAnalytics } from './moengage';
import { onboarding } from './onboarding-funnel';
import type { OrderRecord } from './order-record';

interface AddToCart {
  product: ProductModel;
  screen?: string;
  /**
   * Used only for the Adjust event. Without a cart, that event has the value "0.00" and no
   * quantity.
   */
  cart?: CartModel | null;
  /** Where the customer found the product, for example "search" or "banner_CrabWeek". */
  analyticsOrigin?: string;
  /**
   * Has an effect only together with `analyticsOrigin`; alone it is ignored.
   */
  analyticsSearchKey?: string;
}

interface Purchase {
  /**
   * Null and undefined are treated like an empty list: nothing is logged.
   */
  orders: OrderRecord[] | null | undefined;
  cart?: CartModel | null;
}

/**
 * Sends each event to all SDKs that need it. Callers don't have to catch errors or check whether tracking is disabled,
 * because the modules of the SDKs do that.
 */
export const Analytics = {
  onboarding,

  setUser({ user }: { user: CustomerInfo }): void {
    FirebaseAnalytics.setUserInfo({ user });
    MoEngageAnalytics.setUser({ user });
  },
  // Takes no location, so the app data must already contain the new one when this is called.
  setUserLocation(): void {
    FirebaseAnalytics.setUserLocation();
    MoEngageAnalytics.setUserLocation();
  },
  setAppInfo(): void {
    MoEngageAnalytics.setAppInfo();
  },
  setAppVersion({ codePushVersion, appVersion }: { codePushVersion: string; appVersion: string }): void {
    FirebaseAnalytics.setAppVersion({ appVersion, fuVersion: codePushVersion });
    MoEngageAnalytics.setFuVersion({ fuVersion: codePushVersion });
  },
  trackLogout(): void {
    FirebaseAnalytics.trackLogout();
    MoEngageAnalytics.trackLogout();
  },

  trackHomeTabClick(click: { tabName: string }): void {
    FirebaseAnalytics.trackHomeTabClick(click);
    MoEngageAnalytics.trackHomeTabClick(click);
  },
  trackFTULanding({ country }: { country: string }): void {
    FirebaseAnalytics.trackFTULanding();
    AdjustAnalytics.trackFTULanding({ country });
  },
  trackCategoryClick({ categoryName, categoryId, route }: { categoryName: string; categoryId: Id; route: string }): void {
    FirebaseAnalytics.trackCategoryClick({ categoryName, categoryId });
    AdjustAnalytics.trackCategoryCardClick({ categoryId, route });
  },
  trackViewCategory(view: { categoryName: string }): void {
    MoEngageAnalytics.trackViewCategory(view);
  },
  trackViewProduct(view: { product: ProductModel }): void {
    FirebaseAnalytics.trackViewItem(view);
    MoEngageAnalytics.trackViewProduct(view);
  },
  trackProductShare({ product, city }: { product: ProductModel; city: string }): void {
    FirebaseAnalytics.trackWhatsappShare({ city, productId: product.entity_id });
    AdjustAnalytics.trackProductShare({ product });
  },
  trackSearch({ searchQuery }: { searchQuery: string }): void {
    FirebaseAnalytics.trackSearch(searchQuery);
    MoEngageAnalytics.trackSearch({ searchQuery });
    AdjustAnalytics.trackSearch({ search: searchQuery });
  },

  trackVipBannerClick(click: { bannerRoute: string }): void {
    MoEngageAnalytics.trackVipBannerClick(click);
  },
  // An empty product ID is passed on as it is and leads to no events.
  trackSubscriptionPriceClick(click: { productId: Id }): void {
    FirebaseAnalytics.trackSubscriptionPriceClick(click);
    MoEngageAnalytics.trackSubscriptionPriceClick(click);
  },
  trackAddVipToCart(added: { plan: SubscriptionPlan; screen: string }): void {
    MoEngageAnalytics.trackAddVipToCart(added);
    AdjustAnalytics.trackAddSubscriptionPlan(added);
  },

  // Firebase and MoEngage get up to three events. Origin "search" with key "prawn" logs the origin
  // with its key, the origin alone, and the product. An origin without a key logs the last two,
  // and no origin logs just the product. Adjust gets one event in each case.
  trackAddToCart({ product, screen, cart, analyticsOrigin, analyticsSearchKey }: AddToCart): void {
    if (analyticsOrigin && analyticsSearchKey) {
      const origin = { analyticsOrigin, searchKey: analyticsSearchKey };
      FirebaseAnalytics.trackAddToCartOriginSearch(origin);
      MoEngageAnalytics.trackAddToCartOriginSearch(origin);
    }
    if (analyticsOrigin) {
      FirebaseAnalytics.trackAddToCartOrigin({ analyticsOrigin });
      MoEngageAnalytics.trackAddToCartOrigin({ analyticsOrigin });
    }
    FirebaseAnalytics.trackAddToCart({ product });
    MoEngageAnalytics.trackAddToCart({ product });
    AdjustAnalytics.trackAddToCart({ product, screen, cart });
  },
  trackRemoveFromCart(removed: { product: ProductModel }): void {
    FirebaseAnalytics.trackRemoveFromCart(removed);
    MoEngageAnalytics.trackRemoveFromCart(removed);
  },
  trackInitiateCheckout({ cart }: { cart: CartModel | null | undefined }): void {
    // Without a cart there is nothing to describe, so no SDK gets an event.
    if (!cart) return;
    MoEngageAnalytics.trackInitiateCheckout({ cart });
    FirebaseAnalytics.trackCheckout({ cart });
    AdjustAnalytics.trackInitiateCheckout({ cart });
  },
  // A single order is logged whatever its type, so a lone "child" counts as a purchase. With two
  // or more orders, only those of type "parent" are logged; if there is none, nothing is.
  trackPurchase({ orders, cart }: Purchase): void {
    // For a split order, the list contains the whole order (the parent) and its parts. Log only the parent, or the revenue counts twice.
    const bought = orders && orders.length > 1 ? orders.filter((order) => order.type === 'parent') : (orders ?? []);
    for (const order of bought) {
      FirebaseAnalytics.trackPurchase({ order });
      // Only MoEngage gets the cart, which provides details that the order lacks, such as the
      // coupon FISH10. The same cart is used for each logged order.
      MoEngageAnalytics.trackPurchase({ order, cart });
      AdjustAnalytics.trackPurchase({ order });
    }
  },
  // Firebase gets only the payment method. The amount and the gateway go to Adjust alone.
  trackRetryPayment(retry: { paymentMethod: string; amountToPay?: Amount; paymentGateway?: string }): void {
    FirebaseAnalytics.trackEvent('retry_payment', { payment_type: retry.paymentMethod });
    AdjustAnalytics.trackViewRetryPayment(retry);
  },

  /** Returns a label for where the customer found a product, for example "banner_CrabWeek". */
  generateAddToCartOrigin({ source, value }: { source: string; value?: Id | null }): string {
    // Removes tabs and line breaks as well as spaces. The number 0 is kept, because it becomes the
    // non-empty text "0": source "banner" then gives "banner_0".
    const label = String(value ?? '').replace(/\s/g, '');
    return label ? `${source}_${label}` : source;
  },
};
