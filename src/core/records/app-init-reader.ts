import type {
  AppExpressConfig,
  AppInitResponse,
  BannerRefresh,
  CatalogServiceConfig,
  CategoryRecord,
  DeleteAccountConfig,
  InAppUpdateConfig,
  PredictionConfig,
  ProductOffer,
  RecipeConfig,
  ReferralConfig,
  SpecialInfo,
  StoreCity,
  Subcategory,
  WidgetConfigItem,
} from './app-init';
import { asBanner } from './banner';
import { asCustomer } from './customer';
import { asCountry } from './location';
import { asVipConfig } from './plan';
import { asAmount, asAnything, asBoolean, asId, asListOf, asMapOf, asNumber, asRecord, asFlag, asText, type Reader } from './readers';
import { isRecord, type Id } from './server-values';
import { asExpressStore, asKlvDailyStore, asSlot } from './slot';

const asIds = asListOf(asId);
const asTexts = asListOf(asText);
/**
 * Reads the stores or localities that a widget or category is limited to. A list without valid items becomes an empty list,
 * which matches no location. If the list were missing instead, all customers might see the widget or category.
 */
const asLimit =
  <Item>(read: Reader<Item[]>): Reader<Item[]> =>
  (value) =>
    read(value) ?? (Array.isArray(value) ? [] : undefined);
const asFields = asMapOf(asAnything);
const asBanners = asListOf(asBanner);
const asPriceRange = asRecord({ gt: asAmount, lt: asAmount });

/** Product IDs, alone or with a title and a countdown. */
const asCollection = (value: unknown) =>
  Array.isArray(value) ? asIds(value) : asRecord({ products: asIds, title: asText, start_time: asText, hours: asAmount })(value);

const asWidget = asRecord<Omit<WidgetConfigItem, 'id'>>({
  unit: asText,
  type: asText,
  key: asText,
  list: asListOf<NonNullable<unknown>>((item) => (isRecord(item) ? asBanner(item) : asId(item))),
  data: asBanner,
  category: asId,
  title: asText,
  title_color: asText,
  background_color: asText,
  background_image: asText,
  background_gradient: asRecord({ start_color: asText, end_color: asText, direction: asText }),
  hub_store_ids: asLimit(asIds),
  localities: asLimit(asTexts),
  start_time: asText,
  end_time: asText,
  timer: asRecord({ start: asText, duration: asAmount }),
  limit: asAmount,
  min_items_to_show: asAmount,
  view_all_limit: asAmount,
  page: asAnything,
  shuffle: asFlag,
  intro_unit: asText,
  intro_unit_size: asAmount,
  source: asText,
  row: asAmount,
  col: asAmount,
  unit_size: asText,
  scroll: asText,
  snap_scroll: asFlag,
  width: asAmount,
  use_width_for_static: asFlag,
  hide_factory_express: asFlag,
}) as Reader<WidgetConfigItem>;

const asSubcategory = asRecord<Subcategory>({ id: asId, label: asText, image_url: asText, collection_id: asText, price: asPriceRange }, [
  'id',
]);

type AddedToCategory = 'isKlvd' | 'isExpress' | 'is_combined' | 'shownAsCategory' | 'categoryId';
const asCategory: Reader<CategoryRecord> = asRecord<Omit<CategoryRecord, AddedToCategory>>(
  {
    id: asId,
    label: asText,
    active: asFlag,
    icon: asText,
    img: asText,
    categories: asIds,
    products: asIds,
    subcategories: asListOf(asSubcategory),
    pinned_products: asIds,
    collection_id: asText,
    price: asPriceRange,
    banner: asText,
    banner_cta: asBanner,
    banner_with_cta: asBanner,
    banner_widgets: asWidget,
    subbanner: asText,
    cols: asAmount,
    express_only: asFlag,
    hub_store_ids: asLimit(asIds),
    localities: asLimit(asTexts),
    hide_express_filter: asFlag,
    hide_search_icon: asFlag,
  },
  ['id'],
);

