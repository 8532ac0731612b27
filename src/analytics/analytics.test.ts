/*
 * Calls the analytics methods and compares the exact events that arrive at three sinks:
 * `analytics` for Firebase, `engagement` for MoEngage and `attribution` for Adjust. Every sink
 * writes to one list on `window`. `getLoggedEvents` empties that list, runs an action, waits for
 * the delayed events and groups the result by sink. The product, cart, customer and order below
 * are shared by the cases, and their amounts differ on purpose from field to field, so an expected
 * number shows which field an event uses. App data is global state, so it is set again before each
 * test.
 */
import { appData } from '@/core/app-data';
import { productCache } from '@/core/product-cache';
import type { BannerItem } from '@/core/records/banner';
import type { CartModel } from '@/core/records/cart';
import type { CustomerInfo } from '@/core/records/customer';
import type { ProductModel } from '@/core/records/product';
import { productAnalytics } from '@/platform/analytics';
import { attribution } from '@/platform/attribution';
import { engagement } from '@/platform/engagement';

import { AdjustService } from './adjust';
import { AdjustAnalytics } from './adjust-events';
import { Analytics } from './analytics';
import { FirebaseAnalytics } from './firebase';
import { MoEngage } from './moengage';
import type { OrderRecord } from './order-record';

jest.mock('@/core/api', () => ({ Api: { post: jest.fn(async () => ({})) } }));
// Jest moves `jest.mock` above the imports, so the factory loads the real module itself. Only
// `DISABLE_TRACKING` is replaced; the other settings keep their real values.
jest.mock('@/core/env-config', () => {
  const actual = jest.requireActual('@/core/env-config');
  return { ...actual, EnvConfig: { ...actual.EnvConfig, DISABLE_TRACKING: false } };
});

beforeAll(() => {
  MoEngage.initialize();
  AdjustService.initialize();
});

type LoggedEvents = [name: string, payload: unknown][];

/** MoEngage and Adjust receive events with a delay, after the version of the over-the-air update has been read. */
const settled = () => new Promise((resolve) => setTimeout(resolve, 5));

/**
 * The result has a key only for a sink that received something, so `{}` means that no SDK got an
 * event. Within a sink the events keep the order in which they arrived; the order between sinks is
 * lost.
 */
async function getLoggedEvents(act: () => void): Promise<Record<string, LoggedEvents>> {
  // A new list for each call keeps events of earlier tests out of the result.
  window.__KELVARO_EVENTS__ = [];
  act();
  // Without this wait, the MoEngage and Adjust events would be missing from the result.
  await settled();
  const logged: Record<string, LoggedEvents> = {};
  for (const { sink, name, payload } of window.__KELVARO_EVENTS__) (logged[sink] ??= []).push([name, payload]);
  return logged;
}

/**
 * `price` and `final_price` differ: view and add-to-cart events contain 349, while the Adjust
 * events for a share or a product view contain 399.50. The minimum quantity of 0.5 appears only in
 * the MoEngage add-to-cart event; Firebase gets a quantity of 1.
 */
const prawns = {
  entity_id: '245',
  name: 'Prawns',
  category_type: 'Seafood',
  price: '399.5',
  final_price: 349,
  min_sale_qty: 0.5,
  in_stock: true,
  medium_image: 'prawns.png',
} as ProductModel;
/**
 * `qty` and `buy_qty` differ, as do the line's subtotal and total. At checkout, MoEngage gets
 * price 798 and quantity 2, and Firebase gets price 798 and quantity 1. The `contents` for Adjust
 * have price 698 and quantity "1.0".
 */
const cart = {
  itemCount: 2,
  _cartTotal: 698,
  coupon: 'FISH10',
  cartDiscount: 0,
  products: [
    {
      entity_id: '245',
      name: 'Prawns',
      category_type: 'Seafood',
      qty: '1.0',
      buy_qty: 2,
      cart_subtotal: 798,
      cart_total: 698,
    },
  ],
} as CartModel;
/**
 * The name has three words to show how it is split: the first becomes the first name, and the rest
 * together become the last name. `native_info` has no place of origin, so that attribute is
 * expected as an empty text.
 */
