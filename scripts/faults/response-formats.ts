import { isPlainObject, mapValues } from 'es-toolkit';
import type { Page } from 'playwright-core';

import { isCall } from './faults';

/**
 * Returns a value of a response in another format with the same meaning, or undefined to leave the field out. `place` is
 * the path of the API call and, after a space, the names of the fields that lead to the value. List entries end in "*".
 */
type ResponseFormat = (value: unknown, place: string) => unknown;

/** Matches places that end in one of these field names. */
const at = (names: string) => new RegExp(`\\.(${names.trim().split(/\s+/).join('|')})$`);

/** Fields whose presence has a meaning, even if they are empty. */
const MEANT =
  at(`deal_products hub_store_ids localities featured_products available_children native_info story_config has_shadow isCvvRequired
  comments submitted_issues matches predictions leaderboard saved_prediction result streak cashback\\w* complete logged_in status lat lng`);
const AMOUNTS = at(`price final_price mrp regular discount vip_price\\w* qty min_sale_qty qty_increments weight_ratio gt lt threshold
  free_shipping_min_amount saved_shipping_amount balance savings credits? debit kelmerits kelcoin_\\w+ value actual_price amount amount_pending
  shipping_\\w+ subtotal order_total`);
/** Amounts that the app shows exactly as the server has written them. */
const TEXTS = /\.(order_items|ordered_items)\.|orderReview\S* .*\.qty$/;
/** Fields that must be a number, or exactly the number 1. */
const EXACT =
  at(`id store_id status logged_in cancelled default\\w* disable\\w* allow\\w* express_only hide_factory_express combo non_veg match
  otp_length cashback_won (category_map\\.\\w+|\\w+_info|klvdaily_promo|recent_search_config|juspay_click_stream_events|story_config)\\.active`);
/** Fields in which 1 is a count, not a flag. */
const COUNTS = at(
  'row col category_cols limit width sort_id spice_level streak option result extra_discount visible_on_homepage price_sync lat lng',
);
/** Records whose keys are data, not field names. The order of the keys may matter. */
const KEYED =
  at(`category_map locality_info store_city_map dynamic_collection localities(\\..*)? locality_alias cities\\* submitted_issues \\w*slots?
  styles assets labels options payload`);
const IN_ANY_ORDER = at(
  `availabilities category_id product_id store_ids combo_items transactions subscriptions orders order_details refresh_banners_config`,
);
const ONE_OR_MORE =
  / \.(item|item\.itemList|products\.item|ordered_items\.item|refund_details|method|breakup_charges|shipping|handling|misc_item)$/;
/** Fields that the app can do without. */
const OPTIONAL =
  at(`short_name name_alias vip_cashback\\w* email video_link description expiry_date faq_url trend display surcharge sub_heading
  delivery_otp orders_count customer_note seller_address seller_info delivery_at delivery_notice amount_(storecredit|kelmerit|online) refund\\w* imageURL
  vip_benefits (express|mini_factory|klv_daily)_config redirect_to_tracking polling_frequency poll_interval polling_count
  locality_alias prefix_match_length carousel landing_image statusbar_color zoom logo_url tax_label short_tax_label catalog_service_config
  max_spice_level discount_tag_config_v2 recent_search_config juspay_config cart_promotion home_special_banner_v2 floating_cta_home_screen
  klvdaily_promo nearby_retail_stores story notice_before_min`);

const isKeyed = (place: string) => KEYED.test(place) || /(onboardingConfigV2 |hasProducts \.data)$/.test(place);
/** Whole responses, lists of products and list entries can't be left out. */
const isAlwaysThere = (place: string) => MEANT.test(place) || /( |\*|^\/api\S* \.data)$/.test(place);
const isAmount = (value: unknown, place: string) => AMOUNTS.test(place) && !TEXTS.test(place) && /^-?\d+(\.\d+)?$/.test(String(value));
const amountsAs =
  (write: (amount: number) => unknown): ResponseFormat =>
  (value, place) =>
    isAmount(value, place) ? write(Number(value)) : value;

const isNothing = (value: unknown, place: string) =>
  !isAlwaysThere(place) &&
  !isAmount(value, place) &&
  (!value || (typeof value === 'object' && Object.values(value).every((each) => each === undefined)));
const nothingAs =
  (other: unknown): ResponseFormat =>
  (value, place) =>
    isNothing(value, place) ? other : value;

