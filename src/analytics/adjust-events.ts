import { merge } from 'es-toolkit/object/merge';

import { appData } from '@/core/app-data';
import { PaymentCodes } from '@/core/constants';
import { ProductService } from '@/core/product-service';
import type { BannerItem } from '@/core/records/banner';
import type { CartModel } from '@/core/records/cart';
import type { CustomerInfo } from '@/core/records/customer';
import type { SubscriptionPlan } from '@/core/records/plan';
import type { ProductModel } from '@/core/records/product';
import { recordsOf, type Amount, type Id } from '@/core/records/server-values';

import { AdjustService } from './adjust';
import { isFirstPurchase } from './first-purchase';
import type { OrderRecord } from './order-record';
import { withoutErrors } from './sdk-calls';

type ContextField = 'user_id' | 'date_a' | 'date_b' | 'city' | 'currency';
type Field =
  | ContextField
  | 'category'
  | 'content'
  | 'content_category'
  | 'content_feed_id'
  | 'content_feed_ids'
  | 'content_id'
  | 'content_ids'
  | 'content_name'
  | 'content_source'
  | 'contents'
  | 'country'
  | 'email'
  | 'exp_name'
  | 'exp_variant'
  | 'instock'
  | 'name'
  | 'num_items'
  | 'payment_type'
  | 'phone'
  | 'price'
  | 'product_id'
  | 'quantity'
  | 'receipt_id'
  | 'recipient_id'
  | 'revenue'
  | 'route'
  | 'search'
  | 'sort_order'
  | 'value';
/** The fields of an event. A field without a value, or with the value 0 or false, is not sent. */
type Fields = Partial<Record<Field, unknown>>;

interface EventKind {
  token: string;
  /** Sent as "event_type". Events without a type are identified by their token alone. */
  type?: string;
  context?: readonly ContextField[];
}

const BASE = ['user_id', 'date_a', 'city', 'currency'] as const;
const BASE_B = [...BASE, 'date_b'] as const;
const REVENUE = { revenueKey: 'revenue', transactionIdKey: 'receipt_id' };

const _getCurrentTimeStamp = (): string => new Date().toISOString().slice(0, 19).replace('T', ' ');

const readContext: Record<ContextField, () => unknown> = {
  user_id: () => appData.getUserInfo()?.id,
  date_a: _getCurrentTimeStamp,
  date_b: _getCurrentTimeStamp,
  city: () => appData.getCity(),
  currency: () => appData.getCurrencyCode(),
};

function send({ token, type, context = BASE }: EventKind, fields: Fields = {}, revenue?: typeof REVENUE): void {
  const common = Object.fromEntries(context.map((field) => [field, readContext[field]()]));
  AdjustService.trackEvent(token, { event_type: type, ...common, ...fields }, revenue);
}

/** Returns a function that sends an event. `fields` derives the event's fields from the function's argument. */
const event =
  <Argument>(kind: EventKind, fields: (argument: Argument) => Fields) =>
  (argument: Argument): void =>
    send(kind, fields(argument));

const _generateProductFeedId = (id: Id | undefined): string => (id ? `${appData.getStoreId()}-${id}` : '');
const _addProductFeedIdInArrayOfIds = (ids: Id[]): string[] => ids.map(_generateProductFeedId);

function twoDecimals(value: Amount | null | undefined): string {
  const amount = Number.parseFloat(String(value));
  return Number.isFinite(amount) ? amount.toFixed(2) : '';
}

const yesOrNo = (value: boolean): string => (value ? 'yes' : 'no');

function fnProductPayload({ product, screen, cart }: { product: ProductModel; screen?: string; cart?: CartModel | null }): Fields {
  const item = cart?.products.find(({ entity_id }) => String(entity_id) === String(product.entity_id));
  return {
    content_category: product.category_type,
    content_id: product.entity_id,
    content_feed_id: _generateProductFeedId(product.entity_id),
    value: (item?.cart_total ?? 0).toFixed(2),
    instock: String(product.in_stock),
    content_name: product.name,
    quantity: ProductService.getProductBuyQty(cart?.products, product.entity_id),
    content_source: screen,
  };
}

function fnCartPayload({ cart }: { cart: CartModel }): Fields {
  const ids = cart.products.map((item) => item.entity_id);
  return {
    content_category: cart.products.map((item) => item.category_type),
    content_ids: ids,
    content_feed_ids: _addProductFeedIdInArrayOfIds(ids),
    value: cart._cartTotal,
    instock: 'yes',
    contents: cart.products.map(({ entity_id: id, cart_total: price, qty: quantity, name }) => ({
      id,
      price,
      quantity,
      name,
    })),
    num_items: cart.itemCount,
  };
}

