import { asAnything, asId, asListOf, asMapOf, asNumber, asRecord, asFlag, asText, type Reader } from './readers';
import type { Id, Flag } from './server-values';

/** An image that opens a screen, a popup or stories. If several fields below define a screen, the first one counts. */
export interface BannerItem {
  /** The URL of the image. It is also the key of the banner in a list, so it must be unique there. */
  img?: string;
  name?: string;
  caption?: string;
  type?: string;

  /** IDs of the products on the screen that the banner opens. */
  featured_products?: Id[];
  url_key?: string;
  product_id?: Id;
  target_url?: string;
  target_category_klvd?: string;
  target_sub_category_klvd?: string;
  target_category?: Id;
  /** The name of a screen, such as "app.orders". */
  target_state?: string;
  /** A parameter for the screen in `target_state`, such as "category=12". */
  state_params?: string;
  /** Opens the products of the widget with this `key`, or of the app-init field with this name. */
  special_product_key?: string;

  statusbar_color?: string;
  stories?: { items?: BannerItem[]; duration?: number };
  popup?: { img?: string; full_image?: Flag; id?: Id };

  /** On if the banner is only for new customers. */
  ftu?: Flag;
  /** On if the banner is only for members. */
  vip?: Flag;
  /** On if the banner is only for customers without a membership. */
  novip?: Flag;
  /** On if the banner comes before the others when its list is shuffled. */
  no_shuffle?: Flag;
  express_only?: Flag;
  adjustPayload?: Record<string, unknown>;
  /** If true, a slider with only this banner stays a slider. Added by the app. */
  ignoreAsStaticBanner?: boolean;

  // Only for the special banner on the home screen:
  /** The size of the image, such as "400x200". */
  unit_size?: string;
  color?: string;
  font_color?: string;
  story_border_color?: string;
  flash_icon?: string;
}

export const asBanner: Reader<BannerItem> = (value) => readBanner(value);
const readBanner = asRecord<Omit<BannerItem, 'ignoreAsStaticBanner'>>({
  img: asText,
  name: asText,
  caption: asText,
  type: asText,
  featured_products: asListOf(asId),
  url_key: asText,
  product_id: asId,
  target_url: asText,
  target_category_klvd: asText,
  target_sub_category_klvd: asText,
  target_category: asId,
  target_state: asText,
  state_params: asText,
  special_product_key: asText,
  statusbar_color: asText,
  // Stories contain banners, so this reader calls itself.
  stories: asRecord({ items: asListOf(asBanner), duration: asNumber }),
  popup: asRecord({ img: asText, full_image: asFlag, id: asId }),
  ftu: asFlag,
  vip: asFlag,
  novip: asFlag,
  no_shuffle: asFlag,
  express_only: asFlag,
  adjustPayload: asMapOf(asAnything),
  unit_size: asText,
  color: asText,
  font_color: asText,
  story_border_color: asText,
  flash_icon: asText,
});