const asOffer = asRecord<ProductOffer>({
  rule_id: asId,
  offer_template: asText,
  text: asText,
  store_ids: asIds,
  product_id: asIds,
  category_id: asIds,
  exclude_product_id: asIds,
  exclude_category_id: asIds,
  start_time: asText,
  end_time: asText,
  expire_time: asText,
  style_config: asRecord({
    color: asText,
    highlight_color: asText,
    show_bold_highlight: asFlag,
    background_color: asText,
    border_color: asText,
  }),
});

const asStoreIds = (value: unknown): Id[] | string | undefined => (typeof value === 'string' ? value : asIds(value));
const asExpressConfig = asRecord<AppExpressConfig>({
  active: asFlag,
  default_express: asFlag,
  express_label: asText,
  express_icon: asText,
  scheduled_label: asText,
  scheduled_icon: asText,
  express_store_ids: asStoreIds,
  scheduled_store_id: asStoreIds,
  disable_in_search: asFlag,
  hide_banners: asFlag,
});

const asCatalogConfig = asRecord<CatalogServiceConfig>({
  catalog_v2_url: asText,
  url: asText,
  disable_catalog_v2: asFlag,
  cache_time: asNumber,
  catalog_page_size_v2: asNumber,
  page_size: asNumber,
  search_page_size_v2: asNumber,
});

const asSpecialInfo = asRecord<SpecialInfo>({
  message: asRecord({ title: asText, message: asText, button_texts: asRecord({ oktext: asText }) }),
  promotion: asRecord({
    id: asId,
    show_once: asFlag,
    title: asText,
    content: asText,
    oktext: asText,
    img: asText,
    full_image: asFlag,
  }),
  update: asRecord({
    title: asText,
    message: asText,
    update_url: asText,
    mandatory: asFlag,
    play_store_update: asFlag,
    button_texts: asRecord({ update_now: asText, update_later: asText }),
  }),
});

const asUpdateConfig = asRecord<InAppUpdateConfig>({
  active: asFlag,
  mandatory_update: asFlag,
  install_header: asText,
  install_message: asText,
});

const asRecipeConfig = asRecord<RecipeConfig>({
  active: asFlag,
  included_categories: asListOf(asId),
  accent_color: asText,
  form_mail: asText,
  recipe_info_template: asText,
  mail_text: asText,
  offer_text: asText,
  terms_text: asText,
  empty_recipe_text: asText,
  empty_recipe_image: asText,
  empty_offer_text: asText,
  share_template: asText,
});

const asReferralConfig = asRecord<ReferralConfig>({
  title_img: asText,
  title: asText,
  text: asText,
  invite_msg: asText,
  invite_url: asText,
  actions: asListOf(asRecord({ img: asText, title: asText, text: asText })),
  tnc: asTexts,
});

const asPredictionConfig = asRecord<PredictionConfig>({
  prizes: asTexts,
  rules: asTexts,
  note: asText,
  faqs: asListOf(asRecord({ q: asText, a: asText }, ['q', 'a'])),
  share_text: asText,
});

const asDeleteConfig = asRecord<DeleteAccountConfig>({
  allow: asAnything,
  reason_header: asText,
  reason_sub_header: asText,
  feedback_header: asText,
  feedback_placeholder: asText,
  delete_note: asText,
  before_delete_msg: asText,
});

const asBannerRefresh = asRecord<BannerRefresh>({
  type: asText,
  active: asFlag,
  interval: asAmount,
  start_time: asText,
  end_time: asText,
});

/**
 * Creates a reader for the configuration of a location, which several requests return. The response is invalid without
 * `requiredFields`.
 */