const customer: CustomerInfo = {
  id: 9,
  logged_in: 1,
  name: 'Asha Devi Rao',
  email: 'asha@example.com',
  mobile: '9000000001',
  native_info: { language: 'Tamil' },
  free_shipping_subscription: [{ product_id: 77, end_at: '2027-01-01' }],
};
/**
 * The total of 748 is the subtotal of 698 plus 50 for shipping. The item's own ID (5) differs from
 * its product ID (245): the Firebase purchase uses the former, MoEngage and Adjust the latter.
 */
const order: OrderRecord = {
  order_id: 'K1',
  order_total: '748.00',
  subtotal: '698.00',
  shipping_amount: '50.00',
  payment_type: 'online',
  order_items: [{ itemId: '5', product_id: '245', name: 'Prawns', price: '349.00', qty: '2', sku: 'PR' }],
};

// The fields that most MoEngage and Adjust events contain. Each case below adds the fields of its own event.
const moEngageFields = { city: 'Chennai', fu_version: '0' };
/**
 * The time and the device ID vary between runs, so they are matched by pattern: the date by its
 * format, the device ID by being non-empty.
 */
const adjustFields = {
  user_id: '9',
  date_a: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/),
  city: 'Chennai',
  currency: 'INR',
  medium: 'Android',
  device_id: expect.stringMatching(/./),
  fu_version: '0',
};
/**
 * Builds the expected Adjust event from its type and its own fields, which take precedence over
 * the common ones. `rest` holds expectations outside the parameters, such as the revenue of a
 * purchase.
 */
const sent = (type: string, fields: Record<string, string>, rest = {}) => {
  const callbackParameters = { event_type: type, ...adjustFields, ...fields };
  // Partner parameters are the callback parameters without `device_id` and `name`. For a shared
  // product, for example, "Prawns" is expected as `name` in the callback parameters only.
  const { device_id: _, name: _name, ...partnerParameters } = callbackParameters as Record<string, unknown>;
  // The event may have other top-level properties, but both parameter objects are compared in
  // full, so an unexpected parameter fails the test.
  return [type, expect.objectContaining({ callbackParameters, partnerParameters, ...rest })];
};

// Some tests change the city or the customer, so each test starts from these values again. Store
// ID 7 is the prefix in IDs such as "7-245".
beforeEach(() => {
  appData.setCountry('IN');
  appData.setCity('Chennai');
  appData.setLocality('Adyar');
  appData.setPincode('600020');
  appData.setStoreId(7);
  appData.setUserInfo(customer);
  productCache.cacheItem(prawns);
});
// Puts back the SDK methods that a test has replaced with failing ones, so that later tests log
// events again.
afterEach(() => jest.restoreAllMocks());

const productEvent = {
  currency: 'INR',
  items: [{ item_id: '245', item_name: 'Prawns', item_category: 'Seafood', price: 349, quantity: 1 }],
  value: 349,
};
/**
 * The item price is the line's subtotal (798), whereas `value` is the cart total (698).
 */
const cartEvent = {
  currency: 'INR',
  items: [{ item_id: '245', item_name: 'Prawns', price: 798, quantity: 1 }],
  value: 698,
};
/**
 * `coupon` stays empty although the cart has FISH10; in the purchase case below, that code is
 * expected only in the MoEngage event. The amounts are numbers here, although the order has them
 * as text.
 */
const purchase = {
  affiliation: 'Affiliation',
  coupon: '',
  currency: 'INR',
  transaction_id: 'K1',
  shipping: 50,
  tax: 0,
  value: 748,
};
/**
 * `revenue` includes shipping and `price` doesn't. `contents` is the JSON text of the single item
 * as an object, not an array.
 */