function fnPurchasePayload({ order }: { order: OrderRecord }): Fields {
  const items = recordsOf(order.order_items);
  const ids = items.map((item) => item.product_id);
  return {
    revenue: order.order_total,
    price: order.subtotal,
    payment_type: order.payment_type,
    receipt_id: order.order_id,
    content_ids: ids,
    content_feed_ids: _addProductFeedIdInArrayOfIds(ids),
    contents: items.map(({ product_id: id, price, qty: quantity, name, sku }) => ({ id, price, quantity, name, sku })),
  };
}

function trackPurchase({ order }: { order: OrderRecord }): void {
  const purchase = fnPurchasePayload({ order });
  const quickCommerce = appData.getIsVoskServiceAvailable() && {
    exp_name: 'vosk-quick-commerce',
    exp_variant: String(appData.getSmallestSlotWindow()),
  };
  send({ token: 'we5r0t', type: 'Purchase' }, { ...purchase, ...quickCommerce }, REVENUE);
  send({ token: 'zx4c9v', type: 'PurchaseU' }, purchase, REVENUE);
  if (isFirstPurchase(appData.getUserInfo())) {
    send({ token: 'mk8i3o', type: 'NewUserPurchase', context: ['user_id', 'date_a', 'city'] });
  } else {
    send({ token: 'qw7e2r', type: 'RepeatPurchase' }, purchase, REVENUE);
  }
}

const bannerEvents: Record<string, EventKind | undefined> = {
  banner: { token: 'pk5j1h', type: 'ClickBannerCard' },
  promotion: { token: 'mn3b8l', type: 'ClickPromotionCard' },
  bottom_banner: { token: 'gt6f0d', type: 'ClickBottomBannerCard' },
  // The space at the end is intended: the existing reports use this event name.
  sub_banner: { token: 'sa2w7q', type: 'ClickSubBannerCard ' },
};

function trackBannerClick(banner: BannerItem, position: number): void {
  const kind = bannerEvents[banner.type ?? ''];
  if (!kind) return;
  const clicked: Fields = merge(
    {
      content_id: banner.product_id,
      content_feed_id: banner.product_id,
      content: { product_id: banner.product_id, banner_id: banner.popup?.id ?? '', image_url: banner.img },
      route: 'Home',
      sort_order: String(position),
    },
    banner.adjustPayload ?? {},
  );
  const { content_id, content_feed_id, content, route, sort_order, content_source, content_name } = clicked;
  const fields: Fields = { content_category: 'Click', content_id, content_feed_id, content, route, sort_order };
  if (banner.type === 'sub_banner') {
    Object.assign(fields, { content_name, content_source });
    // CustomerGlu campaigns set their own category.
    if (content_source === 'customerglu') fields.content_category = clicked.content_category;
  }
  send(kind, fields);
}

/** The time and the customer's city at the start of the latest product view. Cleared when a product view ends. */
let productView: { openedAt?: string; city?: string } = {};

const retryCategories: Record<string, string | undefined> = {
  online: 'RetryPayment',
  [PaymentCodes.CASH_ON_DELIVERY]: 'CashOnDelivery',
  cancel: 'CancelOrder',
};

const pageView = (token: string, type: string) =>
  event<{ route: string }>({ token, type, context: BASE_B }, ({ route }) => ({ content_category: 'View', route }));

const addressView = (token: string, type: string) =>
  event<{ addressStatus: 'create' | 'edit' }>({ token, type, context: BASE_B }, ({ addressStatus }) => ({
    content_category: 'View',
    content_id: addressStatus,
  }));

const ftuAction = (token: string, type: string) =>
  event<{ contentId?: string; content?: unknown }>({ token, type, context: ['date_a'] }, ({ contentId, content }) => ({
    content_category: 'Click',
    content_id: contentId,
    content,
  }));

const cartEvent = (token: string, type: string) => event<{ cart: CartModel }>({ token, type }, fnCartPayload);
const trackPaymentInfo = cartEvent('cx3z8a', 'AddPaymentInfo');

