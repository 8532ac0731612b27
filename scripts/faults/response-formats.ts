import { isPlainObject, mapValues } from 'es-toolkit';
import type { Page } from 'playwright-core';

import { isApiCall } from './faults';

/**
 * Returns a value of a response in another format with the same meaning, or undefined to leave the field out. `path` is
 * the path of the API call and, after a space, the names of the fields that lead to the value, for example
 * "/xmlconnect/cart .products.item.qty". The path of a list entry ends in "*".
 */
type ResponseFormat = (value: unknown, path: string) => unknown;

/** Returns a regular expression for paths that end in one of these field names. */
const fields = (names: string) => new RegExp(`\\.(${names.trim().split(/\s+/).join('|')})$`);

/** Fields whose presence has a meaning, even if they are empty. */
const MEANINGFUL_IF_EMPTY =
  fields(`deal_products hub_store_ids localities featured_products available_children native_info story_config has_shadow isCvvRequired
  comments submitted_issues matches predictions leaderboard saved_prediction result streak cashback\\w* complete logged_in status lat lng`);
const AMOUNTS = fields(`price final_price mrp regular discount vip_price\\w* qty min_sale_qty qty_increments weight_ratio gt lt threshold
  free_shipping_min_amount saved_shipping_amount balance savings credits? debit kelmerits kelcoin_\\w+ value actual_price amount amount_pending
  shipping_\\w+ subtotal order_total`);
/** Amounts that stay unchanged, because the app shows most of them exactly as the server has written them. */
const DISPLAYED_AMOUNTS = /\.(order_items|ordered_items)\.|orderReview\S* .*\.qty$/;
/** Fields that "numbers-as-strings" and "flags-as-booleans" don't change. The app accepts some of them only as numbers. */
const EXACT_NUMBERS =
  fields(`id store_id status logged_in cancelled default\\w* disable\\w* allow\\w* express_only hide_factory_express combo non_veg match
  otp_length cashback_won (category_map\\.\\w+|\\w+_info|klvdaily_promo|recent_search_config|juspay_click_stream_events|story_config)\\.active`);
/** Fields in which 1 is not changed to `true`. Most of them contain numbers, not flags. */
const COUNTS = fields(
  'row col category_cols limit width sort_id spice_level streak option result extra_discount visible_on_homepage price_sync lat lng',
);
/** Records whose keys are data, not field names. The order of the keys may matter. */
const RECORDS_BY_KEY =
  fields(`category_map locality_info store_city_map dynamic_collection localities(\\..*)? locality_alias cities\\* submitted_issues \\w*slots?
  styles assets labels options payload`);
const UNORDERED_LISTS = fields(
  `availabilities category_id product_id store_ids combo_items transactions subscriptions orders order_details refresh_banners_config`,
);
const SINGLE_ENTRY_OR_LIST =
  / \.(item|item\.itemList|products\.item|ordered_items\.item|refund_details|method|breakup_charges|shipping|handling|misc_item)$/;
/** Fields that the app can do without. */
const OPTIONAL =
  fields(`short_name name_alias vip_cashback\\w* email video_link description expiry_date faq_url trend display surcharge sub_heading
  delivery_otp orders_count customer_note seller_address seller_info delivery_at delivery_notice amount_(storecredit|kelmerit|online) refund\\w* imageURL
  vip_benefits (express|mini_factory|klv_daily)_config redirect_to_tracking polling_frequency poll_interval polling_count
  locality_alias prefix_match_length carousel landing_image statusbar_color zoom logo_url tax_label short_tax_label catalog_service_config
  max_spice_level discount_tag_config_v2 recent_search_config juspay_config cart_promotion home_special_banner_v2 floating_cta_home_screen
  klvdaily_promo nearby_retail_stores story notice_before_min`);

const isRecordByKey = (path: string) => RECORDS_BY_KEY.test(path) || /(onboardingConfigV2 |hasProducts \.data)$/.test(path);
/** Whole responses, the `data` of catalogue responses and list entries can't be left out. */
const isRequired = (path: string) => MEANINGFUL_IF_EMPTY.test(path) || /( |\*|^\/api\S* \.data)$/.test(path);
const isAmount = (value: unknown, path: string) =>
  AMOUNTS.test(path) && !DISPLAYED_AMOUNTS.test(path) && /^-?\d+(\.\d+)?$/.test(String(value));
const amountsAs =
  (format: (amount: number) => unknown): ResponseFormat =>
  (value, path) =>
    isAmount(value, path) ? format(Number(value)) : value;

const isEmpty = (value: unknown, path: string) =>
  !isRequired(path) &&
  !isAmount(value, path) &&
  (!value || (typeof value === 'object' && Object.values(value).every((each) => each === undefined)));
const emptyValuesAs =
  (replacement: unknown): ResponseFormat =>
  (value, path) =>
    isEmpty(value, path) ? replacement : value;

