/*
 * Builds the content of the home screen and the KLV Daily screen, and the offers for product cards
 * and a progress bar. `homePage` joins banner lists, product lists and widgets in one object.
 * Widgets refer to these lists by property name, as `key: 'banner_list'` does, and banners refer
 * to product lists through `special_product_key`. The compiler sees such references only as
 * strings, so renaming a list means changing them by hand. The place decides which parts are left
 * out.
 */
import { priceIn, type Price } from '../money';
import { toDateTime } from '../date-time';
import { bannerUrl, photoUrl, iconUrl } from '../pictures/image-urls';
import type { CountryCode } from '../world/places';

export const popularSearches = ['prawns', 'chicken', 'seer fish', 'eggs', 'biryani', 'salmon'];

/**
 * These are IDs from `productData`. 1201, 1401 and 1501 are products with cuts, so their entries
 * stand for a choice of cuts and not for something that is sold itself.
 */
const bestSellers = ['1201', '1401', '1340', '1410', '1430', '1215', '1612', '1501', '1221', '1413'];
/**
 * Used twice: as `deal_products` of the home page and for the label "Deal ends at midnight" in
 * `productOffers`. None of these products is in category 43, 61 or 62, so none of them matches a
 * second label rule.
 */
const dealOfTheDay = ['1236', '1355', '1412', '1217', '1601'];
const flashSale = ['1414', '1216', '1431', '1616'];
/**
 * Shown only where the place has an express store. 1608 and 1610 are limited to 'express-only'
 * stock in the product data, while the other three have no such limit.
 */
const expressProducts = ['1608', '1610', '1611', '1613', '1430'];

/** Product lists that widgets, categories and banners refer to. */
export const collections = {
  new_arrivals: { title: 'Just in', products: ['1210', '1342', '1432', '1521', '1611', '1704'] },
  grill_night: { title: 'Grill night', products: ['1520', '1521', '1606', '1414', '1413', '1341', '1622'] },
  member_prices: { title: 'Member prices', products: ['1221', '1340', '1341', '1410', '1413', '1501', '1521', '1611'] },
  curry_table: { title: 'Everything for a curry', products: ['1340', '1401', '1501', '1620', '1621', '1622'] },
};

/**
 * Half of this value is the time between two starts, so it should divide 24 evenly. With 10 hours,
 * sales would start at 0, 5, 10, 15 and 20 o'clock, and the gap before midnight would shrink to 4
 * hours.
 */
const SALE_HOURS = 12;

/**
 * Returns the start of the latest sale. A new sale starts every 6 hours and lasts 12 hours, so that the latest sale always
 * runs for at least 6 more hours.
 */
function saleStart(now = new Date()): string {
  // `setHours` changes the date it is called on, so the copy keeps the caller's `now` intact.
  const start = new Date(now);
  // Rounds down to 0, 6, 12 or 18 o'clock in the local time zone of the process. At 14:35, 14 % 6
  // is 2, so the sale started at 12:00 and ends at midnight. Clearing the minutes, seconds and
  // milliseconds gives the same start for all calls within one 6-hour block.
  start.setHours(start.getHours() - (start.getHours() % (SALE_HOURS / 2)), 0, 0, 0);
  return toDateTime(start);
}

type Target = Record<string, unknown>;

/**
 * The name selects the picture and is also part of the result. The target is spread last, so a
 * field called `img`, `name` or `type` in it would replace the value set here.
 */
const banner = (origin: string, name: string, target: Target, type = 'banner') => ({ img: bannerUrl(origin, name), name, type, ...target });

/**
 * Expects an origin without a slash at the end, as the path adds its own.
 */
const videoUrl = (origin: string, name: string) => `${origin}/pictures/videos/${name}.mp4`;

/**
 * The property names of the result are the keys that widgets use. Without a daily store,
 * `banner_list` has five entries instead of six and `story` has two instead of three, so that no
 * banner leads to KLV Daily categories.
 */
export function bannerLists(origin: string, { hasDailyStore }: { hasDailyStore: boolean }) {
  const list = (type: string, entries: [string, Target][]) => entries.map(([name, target]) => banner(origin, name, target, type));
  // Returning an empty array lets the caller spread the result in place: the entry keeps its
  // position, or disappears without leaving a gap.
  const daily = (...entries: [string, Target][]) => (hasDailyStore ? entries : []);
  return {
    banner_list: list('banner', [
      ['fresh-catch', { target_category: '4', no_shuffle: 1 }],
      ['chicken-week', { target_category: '5' }],
      ['ready-meals', { target_category: '11' }],
      ['party-packs', { target_category: '10' }],
      ...daily(['breakfast', { target_category_klvd: 'Dairy', target_sub_category_klvd: 'Milk & curd' }]),
      ['predict', { target_state: 'app.prediction' }],
    ]),
    subbanners_list: list('sub_banner', [
      ['free-delivery', { target_url: `${origin}/free-delivery.html`, ftu: 1 }],
      ['orvane-offer', { target_state: 'app.vip', novip: 1 }],
      ['orvane-member', { special_product_key: 'member_prices', vip: 1 }],
      ['fish-curry-recipe', { url_key: 'prawns-medium-peeled' }],
      ['clean-promise', { target_url: `${origin}/antibioticfree/fish.html` }],
    ]),
    minibanners_list: list('banner', [
      ['prawns', { featured_products: ['1340', '1341', '1342', '1704'] }],
      ['steaks', { product_id: '1521' }],
      ['curries', { target_category: '11' }],
      ['eggs', { target_category: '8' }],
    ]),
    bottom_banner_list: list('bottom_banner', [['refer-a-friend', { target_state: 'app.referral' }]]),
    story: [
      banner(origin, 'story-harbour', { target_category: '4' }),
      banner(origin, 'story-kitchen', { special_product_key: 'grill_night' }),
      ...(hasDailyStore ? [banner(origin, 'story-market', { target_category_klvd: 'Fruits' })] : []),
    ],
  };
}