export const AdjustAnalytics = withoutErrors({
  trackPurchase,

  trackViewContentStart() {
    productView = { openedAt: _getCurrentTimeStamp(), city: appData.getCity() };
  },
  trackViewContentEnd(product: ProductModel) {
    const { openedAt, city } = productView;
    productView = {};
    send(
      { token: 'yu8i3o', context: ['user_id', 'date_b', 'currency'] },
      {
        date_a: openedAt,
        city,
        content_category: product.category_type,
        content_id: product.entity_id,
        content_feed_id: _generateProductFeedId(product.entity_id),
        value: twoDecimals(product.price),
        instock: yesOrNo(product.in_stock),
        content_name: product.name,
      },
    );
  },
  trackAddToCart: event({ token: 'lk9j4h', type: 'AddToCart' }, fnProductPayload),
  trackInitiateCheckout: cartEvent('vb1n6m', 'InitiateCheckout'),
  trackAddPaymentInfo(cart: CartModel | null | undefined) {
    if (cart) trackPaymentInfo({ cart });
  },
  trackReviewPageView: event<{ cart: CartModel; route: string }>(
    { token: 'zs6x1w', type: 'ViewReview', context: BASE_B },
    ({ cart, route }) => {
      const ids = cart.products.map((item) => item.entity_id);
      return {
        content_category: 'View',
        contents: cart.products.map(({ entity_id: id, name, qty, cart_total: price }) => ({
          id,
          name,
          quantity: Number(qty),
          price,
        })),
        content_ids: ids,
        content_feed_ids: _addProductFeedIdInArrayOfIds(ids),
        route,
      };
    },
  ),

  trackTopProductsClick: event<{ content_id: Id; content: unknown; route: string }>(
    { token: 'as4d9f', type: 'ClickTopProductCard' },
    ({ content_id, content, route }) => ({
      content_category: 'Click',
      content_id,
      content_feed_id: _generateProductFeedId(content_id),
      content,
      route,
    }),
  ),
  trackCategoryCardClick: event<{ categoryId: Id; route: string }>(
    { token: 'gh6j1k', type: 'ClickCategoryCard' },
    ({ categoryId, route }) => ({
      content_category: 'Click',
      content_id: categoryId,
      content_feed_id: categoryId,
      content: { product_id: categoryId },
      route,
    }),
  ),
  trackBannerClick,
  trackSelectDeliverySlot: event<{ slot: { name: string; value: string; store: string }; route: string }>(
    { token: 'zl3x8c', type: 'SelectDeliverySlot', context: BASE_B },
    ({ slot, route }) => ({
      content_category: 'Select',
      content: slot,
      content_id: slot.value,
      content_feed_id: slot.value,
      route,
    }),
  ),
  trackSelectAddressPageView: event<{ addressId: Id; route: string }>(
    { token: 'vn5b0m', type: 'SelectAddress', context: BASE_B },
    ({ addressId, route }) => ({
      content_category: 'Select',
      content_id: addressId,
      content_feed_id: addressId,
      route,
    }),
  ),
  trackPromoCodeClick: event<{
    couponCode: string;
    couponStatus: 'valid' | 'invalid';
    orderData?: { grandTotal?: Amount; discount?: { formated_value?: string } | null } | null;
    route: string;
  }>({ token: 'qa2z7w', type: 'ApplyPromoCode' }, ({ couponCode, couponStatus, orderData, route }) => ({
    content_category: 'Click',
    content: {
      grand_total: String(orderData?.grandTotal ?? ''),
      promoCodeStatus: couponStatus,
      discount: orderData?.discount?.formated_value ?? '',
    },
    content_id: couponCode,
    content_feed_id: couponCode,
    route,
  })),
  trackSelectPaymentMethod: event<{
    paymentMethod: string;
    paymentGateway?: string;
    orderId?: Id;
    screenName: string;
    page: 'review' | 'retry';
  }>({ token: 'sx4e9d', type: 'SelectPaymentMethod', context: BASE_B }, ({ paymentMethod, paymentGateway, orderId, screenName, page }) => ({
    content_category: 'Select',
    content_id: paymentMethod,
    content_feed_id: paymentGateway,
    route: screenName,
    content: { page },
    receipt_id: orderId,
  })),
  trackProductShare: event<{ product: ProductModel }>({ token: 'cr6f1v', type: 'ClickProductShareBtn' }, ({ product }) => ({
    content_category: 'Click',
    category: product.category_type,
    product_id: product.entity_id,
    price: twoDecimals(product.price),
    instock: yesOrNo(product.in_stock),
    name: product.name,
  })),
  trackPgSdkCloseButton: event<{ paymentGateway: string }>({ token: 'tg8b3y', type: 'PgSdkCloseButton' }, ({ paymentGateway }) => ({
    content_category: 'Click',
    content_feed_id: paymentGateway,
  })),
  trackFAQPageItemClick: event<{ faqTopic: string; route: string }>(
    { token: 'hn0u5j', type: 'ClickFAQItem', context: BASE_B },
    ({ faqTopic, route }) => ({ content_category: 'Click', content_id: faqTopic, content: faqTopic, route }),
  ),
  trackAddSubscriptionPlan: event<{ plan: SubscriptionPlan; screen: string }>(
    { token: 'mi2k7o', type: 'AddSubscriptionPlan' },
    ({ plan, screen }) => ({
      content_category: 'Select',
      content_id: plan.productId,
      content_feed_id: _generateProductFeedId(plan.productId),
      value: plan.price,
      content_name: plan.name,
      quantity: 1,
      route: screen,
    }),
  ),
  trackSubscriptionBannerClick: event<{ route: string }>({ token: 'lp4q9a', type: 'SubscriptionBannerClick' }, ({ route }) => ({
    content_category: 'Click',
    route,
  })),

  trackAddressMapView: addressView('ed8c3r', 'ViewAddressMapScreen'),
  trackAddressFormView: addressView('fv0t5g', 'ViewAddressForm'),
  trackCategoryPageView: event<{ categoryName: string; subCategoryId?: Id; route: string }>(
    { token: 'by2h7n', type: 'ViewCategoryPage', context: BASE_B },
    ({ categoryName, subCategoryId, route }) => ({
      content_category: 'View',
      content: categoryName,
      content_id: String(subCategoryId ?? ''),
      route,
    }),
  ),
  trackViewRetryPayment: event<{ paymentMethod: string; amountToPay?: Amount; paymentGateway?: string }>(
    { token: 'uj4m9i', type: 'ViewRetryPaymentPage', context: BASE_B },
    ({ paymentMethod, amountToPay, paymentGateway }) => ({
      content_category: retryCategories[paymentMethod],
      revenue: String(amountToPay ?? ''),
      content_feed_id: paymentGateway,
      recipient_id: appData.getUserInfo()?.id,
    }),
  ),
  trackViewOrderTracking: event<{ orderID?: Id; status?: string }>(
    { token: 'ko6l1p', type: 'ViewOrderTrackingMap', context: BASE_B },
    ({ orderID, status }) => ({ content_id: orderID, content_source: status }),
  ),
  trackHomePageView: pageView('qz8a3s', 'ViewHomePage'),
  trackPurchasePageView: pageView('wx0d5e', 'ViewPurchasePage'),
  trackFAQPageView: pageView('rc2f7t', 'ViewFAQ'),
  trackContactUsPageView: pageView('gv4y9b', 'ViewContactUs'),

  trackRegistration: event<{ userInfo: CustomerInfo }>({ token: 'ui7o2p', type: 'Registration', context: ['date_a'] }, ({ userInfo }) => ({
    user_id: userInfo.id,
    name: userInfo.name,
    email: userInfo.email,
    phone: userInfo.mobile,
  })),
  trackSearch: event<{ search: string }>({ token: 'pl0q5a', type: 'Search', context: ['user_id', 'date_a'] }, ({ search }) => ({ search })),

  trackAppOpen: () => send({ token: 'zw2s7x', context: ['city', 'date_a'] }),
  trackFTULanding: event<{ country: string }>({ token: 'ed4r9c', type: 'ViewFtuLandingPage', context: [] }, ({ country }) => ({ country })),
  // Has the same token as trackFTULanding, but no type.
  trackFTULandingInput: event<{
    content_id?: string;
    content_name?: string;
    contentCategory?: string;
    value?: unknown;
  }>({ token: 'ed4r9c', context: [] }, ({ content_id, content_name, contentCategory, value }) => ({
    content_id,
    content_name,
    content_category: contentCategory,
    value,
  })),
  trackFTUCityInput: event<{ city?: string; country: string }>({ token: 'fg6t1v', context: [] }, ({ city, country }) => ({
    content_id: country,
    content_name: city,
  })),
  trackFTULocalityInput: event<{ countryCode?: string; subLocation?: string; localityName?: string }>(
    { token: 'bh8y3n', context: [] },
    ({ countryCode, subLocation, localityName }) => ({
      content_id: countryCode,
      content_name: subLocation,
      content_category: localityName,
    }),
  ),
  trackFtuLandingPageAction: ftuAction('uj0k5m', 'ClickFtuLandingPgAction'),
  trackFtuCityPageAction: ftuAction('io2l7p', 'ClickFtuCityPgAction'),
  trackFtuLocalityPageAction: ftuAction('qs4a9z', 'ClickFtuLocalityPgAction'),
  trackFtuRegionSelect: event<{ city: string }>({ token: 'wd6e1x', type: 'ClickFtuRegionPgAction', context: ['date_a'] }, ({ city }) => ({
    content_category: 'Click',
    content_id: city,
  })),
  trackOnboardingEvents: event<{ content_name: string; content_source?: unknown; content_id?: unknown }>(
    { token: 'hu6n1j', type: 'ATTPopup' },
    ({ content_name, content_source, content_id }) => ({ content_name, content_source, content_id }),
  ),
});