const adjustPurchase = {
  revenue: '748.00',
  price: '698.00',
  payment_type: 'online',
  receipt_id: 'K1',
  content_ids: '245',
  content_feed_ids: '7-245',
  contents: '{"id":"245","price":"349.00","quantity":"2","name":"Prawns","sku":"PR"}',
};
/**
 * The same revenue and deduplication ID, taken from the order's total and ID, are expected on all
 * three Adjust events of a purchase.
 */
const revenue = { revenue: { amount: 748, currency: 'INR' }, deduplicationId: 'K1' };

// Each row has a description, the action and the expected events per sink. A sink that a row
// leaves out must receive nothing: a viewed product, for example, must not reach Adjust.
test.each<[string, () => void, Record<string, unknown[]>]>([
  [
    'a viewed product',
    () => Analytics.trackViewProduct({ product: prawns }),
    {
      analytics: [['view_item', productEvent]],
      engagement: [
        [
          'Content_View',
          {
            ...moEngageFields,
            productName: 'Prawns',
            productId: '7-245',
            imageUrl: 'prawns.png',
            inStock: 'true',
            categoryName: 'Seafood',
          },
        ],
      ],
    },
  ],
  [
    'a search',
    () => Analytics.trackSearch({ searchQuery: 'crab' }),
    {
      analytics: [['search', { search_term: 'crab' }]],
      engagement: [['Search', { ...moEngageFields, searchQuery: 'crab' }]],
      attribution: [
        [
          'Search',
          expect.objectContaining({
            partnerParameters: {
              event_type: 'Search',
              user_id: '9',
              date_a: adjustFields.date_a,
              search: 'crab',
              medium: 'Android',
              fu_version: '0',
            },
          }),
        ],
      ],
    },
  ],
  [
    'a product added to the cart from a search',
    () =>
      Analytics.trackAddToCart({
        product: prawns,
        screen: 'Search',
        cart,
        analyticsOrigin: 'search',
        analyticsSearchKey: 'prawn',
      }),
    {
      analytics: [
        ['add_to_cart_origin_search', { analyticsOrigin: 'search', searchKey: 'prawn' }],
        ['add_to_cart_origin', { analyticsOrigin: 'search' }],
        ['add_to_cart', productEvent],
      ],
      engagement: [
        ['Add to cart Origin Search', { ...moEngageFields, analyticsOrigin: 'search', searchKey: 'prawn' }],
        ['Add to cart Origin', { ...moEngageFields, analyticsOrigin: 'search' }],
        [
          'Add to cart',
          {
            ...moEngageFields,
            quantity: '0.5',
            productName: 'Prawns',
            productId: '7-245',
            price: '349',
            category_name: 'Seafood',
          },
        ],
      ],
      attribution: [
        sent('AddToCart', {
          content_category: 'Seafood',
          content_id: '245',
          content_feed_id: '7-245',
          value: '698.00',
          instock: 'true',
          content_name: 'Prawns',
          quantity: '2',
          content_source: 'Search',
        }),
      ],
    },
  ],
  [
    'a product added on the home screen while the cart is unknown',
    () => Analytics.trackAddToCart({ product: prawns, screen: 'Home', cart: null, analyticsSearchKey: 'prawn' }),
    {
      analytics: [['add_to_cart', productEvent]],
      engagement: [['Add to cart', expect.objectContaining({ productId: '7-245' })]],
      attribution: [
        // No quantity, because the Adjust event takes it from the cart.
        sent('AddToCart', {
          content_category: 'Seafood',
          content_id: '245',
          content_feed_id: '7-245',
          value: '0.00',
          instock: 'true',
          content_name: 'Prawns',
          content_source: 'Home',
        }),
      ],
    },
  ],
  [
    'the start of a checkout',
    () => Analytics.trackInitiateCheckout({ cart }),
    {
      analytics: [['begin_checkout', cartEvent]],
      engagement: [
        [
          'Initiated_Checkout',
          {
            ...moEngageFields,
            productName: 'Prawns',
            productId: '7-245',
            price: '798',
            quantity: '2',
            category_name: 'Seafood',
          },
        ],
      ],
      attribution: [
        sent('InitiateCheckout', {
          content_category: 'Seafood',
          content_ids: '245',
          content_feed_ids: '7-245',
          value: '698',
          instock: 'yes',
          contents: '{"id":"245","price":698,"quantity":"1.0","name":"Prawns"}',
          num_items: '2',
        }),
      ],
    },
  ],
  [
    'an order of a returning customer',
    () => Analytics.trackPurchase({ orders: [{ ...order, type: 'child' }], cart }),
    {
      analytics: [
        [
          'purchase',
          {
            ...purchase,
            items: [{ item_id: '5', item_name: 'Prawns', price: 698, quantity: 2, item_variant: 'PR' }],
          },
        ],
      ],
      engagement: [
        [
          'Purchase_Item',
          {
            ...moEngageFields,
            productId: '7-245',
            productName: 'Prawns',
            orderId: 'K1',
            quantity: '2',
            price: 698,
            category_name: 'Seafood',
          },
        ],
        [
          'Purchase',
          {
            ...moEngageFields,
            orderId: 'K1',
            purchase: 698,
            revenue: 748,
            paymentType: 'online',
            couponApplied: 'FISH10',
            discountValue: '',
          },
        ],
      ],
      attribution: [
        sent('Purchase', adjustPurchase, revenue),
        sent('PurchaseU', adjustPurchase, revenue),
        sent('RepeatPurchase', adjustPurchase, revenue),
      ],
    },
  ],
  [
    'a shared product',
    () => Analytics.trackProductShare({ product: prawns, city: 'Chennai' }),
    {
      analytics: [
        ['product_url_whatsapp_share', { city: 'Chennai', product: '245' }],
        ['share', { method: 'WhatsApp', content_type: 'URL', item_id: '245' }],
      ],
      attribution: [
        sent('ClickProductShareBtn', {
          content_category: 'Click',
          category: 'Seafood',
          product_id: '245',
          price: '399.50',
          instock: 'yes',
          name: 'Prawns',
        }),
      ],
    },
  ],
  [
    'a membership plan added to the cart',
    () =>
      Analytics.trackAddVipToCart({
        plan: { productId: 77, name: 'Gold', price: '199', mrp: '299', subText: '' },
        screen: 'Cart',
      }),
    {
      engagement: [
        [
          'Add subscription to cart',
          { ...moEngageFields, productName: 'Gold', productId: '7-77', price: '199', quantity: 1, route: 'Cart' },
        ],
      ],
      attribution: [
        sent('AddSubscriptionPlan', {
          content_category: 'Select',
          content_id: '77',
          content_feed_id: '7-77',
          value: '199',
          content_name: 'Gold',
          quantity: '1',
          route: 'Cart',
        }),
      ],
    },
  ],
  [
    'a customer who has signed in',
    () => Analytics.setUser({ user: customer }),
    {
      analytics: [
        ['setUserId', '9'],
        ['setUserProperties', { locality: 'Adyar', city: 'Chennai', country: 'IN', pincode: '600020' }],
        ['setUserProperties', { user_id: '9', is_logged_in: '1', vip_plan: '77' }],
      ],
      engagement: [
        ['setUserId', '9'],
        ['setUserName', 'Asha Devi Rao'],
        ['setFirstName', 'Asha'],
        ['setLastName', 'Devi Rao'],
        ['setEmail', 'asha@example.com'],
        ['setMobile', '9000000001'],
        ['setUserAttribute', { native_language: 'Tamil' }],
        ['setUserAttribute', { place_of_origin: '' }],
        ['setUserAttribute', { vip_plan: '77' }],
        ['setUserAttribute', { vip_expiry: '2027-01-01' }],
      ],
    },
  ],
  ['a tap on a member price without a product ID (no events)', () => Analytics.trackSubscriptionPriceClick({ productId: '' }), {}],
  ['the start of a checkout without a cart (no events)', () => Analytics.trackInitiateCheckout({ cart: null }), {}],
])('each SDK receives the expected events for %s', async (_what, act, expected) => {
  // The comparison covers the number and order of events in each sink, so an additional or moved
  // event fails the case.
  expect(await getLoggedEvents(act)).toEqual(expected);
});

