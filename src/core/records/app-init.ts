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

/** A section of a screen with a layout from the server. */
export interface WidgetConfigItem {
  /** Created by the app for each response. */
  id: string;
  unit?: string;
  type?: string;
  key?: string;
  /** Product IDs in a product widget, banners in a banner widget. */
  list?: unknown[] | null;
  data?: BannerItem;
  category?: Id;
  title?: string;
  title_color?: string;
  background_color?: string;
  background_image?: string;
  background_gradient?: GradientConfig;
  hub_store_ids?: Id[];
  localities?: string[];
  start_time?: string;
  end_time?: string;
  timer?: { start?: string; duration?: Amount };
  limit?: Amount;
  min_items_to_show?: Amount;
  view_all_limit?: Amount;
  page?: unknown;
  shuffle?: Flag;
  intro_unit?: string;
  intro_unit_size?: Amount;
  source?: string;
  row?: Amount;
  col?: Amount;
  unit_size?: string;
  scroll?: string;
  snap_scroll?: Flag;
  width?: Amount;
  use_width_for_static?: Flag;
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
  gt?: Amount;
  lt?: Amount;
}

export interface CategoryRecord {
  id: Id;
  label?: string;
  active?: Flag;
  icon?: string;
  img?: string;
  categories?: Id[];
  products?: Id[];
  subcategories?: Subcategory[];
  pinned_products?: Id[];
  collection_id?: string;
  price?: PriceRange;
  banner?: string;
  banner_cta?: BannerItem;
  banner_with_cta?: BannerItem;
  banner_widgets?: WidgetConfigItem;
  subbanner?: string;
  cols?: Amount | null;
  express_only?: Flag;
  hub_store_ids?: Id[];
  localities?: string[];
  hide_express_filter?: Flag;
  hide_search_icon?: Flag;

  /** This field and all below are added by the app. The flags contain the type of the tile. */
  isKlvd?: boolean;
  isExpress?: boolean;
  is_combined?: boolean;
  shownAsCategory?: boolean;
  categoryId?: Id;
}

export type CategoryMap = Record<string, CategoryRecord>;

export interface ProductOffer {
  rule_id?: Id;
  offer_template?: string;
  text?: string;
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
  store_id?: Id;
  currency?: string;
  website_url?: string;
  countries?: Country[];
  can_switch_country?: Flag;
  store_city_map?: Record<string, StoreCity>;
  locality_info?: Record<string, string[]>;
  feature_address_geolocation?: {
    is_klv_map_active?: Flag;
    klv_map_options?: { zoom?: number };
    klv_map_tile_layer_options?: { url?: string; options?: { attribution?: string } };
  };

  customer_info?: CustomerInfo;
  pending_payment?: { sid?: Id };
  special_info?: SpecialInfo;
  in_app_update_config?: InAppUpdateConfig;
  disable_att?: Flag;
  clarity_feature_flag?: { active?: Flag };

  express_store_info?: ExpressStoreConfig;
  mini_factory_info?: ExpressStoreConfig;
  minifactory_as_factory?: boolean;
  combined_express_category?: { active?: Flag; label?: string };
  priority_express_store?: string;
  app_express_config?: AppExpressConfig;
  klv_daily_store_info?: KlvDailyStoreInfo;
  standard_slot_info?: SlotRecord;
  factory_standard_slot_info?: SlotRecord;
  is_enable_dynamic_delivery?: Flag;
  home_delivery_eta?: { enabled?: Flag; polling_frequency?: number };
  nearby_retail_stores?: { address?: string; name?: string; latlong?: { lat?: Amount; long?: Amount } }[] | null;

  catalog_service_config?: CatalogServiceConfig;
  category_map?: CategoryMap | null;
  disable_refresh_categories?: Flag;
  reload_app_location_change?: Flag;
  dynamic_collection?: Record<string, ProductCollection>;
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

  juspay_config?: { mid?: string };
  juspay_click_stream_events?: { active?: Flag; interval?: Amount };
  feature_new_ngenius_pg?: { is_active?: Flag };
  allow_cancel?: Flag;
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

/** The content of the prediction game. */
export interface PredictionConfig {
  /** HTML. */
  prizes?: string[];
  rules?: string[];
  note?: string;
  faqs?: { q: string; a: string }[];
  /** The text for sharing a prediction with friends. */
  share_text?: string;
}

interface DailyStorePromotion {
  /** The promotion is only shown if this is the number 1. */
  active?: Flag;
  /** The image on the screen of the promotion. */
  page?: string;
  dl_link_checkout?: string;
  /** The image on the order success screen that opens the promotion. */
  banner_checkout?: string;
  banner_checkout_popup?: Flag;
}

/** The content for recipes by customers, and for submitting them. Texts are HTML unless stated otherwise. */
export interface RecipeConfig {
  active?: Flag;
  /** Only products in these categories have recipes. */
  included_categories?: Id[];
  accent_color?: string;
  /** The email address for submitting recipes. */
  form_mail?: string;
  /** The complete invitation to submit a recipe. `<mail>` is replaced with the email address. */
  recipe_info_template?: string;
  /** The invitation to submit a recipe if there is no `recipe_info_template`. Plain text, like `offer_text`. */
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
  /** Customers can only delete their account if this is the number 1. */
  allow?: unknown;
  reason_header?: string;
  reason_sub_header?: string;
  feedback_header?: string;
  feedback_placeholder?: string;
  delete_note?: string;
  before_delete_msg?: string;
}

/** How often a list of banners is refetched, and between which times of day. */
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
  /** All names of the current city. */
  city_aliases?: string[];
  store_mapping?: Record<string, StoreCity>;
  home_special_banner?: BannerItem;
}