/** The formats in which the servers may write their responses. Customers must not notice a difference. */
export const RESPONSE_FORMATS: Record<string, ResponseFormat> = {
  // Empty values.
  absent: nothingAs(undefined),
  null: nothingAs(null),
  blank: nothingAs(''),
  swapped: (value, place) => (isNothing(value, place) && typeof value === 'object' && value ? (Array.isArray(value) ? {} : []) : value),
  bare: (value, place) => (OPTIONAL.test(place) ? undefined : value),
  // Amounts: "8.5000", "8.5" or 8.5.
  padded: amountsAs((amount) => amount.toFixed(4)),
  short: amountsAs(String),
  // The app only reads member prices in the cart as strings.
  numbers: (value, place) => (place.includes('.vip_cashback') ? value : amountsAs(Number)(value, place)),
  // Other numbers, and flags.
  texts: (value, place) =>
    typeof value === 'number' && value && place.startsWith('/xmlconnect/') && !EXACT.test(place) && !place.endsWith('*')
      ? String(value)
      : value,
  logical: (value, place) =>
    value === 1 && !EXACT.test(place) && !COUNTS.test(place) && !isAmount(value, place) && !place.endsWith('*') ? true : value,
  // Words in upper case, and pincodes of the map service as numbers.
  loud: (value, place) => {
    if (/(orderList\S* \.item\.status|getOrderIssues\S* .*\.action|reverse-geocode .*\.area)$/.test(place))
      return String(value).toUpperCase();
    return /(serviceable-addresses|reverse-geocode) .*\.pincode$/.test(place) ? Number(value) || value : value;
  },
  // Fields and list entries in reverse, if their order has no meaning.
  turned: (value, place) => {
    if (Array.isArray(value)) return IN_ANY_ORDER.test(place) ? value.toReversed() : value;
    return isPlainObject(value) && !isKeyed(place) ? Object.fromEntries(Object.entries(value).reverse()) : value;
  },
  // A single entry with or without a list around it.
  alone: (value, place) => {
    if (!ONE_OR_MORE.test(place) || isNothing(value, place)) return value;
    return !Array.isArray(value) ? [value] : value.length === 1 ? value[0] : value;
  },
  // Fields that the app doesn't know yet, in records that are not empty.
  novel: (value, place) =>
    isPlainObject(value) && Object.keys(value).length > 0 && !isKeyed(place)
      ? { ...value, x_novel: { kind: 'new', list: [1, '2', null] } }
      : value,
};

/** Combinations that together contain each kind of format. */
export const FORMAT_MIXTURES = [
  'absent padded texts turned alone novel',
  'null short logical loud turned alone novel',
  'blank numbers texts loud turned alone novel',
  'swapped bare padded logical turned alone novel',
];

/** Rewrites all responses in the given formats, which are separated by spaces. */
export async function rewriteResponses(page: Page, kinds: string): Promise<void> {
  const writings = kinds.split(' ').map((kind) => {
    const writing = RESPONSE_FORMATS[kind];
    if (!writing) throw new Error(`Nobody writes "${kind}"`);
    return writing;
  });
  const write = (value: unknown, place: string): unknown => {
    if (typeof value === 'string' && /^(\{.+\}|\[.+\])$/s.test(value)) return JSON.stringify(write(JSON.parse(value), place));
    const within = Array.isArray(value)
      ? value.map((each) => write(each, `${place}*`))
      : isPlainObject(value)
        ? mapValues(value, (each, name) => write(each, `${place.replace(/\*+$/, '')}.${String(name)}`))
        : value;
    return writings.reduce((result, writing) => (result === undefined ? result : writing(result, place)), within);
  };
  await page.route(/\/(?!remote-config)[^/]*$/, async (route) => {
    if (!isCall(route.request())) return route.fallback();
    try {
      const response = await route.fetch();
      // Leave error responses and responses without JSON unchanged.
      const answer = (await response.json().catch(() => null)) as { status?: string } | null;
      const isWritten = answer !== null && answer.status !== 'error';
      await route.fulfill({ response, ...(isWritten && { json: write(answer, `${new URL(route.request().url()).pathname} `) }) });
    } catch {
      // The browser cancels pending requests when it leaves a page.
      await route.abort().catch(() => undefined);
    }
  });
}
