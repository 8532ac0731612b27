import type { BannerItem } from './banner';
import type { CustomerInfo } from './customer';
import type { Country } from './location';
import type { VipConfig } from './plan';
import type { Amount, Id, Flag } from './server-values';
import type { ExpressStoreConfig, KlvDailyStoreInfo, SlotRecord } from './slot';

/** A list of product IDs, alone or with the title and the countdown of a sale. */
type ProductCollection = Id[] | { products?: Id[]; title?: string; start_time?: string; hours?: Amount };

export interface GradientConfig {
  start_color?: string;
  end_color?: string;
  direction?: string;
}

/** A section of a screen whose layout comes from the server, such as a row of products. */
export interface WidgetConfigItem {
  /** A random ID that the app creates. The `banner_widgets` of a category have no ID. */
  id: string;
  /** The kind of content: one of `WidgetUnits`. */
  unit?: string;
  /** One of `WidgetTypes`: the layout, or "subscription" for a membership widget. */
  type?: string;
  /** Usually the name of the app-init field with the content, if the widget has no `list`. */
  key?: string;
  /** Product IDs in a product widget, banners in a banner widget. */
  list?: unknown[] | null;
  /** The banner of a widget with a single banner. */
  data?: BannerItem;
  category?: Id;
  title?: string;
  title_color?: string;
  background_color?: string;
  background_image?: string;
  background_gradient?: GradientConfig;
  /** Limits the widget to locations that one of these express stores serves. One match in this list or in `localities` is enough. */
  hub_store_ids?: Id[];
  localities?: string[];
  start_time?: string;
  end_time?: string;
  /** A countdown. Its duration is in hours. */
  timer?: { start?: string; duration?: Amount };
  limit?: Amount;
  min_items_to_show?: Amount;
  /** The "View All" link appears only if the widget has more products than this. */
  view_all_limit?: Amount;
  /** The app doesn't use the value. If this field is missing, the "View All" link only appears for more than eight products. */
  page?: unknown;
  shuffle?: Flag;
  /** The image before the first product. */
  intro_unit?: string;
  /** The width of the image before the first product, in percent of the window. */
  intro_unit_size?: Amount;
  /** The name of the widget in analytics events. */
  source?: string;
  row?: Amount;
  col?: Amount;
  unit_size?: string;
  scroll?: string;
  snap_scroll?: Flag;
  /** The width of the banners in percent. */
  width?: Amount;
  use_width_for_static?: Flag;
  /** 1 if the widget doesn't show the main store's delivery slot for today. */
  hide_factory_express?: Flag;
}

export interface Subcategory {
  id: Id;
  label?: string;
  image_url?: string;
  collection_id?: string;
  price?: PriceRange;
}

export interface PriceRange {
  /** The lowest price. */
  gt?: Amount;
  /** The highest price. */
  lt?: Amount;
}

export interface CategoryRecord {
  id: Id;
  label?: string;
  active?: Flag;
  icon?: string;
  img?: string;
  /** IDs of the catalogue categories whose products belong to this category. */
  categories?: Id[];
  /** Product IDs. They usually replace the products of `categories`. */
  products?: Id[];
  subcategories?: Subcategory[];
  /** IDs of the products at the start of the list. */
  pinned_products?: Id[];
  collection_id?: string;
  price?: PriceRange;
  banner?: string;
  banner_cta?: BannerItem;
  banner_with_cta?: BannerItem;
  banner_widgets?: WidgetConfigItem;
  subbanner?: string;
  cols?: Amount | null;
  /** If this is the number 1, the category is only active while an express store or a mini factory is active. */
  express_only?: Flag;
  /** These two lists limit where the category is available, as in `WidgetConfigItem`. */
  hub_store_ids?: Id[];
  localities?: string[];
  hide_express_filter?: Flag;
  hide_search_icon?: Flag;

  // Added by the app:
  /** True for a category of KLV Daily, or for the tile of the KLV Daily store. */
  isKlvd?: boolean;
  /** True for the tile of an express store. */
  isExpress?: boolean;
  /** True for a single tile that represents the express store and the mini factory. */
  is_combined?: boolean;
  /** True for a KLV Daily category that is shown among the main categories. */
  shownAsCategory?: boolean;
  /** The catalogue ID of a KLV Daily category, whose `id` is its name. */
  categoryId?: Id;
}

export type CategoryMap = Record<string, CategoryRecord>;

export interface ProductOffer {
  rule_id?: Id;
  /** A text whose highlighted parts are in double braces. Replaces `text`. */
  offer_template?: string;
  text?: string;
  /** If set, the offer applies to the products of these stores. */
  store_ids?: Id[];
  product_id?: Id[];
  category_id?: Id[];
  exclude_product_id?: Id[];
  exclude_category_id?: Id[];
  start_time?: string;
  end_time?: string;
  expire_time?: string;
  style_config?: {
    color?: string;
    highlight_color?: string;
    show_bold_highlight?: Flag;
    background_color?: string;
    border_color?: string;
  };
}

