import type { Id, Switch } from './server-values';

/** A picture that leads somewhere. The first target field present decides where. */
export interface BannerItem {
  /** Unique within its list. */
  img?: string;
  name?: string;
  caption?: string;
  type?: string;

  featured_products?: Id[];
  url_key?: string;
  product_id?: Id;
  target_url?: string;
  target_category_klvd?: string;
  target_sub_category_klvd?: string;
  target_category?: Id;
  target_state?: string;
  state_params?: string;
  special_product_key?: string;

  statusbar_color?: string;
  stories?: { items?: BannerItem[]; duration?: number };
  popup?: { img?: string; full_image?: Switch; id?: Id };

  ftu?: Switch;
  vip?: Switch;
  novip?: Switch;
  no_shuffle?: Switch;
  express_only?: Switch;
  adjustPayload?: Record<string, unknown>;
  /** Set by the app on a category banner that passed the category check. */
  ignoreAsStaticBanner?: boolean;

  /** Home special banner only. */
  unit_size?: string;
  color?: string;
  font_color?: string;
  story_border_color?: string;
  flash_icon?: string;
}