// K1 is the whole order and K2 a part of it. The expected transaction ID is K1, and each purchase
// event appears once rather than once per order.
test('logs a split order only once, and marks the order of a new customer as a first purchase', async () => {
  // `new_user` makes the difference from the returning customer above: Firebase gets an additional
  // `first_purchase` before `purchase`, and Adjust gets `NewUserPurchase` instead of
  // `RepeatPurchase`.
  appData.setUserInfo({ ...customer, new_user: 1 });
  const logged = await getLoggedEvents(() =>
    Analytics.trackPurchase({
      orders: [
        { ...order, type: 'parent' },
        { ...order, type: 'child', order_id: 'K2' },
      ],
    }),
  );
  // `first_purchase` is compared in full and therefore must have no `items`. `purchase` does
  // contain items, so only its common fields are checked.
  expect(logged.analytics).toEqual([
    ['first_purchase', purchase],
    ['purchase', expect.objectContaining(purchase)],
  ]);
  expect(logged.attribution?.map(([name]) => name)).toEqual(['Purchase', 'PurchaseU', 'NewUserPurchase']);
});

// In the first row, the payload's `content` is merged into the default one: `banner_id` becomes
// "x", while the product ID and image remain. The second row has no payload, so `banner_id` is
// empty and the category is "Click".
test.each<[BannerItem, string | undefined]>([
  [{ type: 'sub_banner', adjustPayload: { content_source: 'customerglu', content: { banner_id: 'x' } } }, undefined],
  [{ type: 'sub_banner' }, 'Click'],
])('`adjustPayload` can replace default values in the Adjust event for a banner click: %j', async (banner, category) => {
  const logged = await getLoggedEvents(() => AdjustAnalytics.trackBannerClick({ ...banner, product_id: '3', img: 'b.png' }, 2));
  // If nothing was logged, `event` is undefined and the next line throws, which fails the test.
  const [[name, event] = []] = logged.attribution ?? [];
  const { callbackParameters } = event as { callbackParameters: Record<string, string> };
  // The name is compared exactly, including the space at its end, so trimming this text breaks the
  // test.
  expect(name).toBe('ClickSubBannerCard ');
  expect(callbackParameters).toMatchObject({ content_feed_id: '3', route: 'Home', sort_order: '2' });
  // `content` is sent as JSON text. It is parsed first so that the order of its keys doesn't
  // matter.
  expect(JSON.parse(callbackParameters.content ?? '')).toEqual({
    product_id: '3',
    banner_id: banner.adjustPayload ? 'x' : '',
    image_url: 'b.png',
  });
  expect(callbackParameters.content_category).toBe(category);
});