export const createAppInitReader = (requiredFields: (keyof AppInitResponse)[]): Reader<AppInitResponse> =>
  asRecord<AppInitResponse>(
    {
      country: asText,
      city: asText,
      store_id: asId,
      currency: asText,
      website_url: asText,
      countries: asListOf(asCountry),
      can_switch_country: asFlag,
      store_city_map: asMapOf(asRecord<StoreCity>({ name: asText, options: asTexts })),
      locality_info: asMapOf(asTexts),
      feature_address_geolocation: asRecord({
        is_klv_map_active: asFlag,
        klv_map_options: asRecord({ zoom: asNumber }),
        klv_map_tile_layer_options: asRecord({ url: asText, options: asRecord({ attribution: asText }) }),
      }),

      customer_info: asCustomer,
      pending_payment: asRecord({ sid: asId }),
      special_info: asSpecialInfo,
      in_app_update_config: asUpdateConfig,
      disable_att: asFlag,
      clarity_feature_flag: asRecord({ active: asFlag }),

      express_store_info: asExpressStore,
      mini_factory_info: asExpressStore,
      minifactory_as_factory: asBoolean,
      combined_express_category: asRecord({ active: asFlag, label: asText }),
      priority_express_store: asText,
      app_express_config: asExpressConfig,
      klv_daily_store_info: asKlvDailyStore,
      standard_slot_info: asSlot,
      factory_standard_slot_info: asSlot,
      is_enable_dynamic_delivery: asFlag,
      home_delivery_eta: asRecord({ enabled: asFlag, polling_frequency: asNumber }),
      nearby_retail_stores: asListOf(asRecord({ address: asText, name: asText, latlong: asRecord({ lat: asAmount, long: asAmount }) })),

      catalog_service_config: asCatalogConfig,
      category_map: asMapOf(asCategory),
      disable_refresh_categories: asFlag,
      reload_app_location_change: asFlag,
      dynamic_collection: asMapOf(asCollection),
      klvd_show_in_main_category: asRecord({
        active: asFlag,
        data: asListOf(asRecord({ id: asId, sort_id: asAmount, is_show_inside_klvd: asFlag }, ['id'])),
      }),
      product_offers: asListOf(asOffer),
      discount_tag_config_v2: asRecord({ active: asFlag, min_discount_percentage: asAmount, color: asText }),
      max_spice_level: asAmount,
      recent_search_config: asRecord({ active: asFlag, limit: asNumber }),
      recipe_config: asRecipeConfig,
      feature_product_share: asRecord({ disabled: asFlag, template: asText }),

      widget_config: asMapOf(asListOf(asWidget)),
      banner_list: asBanners,
      minibanners_list: asBanners,
      subbanners_list: asBanners,
      bottom_banner_list: asBanners,
      story: asBanners,
      story_config: asRecord({ active: asFlag, duration: asNumber }),
      refresh_banners_config: asListOf(asBannerRefresh),
      home_special_banner_v2: asBanner,
      deal_products: asIds,
      flash_sale_products: asRecord({ products: asIds, title: asText, start_time: asText, hours: asAmount }),
      floating_cta_home_screen: asFields,
      klvdaily_promo: asRecord({
        active: asFlag,
        page: asText,
        dl_link_checkout: asText,
        banner_checkout: asText,
        banner_checkout_popup: asFlag,
      }),
      logo_url: asText,

      include_tax_v2: asFlag,
      tax_label: asText,
      short_tax_label: asText,
      cart_promotion: asRecord({ info: asText, url_key: asText }),
      free_shipping_min_amount: asAmount,
      cart_promotion_progress_bar: asRecord({ target_amount: asAmount, progress_msg: asText, success_msg: asText }),
      progressive_offers_v2: asRecord({ bar_type: asText, offers: asListOf(asFields) }),
      subscription_plans: asVipConfig,

      juspay_config: asRecord({ mid: asText }),
      juspay_click_stream_events: asRecord({ active: asFlag, interval: asAmount }),
      feature_new_ngenius_pg: asRecord({ is_active: asFlag }),
      allow_cancel: asFlag,
      rate_order: asRecord({ order_id: asId, product_id: asId, delivery_at: asText, has_veg: asFlag, text: asText }),
      is_report_issue_enabled: asFlag,
      customer_issue_topics: asListOf(asRecord({ topic_id: asId })),
      support_phone_number: asText,

      email_mandatory: asFlag,
      buddy_referral: asFlag,
      disable_auto_fetch_phone_number: asFlag,
      disable_home_storecredit_balance: asFlag,
      language_list: asTexts,
      place_list: asTexts,
      referral_config: asReferralConfig,
      delete_account: asDeleteConfig,
      prediction_game: asPredictionConfig,
    },
    requiredFields,
  );