/**
 * Widgets get their content in different ways: by `key`, from an inline `list`, from a single
 * banner in `data`, or by `category`. The type is open, so a misspelled field still compiles.
 */
type Widget = Record<string, unknown>;

/** The widgets of the home screen, from top to bottom. */
function homeWidgets(origin: string, { hasDailyStore, expressStore }: HomePlace): Widget[] {
  // Does the same for widgets as the helper in `bannerLists` does for banners. The express slider
  // depends on `expressStore` alone. The screen therefore has 20 widgets with both a daily store
  // and an express store, and 17 with neither.
  const daily = (...widgets: Widget[]) => (hasDailyStore ? widgets : []);
  return [
    { unit: 'banner', type: 'slider', key: 'banner_list', unit_size: '2x1', scroll: 'auto' },
    { unit: 'notice', type: 'static', key: 'user_offer' },
    { unit: 'notice', type: 'static', key: 'kelmerit_message' },
    { unit: 'category', type: 'grid', title: 'Shop by category', col: 4 },
    { unit: 'product', type: 'slider', title: 'Best sellers', key: 'best_sellers', list: bestSellers, page: 'best', source: 'best sellers' },
    { unit: 'subscription_banner', type: 'slider', key: 'subbanners_list', unit_size: '3x1', scroll: 'auto' },
    {
      unit: 'product', type: 'slider', title: 'Deal of the day', category: 'dealoftheday', source: 'deals',
      background_gradient: { start_color: '#FFF3E0', end_color: '#FFFFFF', direction: 'to bottom' },
    },
    { unit: 'notice', type: 'static', key: 'factory_express_notice' },
    { unit: 'banner', type: 'grid', title: 'In the mood for...', key: 'minibanners_list', unit_size: '1x1', row: 2, col: 2 },
    { unit: 'product', type: 'slider', key: 'flash_sale_products', source: 'flash sale', title: 'Flash sale' },
    ...daily({ unit: 'klvd_category', type: 'slider', title: 'KLV Daily', row: 1, col: 4 }),
    ...(expressStore
      ? [{
          unit: 'product', type: 'slider', title: 'At your door in 30 minutes', list: expressProducts, category: '12', source: 'express',
          hub_store_ids: [expressStore], intro_unit: bannerUrl(origin, 'intro-deals'), background_color: '#F0F8EE',
        }]
      : []),
    {
      unit: 'banner', type: 'slider', title: 'This week', unit_size: '4x5', width: 44, snap_scroll: 1,
      list: [
        banner(origin, 'grill-night', { special_product_key: 'grill_night' }),
        banner(origin, 'sea-side', { target_state: 'app.products', state_params: 'category=4' }),
        ...(hasDailyStore ? [banner(origin, 'green-week', { target_category_klvd: 'Vegetables' })] : []),
      ],
    },
    { unit: 'product', type: 'grid', key: 'new_arrivals', row: 2, col: 2, source: 'new', title: 'Just in' },
    { unit: 'component', type: 'subscription' },
    { unit: 'expiry', type: 'subscription' },
    {
      unit: 'banner', type: 'slider', title: 'Cook it tonight', unit_size: 'circle', width: 28,
      list: [
        ['video', 'prawns-cooked', { popup: { img: videoUrl(origin, 'kitchen'), full_image: 1, id: 'kitchen' }, statusbar_color: '#2A0F08' }],
        ['tip', 'beef-t-bone', { stories: { items: [banner(origin, 'story-kitchen', { special_product_key: 'grill_night' }), { img: videoUrl(origin, 'kitchen'), name: 'kitchen', type: 'banner' }], duration: 3000 } }],
        ['today', 'chicken-rice', { popup: { img: bannerUrl(origin, 'intro-deals'), id: 'today' }, special_product_key: 'curry_table' }],
        ['youtube', 'chicken-curry', { target_url: 'https://www.youtube.com/watch?v=aqz-KE-bpKQ' }],
        ['biryani', 'chicken-biryani', { url_key: 'chicken-biryani' }],
        ['keema', 'keema-peas', { url_key: 'keema-matar' }],
        ['roast', 'chicken-roast-whole', { url_key: 'whole-chicken-roasted' }],
        ['salmon', 'salmon-fillet', { url_key: 'atlantic-salmon-fillet' }],
      ].map(([name, photo, target]) => ({ img: photoUrl(origin, String(photo)), name, type: 'banner', ...(target as Target) })),
    },
    { unit: 'product', type: 'slider', title: 'Spices for your curry', category: '9', limit: 3, source: 'spices' },
    ...daily({ unit: 'banner', type: 'static', data: banner(origin, 'daily-store', { target_state: 'app.groceries' }), unit_size: '3x1' }),
    { unit: 'banner', type: 'static', key: 'bottom_banner_list', unit_size: '3x1' },
  ];
}