export interface StoreCity {
  name?: string;
  /** In India, the names of the same city, such as Bengaluru and Bangalore. In a GCC country, its cities. */
  options?: string[];
}

export interface CatalogServiceConfig {
  catalog_v2_url?: string;
  url?: string;
  disable_catalog_v2?: Flag;
  cache_time?: number;
  catalog_page_size_v2?: number;
  page_size?: number;
  search_page_size_v2?: number;
}

export interface AppExpressConfig {
  active?: Flag;
  default_express?: Flag;
  express_label?: string;
  express_icon?: string;
  scheduled_label?: string;
  scheduled_icon?: string;
  express_store_ids?: Id[] | string;
  scheduled_store_id?: Id[] | string;
  disable_in_search?: Flag;
  hide_banners?: Flag;
}

export interface SpecialInfo {
  message?: { title?: string; message?: string; button_texts?: { oktext?: string } };
  promotion?: {
    id?: Id;
    show_once?: Flag;
    title?: string;
    content?: string;
    oktext?: string;
    img?: string;
    full_image?: Flag;
  };
  update?: {
    title?: string;
    message?: string;
    update_url?: string;
    mandatory?: Flag;
    play_store_update?: Flag;
    button_texts?: { update_now?: string; update_later?: string };
  };
}

export interface InAppUpdateConfig {
  active?: Flag;
  mandatory_update?: Flag;
  install_header?: string;
  install_message?: string;
}

/** The app-init response from the server: the configuration of the whole app for a location and a customer. */
export interface AppInitResponse {
  country?: string;
  city?: string;
  /** ID of the main store, or -1 if there is none. */
  store_id?: Id;
  currency?: string;
  website_url?: string;
  countries?: Country[];
  can_switch_country?: Flag;
  /** The served cities of the country. A GCC country has a single entry. */
  store_city_map?: Record<string, StoreCity>;
  /**
   * Names of the served localities by pincode. In GCC countries, the names include the city: "Dubai::Al Barsha". `["all"]` means
   * every locality of that pincode.
   */
  locality_info?: Record<string, string[]>;
  feature_address_geolocation?: {
    is_klv_map_active?: Flag;
    klv_map_options?: { zoom?: number };
    klv_map_tile_layer_options?: { url?: string; options?: { attribution?: string } };
  };

  customer_info?: CustomerInfo;
  /** The payment of an unpaid order. The app opens the Retry screen for it. */
  pending_payment?: { sid?: Id };
  special_info?: SpecialInfo;
  in_app_update_config?: InAppUpdateConfig;
  /** On if the app must not show the tracking prompt of iOS. */
  disable_att?: Flag;
  clarity_feature_flag?: { active?: Flag };

  express_store_info?: ExpressStoreConfig;
  mini_factory_info?: ExpressStoreConfig;
  /** True if the mini factory replaces the main store. */
  minifactory_as_factory?: boolean;
  /** The single tile that represents the express store and the mini factory. */
  combined_express_category?: { active?: Flag; label?: string };
  /** The type of the store that is preferred if the express store and the mini factory have the same delivery time. */
  priority_express_store?: string;
  app_express_config?: AppExpressConfig;
  klv_daily_store_info?: KlvDailyStoreInfo;
  /** The next delivery slot of the main store. */
  standard_slot_info?: SlotRecord;
  /** The next delivery slot of the mini factory, if it replaces the main store. */
  factory_standard_slot_info?: SlotRecord;
  /** On if stores and delivery times depend on the exact position of the address. */
  is_enable_dynamic_delivery?: Flag;
  /** Whether the home screen shows the arrival time of the rider, and after how many milliseconds it updates. */
  home_delivery_eta?: { enabled?: Flag; polling_frequency?: number };
  nearby_retail_stores?: { address?: string; name?: string; latlong?: { lat?: Amount; long?: Amount } }[] | null;

  catalog_service_config?: CatalogServiceConfig;
  category_map?: CategoryMap | null;
  /** On if the app must not check which categories are sold out. */
  disable_refresh_categories?: Flag;
  /** On if a new delivery location from the checkout requires a new app-init response. Otherwise, the app switches the stores. */
  reload_app_location_change?: Flag;
  /** Product collections by ID. */
  dynamic_collection?: Record<string, ProductCollection>;
  /** The KLV Daily categories that are shown among the main categories, and their positions. */
  klvd_show_in_main_category?: { active?: Flag; data?: { id: Id; sort_id?: Amount; is_show_inside_klvd?: Flag }[] };
  product_offers?: ProductOffer[] | null;
  discount_tag_config_v2?: { active?: Flag; min_discount_percentage?: Amount; color?: string };
  max_spice_level?: Amount;
  recent_search_config?: { active?: Flag; limit?: number };
  recipe_config?: RecipeConfig;
  feature_product_share?: { disabled?: Flag; template?: string };