test('a tap on a banner logs its position', async () => {
  const logged = await getLoggedEvents(() => FirebaseAnalytics.trackBanner({ banner: { name: 'Crab week' } }));
  // The position is the sort order plus one, and a missing sort order counts as 0, which gives
  // "1". A banner with neither a type nor the special name below logs only this event.
  expect(logged.analytics).toEqual([['banner_position', { position: '1' }]]);
});

test('a tap on the KLV Daily banner without a type is logged as "bottom_banner"', async () => {
  // Sort order 4 is logged unchanged as `sort_order` and as position "5". The type comes from the
  // banner's name, since the banner has none.
  const logged = await getLoggedEvents(() => FirebaseAnalytics.trackBanner({ banner: { name: 'KLV Daily', img: 'd.png' }, sortOrder: 4 }));
  expect(logged.analytics).toEqual([
    [
      'bottom_banner',
      {
        banner_type: 'bottom_banner',
        banner_id: '',
        banner_name: 'KLV Daily',
        banner_image_url: 'd.png',
        sort_order: '4',
      },
    ],
    ['banner_position', { position: '5' }],
  ]);
});

test('a product view event contains the time when the view started, and the city at that time', async () => {
  // Only the clock should be fake. `getLoggedEvents` waits with `setTimeout`, so a fake one would
  // never fire and the test would hang. Months count from 0 in `Date.UTC`, so 11 is December.
  jest.useFakeTimers({ now: Date.UTC(2026, 11, 22, 10), doNotFake: ['setTimeout', 'queueMicrotask', 'nextTick'] });
  const logged = await getLoggedEvents(() => {
    AdjustAnalytics.trackViewContentStart();
    jest.setSystemTime(Date.UTC(2026, 11, 22, 10, 5));
    // The city changes during the view, yet the event must still have the city from the start,
    // Chennai.
    appData.setCity('Salem');
    AdjustAnalytics.trackViewContentEnd(prawns);
    // Ends the view a second time without a new start, to show that the stored start is used only
    // once.
    AdjustAnalytics.trackViewContentEnd(prawns);
  });
  // Comes before the comparisons, so that a failed one doesn't leave the fake clock on for later
  // tests.
  jest.useRealTimers();
  const [first, second] = (logged.attribution ?? []).map(
    ([, event]) => (event as { callbackParameters: Record<string, string> }).callbackParameters,
  );
  expect(first).toMatchObject({ city: 'Chennai', date_a: '2026-12-22 10:00:00', date_b: '2026-12-22 10:05:00', value: '399.50' });
  expect(second).not.toHaveProperty('city');
  expect(second).not.toHaveProperty('date_a');
});