/** The widgets of the KLV Daily screen. */
const groceryWidgets = (origin: string): Widget[] => [
  { unit: 'banner', type: 'static', data: banner(origin, 'daily-store', { target_category_klvd: 'Dairy' }), unit_size: '3x1' },
  { unit: 'klvd_category', type: 'grid', title: 'Daily essentials', col: 4 },
  { unit: 'product', type: 'slider', title: 'Breakfast', list: ['klvd-501', 'klvd-511', 'klvd-505', '1430', 'klvd-541', 'klvd-514'], source: 'grocery breakfast' },
  { unit: 'product', type: 'grid', title: 'Fruits and vegetables', list: ['klvd-521', 'klvd-526', 'klvd-527', 'klvd-545', 'klvd-544', 'klvd-547'], row: 3, col: 2, source: 'grocery market' },
  { unit: 'product', type: 'slider', title: 'Spices & oil', category: '9', source: 'grocery' },
];

/**
 * The two fields are independent. If `expressStore` is present, it becomes the only entry of
 * `hub_store_ids` in the express slider.
 */
type HomePlace = { hasDailyStore: boolean; expressStore?: string };

/**
 * The sale start is calculated during the call, so a stored result would go on showing an old
 * sale. `collections`, `dealOfTheDay` and `flashSale` are passed on without copying, and changing
 * them in the result would change later results too. Without a daily store, the `grocery` screen
 * is an empty list.
 */
export function homePage(origin: string, place: HomePlace) {
  return {
    ...bannerLists(origin, place),
    ...collections,
    deal_products: dealOfTheDay,
    flash_sale_products: { title: 'Flash sale', products: flashSale, start_time: saleStart(), hours: SALE_HOURS },
    home_special_banner_v2: {
      ...banner(origin, 'home-special', { target_category: '4' }),
      unit_size: '800x660',
      color: '#2F6B27',
      font_color: '#FFFFFF',
      story_border_color: '#FFC145',
      flash_icon: iconUrl(origin, '⚡'),
    },
    refresh_banners_config: [
      { type: 'banner', active: 1, interval: 300 },
      { type: 'story', active: 1, interval: 900, start_time: '6,0', end_time: '23,0' },
    ],
    story_config: { active: 1, duration: 6 },
    floating_cta_home_screen: {
      active: 1, icon: `${origin}/images/mobile/icons/k-coin-40x40.png`, click_action: { target_state: 'app.prediction' },
      image_bg_color: '#FFFFFF', fta_bg_color: '#FFFFFF', width: 56, icon_width: 36, border_radius: 28, icon_aspect_ratio: '1x1',
    },
    widget_config: { home: homeWidgets(origin, place), grocery: place.hasDailyStore ? groceryWidgets(origin) : [] },
  };
}

/**
 * Rules 77 and 79 share this one object, so a change affects both labels.
 */
const GREEN_BOX = { color: '#3C8031', highlight_color: '#3C8031', show_bold_highlight: 1, background_color: '#F0F8EE', border_color: '#CFE6C9' };

/** Labels on product cards, which have room for about 23 letters. */
export const productOffers = () => [
  { rule_id: '77', offer_template: '{{Cashback}} for members', category_id: ['43'], style_config: GREEN_BOX },
  { rule_id: '78', offer_template: '{{Deal}} ends at midnight', product_id: dealOfTheDay },
  { rule_id: '79', offer_template: '{{1% back}} in Kelcoins', category_id: ['61', '62'], exclude_product_id: ['1510'], style_config: GREEN_BOX },
];

/**
 * The minimum is set separately for the three countries and not converted from one currency.
 */
const GIFT_MINIMUM: Price = { IN: 999, AE: 59, OM: 6 };

/**
 * `priceIn` picks the threshold for one country, for example 59 for AE. `{X}` stays in the message
 * as a placeholder for the missing amount.
 */
export const progressiveOffers = (origin: string, country: CountryCode) => ({
  bar_type: 'progress',
  offers: [
    {
      type: 'gift', icon: iconUrl(origin, '🎁'), threshold: priceIn(country, GIFT_MINIMUM),
      message: 'Add {X} more for a free spice pack', successMessage: 'A free spice pack comes with your order', offerText: 'free spice pack',
    },
  ],
});