  widget_config?: Record<string, WidgetConfigItem[]> | null;
  banner_list?: BannerItem[];
  minibanners_list?: BannerItem[];
  subbanners_list?: BannerItem[];
  bottom_banner_list?: BannerItem[];
  story?: BannerItem[];
  /** The duration is in seconds. */
  story_config?: { active?: Flag; duration?: number };
  refresh_banners_config?: BannerRefresh[];
  home_special_banner_v2?: BannerItem;
  deal_products?: Id[];
  flash_sale_products?: { products?: Id[]; title?: string; start_time?: string; hours?: Amount } | null;
  floating_cta_home_screen?: Record<string, unknown>;
  klvdaily_promo?: DailyStorePromotion;
  logo_url?: string;

  include_tax_v2?: Flag;
  tax_label?: string;
  short_tax_label?: string;
  cart_promotion?: { info?: string; url_key?: string };
  free_shipping_min_amount?: Amount;
  cart_promotion_progress_bar?: { target_amount?: Amount; progress_msg?: string; success_msg?: string };
  progressive_offers_v2?: { bar_type?: string; offers?: Record<string, unknown>[] };
  subscription_plans?: VipConfig | null;

  /** `mid` is the merchant ID. */
  juspay_config?: { mid?: string };
  /** Whether the server wants the log events of the Juspay SDK, and how often the app sends them, in seconds. */
  juspay_click_stream_events?: { active?: Flag; interval?: Amount };
  /** On while bank offers are active. Requests to apply a coupon then need a different header. */
  feature_new_ngenius_pg?: { is_active?: Flag };
  allow_cancel?: Flag;
  /** The order that the customer is asked to rate, or a single product of it. */
  rate_order?: { order_id?: Id; product_id?: Id; delivery_at?: string; has_veg?: Flag; text?: string };
  is_report_issue_enabled?: Flag;
  customer_issue_topics?: { topic_id?: Id }[];
  support_phone_number?: string;

  email_mandatory?: Flag;
  buddy_referral?: Flag;
  disable_auto_fetch_phone_number?: Flag;
  disable_home_storecredit_balance?: Flag;
  language_list?: string[];
  place_list?: string[];
  referral_config?: ReferralConfig | null;
  delete_account?: DeleteAccountConfig | null;
  prediction_game?: PredictionConfig;
}

/** The content of the prediction game. Only the texts of `prizes` are HTML. */
export interface PredictionConfig {
  prizes?: string[];
  rules?: string[];
  note?: string;
  faqs?: { q: string; a: string }[];
  /** The text for sharing a prediction with friends. */
  share_text?: string;
}

interface DailyStorePromotion {
  /** The promotion is shown only if `active` is the number 1. */
  active?: Flag;
  /** The image on the screen of the promotion. */
  page?: string;
  dl_link_checkout?: string;
  /** The image on the order success screen that opens the promotion. */
  banner_checkout?: string;
  banner_checkout_popup?: Flag;
}

/** The content for recipes that customers submit. Its texts are HTML, except `mail_text`, `offer_text` and `share_template`. */
export interface RecipeConfig {
  active?: Flag;
  /** Only products in these categories have recipes. */
  included_categories?: Id[];
  accent_color?: string;
  /** The email address for submitting recipes. */
  form_mail?: string;
  /** The complete invitation to submit a recipe. `<mail>` is replaced with the email address. */
  recipe_info_template?: string;
  /** The invitation to submit a recipe if there is no `recipe_info_template`. */
  mail_text?: string;
  offer_text?: string;
  terms_text?: string;
  empty_recipe_text?: string;
  empty_recipe_image?: string;
  empty_offer_text?: string;
  share_template?: string;
}

/** The content of the referral programme. */
export interface ReferralConfig {
  title_img?: string;
  title?: string;
  text?: string;
  /** `{mobile}` is replaced with the customer's phone number. */
  invite_msg?: string;
  invite_url?: string;
  actions?: { img?: string; title?: string; text?: string }[];
  tnc?: string[];
}

export interface DeleteAccountConfig {
  /** Customers can delete their account only if `allow` is the number 1. */
  allow?: unknown;
  reason_header?: string;
  reason_sub_header?: string;
  feedback_header?: string;
  feedback_placeholder?: string;
  delete_note?: string;
  before_delete_msg?: string;
}

/** Defines how often a list of banners is refetched, and between which times of day. */
export interface BannerRefresh {
  type?: string;
  active?: Flag;
  /** In seconds. */
  interval?: Amount;
  start_time?: string;
  end_time?: string;
}

/** The app-init response after conversion, as the shared state contains it. */
export interface AppInitData extends AppInitResponse {
  city_list?: StoreCity[];
  /** The `options` of the current city, see `StoreCity`. */
  city_aliases?: string[];
  store_mapping?: Record<string, StoreCity>;
  home_special_banner?: BannerItem;
}