/** The formats in which the servers may write their responses. Customers must not notice a difference. */
export const RESPONSE_FORMATS: Record<string, ResponseFormat> = {
  'empty-values-omitted': emptyValuesAs(undefined),
  'empty-values-as-null': emptyValuesAs(null),
  'empty-values-as-string': emptyValuesAs(''),
  /** {} instead of [], and [] instead of {}. */
  'empty-lists-as-objects': (value, path) =>
    isEmpty(value, path) && typeof value === 'object' && value ? (Array.isArray(value) ? {} : []) : value,
  'optional-fields-omitted': (value, path) => (OPTIONAL.test(path) ? undefined : value),

  /** For example "8.5000". */
  'amounts-with-four-decimals': amountsAs((amount) => amount.toFixed(4)),
  'amounts-as-strings': amountsAs(String),
  // The app accepts the member prices of cart items only as strings.
  'amounts-as-numbers': (value, path) => (path.includes('.vip_cashback') ? value : amountsAs(Number)(value, path)),

  'numbers-as-strings': (value, path) =>
    typeof value === 'number' && value && path.startsWith('/xmlconnect/') && !EXACT_NUMBERS.test(path) && !path.endsWith('*')
      ? String(value)
      : value,
  'flags-as-booleans': (value, path) =>
    value === 1 && !EXACT_NUMBERS.test(path) && !COUNTS.test(path) && !isAmount(value, path) && !path.endsWith('*') ? true : value,
  'words-in-upper-case': (value, path) =>
    /(orderList\S* \.item\.status|getOrderIssues\S* .*\.action|reverse-geocode .*\.area)$/.test(path) ? String(value).toUpperCase() : value,
  'pincodes-as-numbers': (value, path) =>
    /(serviceable-addresses|reverse-geocode) .*\.pincode$/.test(path) ? Number(value) || value : value,

  /** Reverses fields and list entries whose order has no meaning. */
  'reverse-order': (value, path) => {
    if (Array.isArray(value)) return UNORDERED_LISTS.test(path) ? value.toReversed() : value;
    return isPlainObject(value) && !isRecordByKey(path) ? Object.fromEntries(Object.entries(value).reverse()) : value;
  },
  /** A single entry instead of a list with one entry, and the other way round. */
  'single-entries-as-lists': (value, path) => {
    if (!SINGLE_ENTRY_OR_LIST.test(path) || isEmpty(value, path)) return value;
    return !Array.isArray(value) ? [value] : value.length === 1 ? value[0] : value;
  },
  /** Fields that the app doesn't know yet, in records that are not empty. */
  'unknown-fields': (value, path) =>
    isPlainObject(value) && Object.keys(value).length > 0 && !isRecordByKey(path)
      ? { ...value, x_unknown: { kind: 'new', list: [1, '2', null] } }
      : value,
};

const COMMON_FORMATS = ['reverse-order', 'single-entries-as-lists', 'unknown-fields'];

/** Combinations of formats, by their main difference. Together they contain all formats. */
export const FORMAT_MIXTURES: Record<string, string[]> = {
  'omit empty values': ['empty-values-omitted', 'amounts-with-four-decimals', 'numbers-as-strings', ...COMMON_FORMATS],
  'have null for empty values': [
    'empty-values-as-null',
    'amounts-as-strings',
    'flags-as-booleans',
    'words-in-upper-case',
    'pincodes-as-numbers',
    ...COMMON_FORMATS,
  ],
  'have "" for empty values': [
    'empty-values-as-string',
    'amounts-as-numbers',
    'numbers-as-strings',
    'words-in-upper-case',
    'pincodes-as-numbers',
    ...COMMON_FORMATS,
  ],
  'omit optional fields': [
    'empty-lists-as-objects',
    'optional-fields-omitted',
    'amounts-with-four-decimals',
    'flags-as-booleans',
    ...COMMON_FORMATS,
  ],
};

/** Rewrites the responses to API calls in the given formats, except Remote Config. */
export async function rewriteResponses(page: Page, formatNames: string[]): Promise<void> {
  const formats = formatNames.map((name) => {
    const format = RESPONSE_FORMATS[name];
    if (!format) throw new Error(`There is no response format "${name}"`);
    return format;
  });
  const rewrite = (value: unknown, path: string): unknown => {
    // Some strings contain JSON.
    if (typeof value === 'string' && /^(\{.+\}|\[.+\])$/s.test(value)) return JSON.stringify(rewrite(JSON.parse(value), path));
    const content = Array.isArray(value)
      ? value.map((each) => rewrite(each, `${path}*`))
      : isPlainObject(value)
        ? mapValues(value, (each, name) => rewrite(each, `${path.replace(/\*+$/, '')}.${String(name)}`))
        : value;
    return formats.reduce((result, format) => (result === undefined ? result : format(result, path)), content);
  };
  await page.route(/\/(?!remote-config)[^/]*$/, async (route) => {
    if (!isApiCall(route.request())) return route.fallback();
    try {
      const response = await route.fetch();
      const json = (await response.json().catch(() => null)) as { status?: string } | null;
      // Leave error responses and responses without JSON unchanged.
      const canRewrite = json !== null && json.status !== 'error';
      await route.fulfill({ response, ...(canRewrite && { json: rewrite(json, `${new URL(route.request().url()).pathname} `) }) });
    } catch {
      // The browser cancels pending requests when it leaves a page.
      await route.abort().catch(() => undefined);
    }
  });
}
