import { phoneTime } from '../clock';
import { bannerAddress, iconAddress } from '../pictures/addresses';
import { priceIn } from '../shelf';
import type { CountryCode } from '../world/places';

export const popularSearches = ['prawns', 'chicken curry cut', 'seer fish', 'eggs', 'mutton'];

export const newArrivals = ['1210', '1342', '1432', '1521', '1611', '1704'];
const bestSellers = ['1201', '1401', '1340', '1410', '1430', '1215', '1612', '1501', '1221', '1413'];
const dealOfTheDay = ['1236', '1355', '1412', '1217', '1601'];
const flashSale = ['1414', '1216', '1431', '1616'];

const SALE_HOURS = 12;

/** A sale begins every six hours, so that there is always one with a good while to go. */
function saleStart(now = new Date()): string {
  const start = new Date(now);
  start.setHours(start.getHours() - (start.getHours() % (SALE_HOURS / 2)), 0, 0, 0);
  return phoneTime(start);
}

/** The picture's file and where a press leads. */
const banner = (origin: string, name: string, target: Record<string, unknown>, type = 'banner') => ({
  img: bannerAddress(origin, name),
  name,
  type,
  ...target,
});

export function bannerLists(origin: string) {
  const list = (type: string, entries: [string, Record<string, unknown>][]) => entries.map(([name, target]) => banner(origin, name, target, type));
  return {
    banner_list: list('banner', [
      ['fresh-catch', { target_category: '4' }],
      ['chicken-week', { target_category: '5' }],
      ['party-packs', { target_category: '10' }],
      ['breakfast', { target_category_klvd: 'Dairy' }],
    ]),
    subbanners_list: list('sub_banner', [
      ['free-delivery', { target_url: `${origin}/free-delivery.html`, ftu: 1 }],
      ['orvane-offer', { target_state: 'app.vip', novip: 1 }],
      ['clean-promise', { target_url: `${origin}/antibioticfree/fish.html` }],
    ]),
    minibanners_list: list('banner', [
      ['prawns', { featured_products: ['1340', '1341', '1342'] }],
      ['steaks', { target_category: '6' }],
      ['marinades', { target_category: 'marinated' }],
      ['eggs', { target_category: '8' }],
    ]),
    bottom_banner_list: list('bottom_banner', [['refer-a-friend', { target_state: 'app.referral' }]]),
    story: ['story-harbour', 'story-kitchen', 'story-market'].map((name) => ({
      ...banner(origin, name, {}),
      caption: name.replace('story-', ''),
      stories: { items: [banner(origin, name, { target_category: '4' })], duration: 6000 },
    })),
  };
}

/** The home page from top to bottom. */
export function homePage(origin: string, { hasDailyStore }: { hasDailyStore: boolean }) {
  return {
    ...bannerLists(origin),
    deal_products: dealOfTheDay,
    flash_sale_products: { title: 'Flash sale', products: flashSale, start_time: saleStart(), hours: SALE_HOURS },
    new_arrivals: { title: 'Just in', products: newArrivals },
    delivery_notice: 'Cleaned after you order, never before.',
    home_special_banner_v2: {
      ...banner(origin, 'home-special', { target_category: '4' }),
      unit_size: '800x480',
      color: '#471F76',
      font_color: '#FFFFFF',
      story_border_color: '#D4AF37',
    },
    refresh_banners_config: [{ type: 'banner', active: 1, interval: 300 }],
    story_config: { active: 1, duration: 6 },
    widget_config: {
      home: [
        { unit: 'banner', type: 'slider', key: 'banner_list', unit_size: '2x1', scroll: 'auto' },
        { unit: 'notice', type: 'static', key: 'delivery_notice' },
        { unit: 'category', type: 'grid', title: 'Shop by category', col: 4 },
        { unit: 'product', type: 'slider', title: 'Best sellers', list: bestSellers, source: 'best sellers' },
        { unit: 'subscription_banner', type: 'static', key: 'subbanners_list', unit_size: '3x1' },
        {
          unit: 'product', type: 'slider', title: 'Deal of the day', category: 'dealoftheday', source: 'deals',
          background_gradient: { start_color: '#FFF3E0', end_color: '#FFFFFF', direction: 'to bottom' },
        },
        { unit: 'banner', type: 'grid', title: 'In the mood for', key: 'minibanners_list', unit_size: '1x1', row: 2, col: 2 },
        { unit: 'product', type: 'slider', key: 'flash_sale_products', source: 'flash sale', title: 'Flash sale' },
        ...(hasDailyStore ? [{ unit: 'klvd_category', type: 'slider', title: 'KLV Daily', row: 1, col: 4 }] : []),
        { unit: 'product', type: 'grid', title: 'Just in', key: 'new_arrivals', row: 2, col: 2, source: 'new' },
        { unit: 'component', type: 'subscription' },
        { unit: 'expiry', type: 'subscription' },
        { unit: 'product', type: 'slider', title: 'For the curry', category: '9', limit: 6, source: 'spices' },
        { unit: 'banner', type: 'static', key: 'bottom_banner_list', unit_size: '3x1' },
      ],
      grocery: [
        ...(hasDailyStore ? [{ unit: 'klvd_category', type: 'grid', title: 'Daily essentials', col: 4 }] : []),
        { unit: 'product', type: 'slider', title: 'Spices & pickles', category: '9', source: 'grocery' },
      ],
    },
  };
}

export const offers = () => [
  {
    rule_id: '77',
    offer_template: '{{10% off}} for members',
    category_id: ['43'],
    style_config: { color: '#3C8031', highlight_color: '#3C8031', show_bold_highlight: 1, background_color: '#F0F8EE', border_color: '#CFE6C9' },
  },
];

export const spendOffers = (origin: string, country: CountryCode) => ({
  bar_type: 'progress',
  offers: [
    {
      type: 'gift', icon: iconAddress(origin, '🎁'), threshold: Number(priceIn(country, 999)),
      message: 'Add {X} more for a free spice pack', successMessage: 'A free spice pack comes with your order', offerText: 'free spice pack',
    },
  ],
});