test('an add-to-cart origin consists of the source and a value without its spaces', () => {
  // The method is called without its object, which works only as long as it doesn't use `this`.
  const { generateAddToCartOrigin } = Analytics;
  expect(generateAddToCartOrigin({ source: 'banner', value: 'Prawn Curry Cut' })).toBe('banner_PrawnCurryCut');
  expect(generateAddToCartOrigin({ source: 'search' })).toBe('search');
  // A value of nothing but whitespace counts as missing, so no underscore is left at the end.
  expect(generateAddToCartOrigin({ source: 'widget', value: ' \t' })).toBe('widget');
});

// The SDK methods fail in both possible ways: most throw at once, and `setUserId` of Firebase
// returns a rejected promise. An error that reached the caller would leave `act()` and fail the
// test.
test('an error in an SDK affects neither the caller nor later calls', async () => {
  const fail = () => {
    throw new Error('SDK');
  };
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(productAnalytics, 'logEvent').mockImplementation(fail);
  jest.spyOn(productAnalytics, 'setUserId').mockRejectedValue(new Error('SDK'));
  jest.spyOn(engagement, 'setUserId').mockImplementation(fail);
  jest.spyOn(engagement, 'trackEvent').mockImplementation(fail);
  jest.spyOn(attribution, 'trackEvent').mockImplementation(fail);

  const logged = await getLoggedEvents(() => {
    Analytics.setUser({ user: customer });
    Analytics.trackPurchase({ orders: [order], cart });
    Analytics.trackSearch({ searchQuery: 'crab' });
    Analytics.onboarding.landingPage.trackViewPage();
  });
  // Both events come after a failed `setUserId` in the same `setUser` call, which shows that one
  // failure doesn't skip the remaining steps.
  expect(logged.analytics).toContainEqual(['setUserProperties', expect.objectContaining({ user_id: '9' })]);
  expect(logged.engagement).toContainEqual(['setEmail', 'asha@example.com']);
});
