import type { Amount, Id, Flag } from './server-values';

export const ProductType = {
  SIMPLE: 'simple',
  CONFIGURABLE: 'configurable',
  VIRTUAL: 'virtual',
} as const;

export const ProductSellBy = {
  GRAMS: 'g',
  KILO_GRAMS: 'kg',
  PACK: 'pack',
} as const;

/** A product as all cards, lists and screens use it. Additional fields from the catalogue are kept unchanged. */
export interface ProductModel {
  entity_id: Id;
  original_entity_id?: Id | null;
  type_id?: 'simple' | 'configurable' | 'virtual';
  name: string;
  short_name: string;
  name_alias: string;
  subtitle: string;
  url_key: string;
  /** The original `url_key` of a variant. Set if the variant replaces its parent and has taken over the parent's `url_key`. */
  own_url_key?: string;
  medium_image: string;
  product_images?: string[];
  /** The regular price per unit of `sell_by`, before any discount. */
  price?: Amount | null;
  final_price: number | undefined;
  discount_percentage: number;
  /** 'kg', 'pack', 'g' or another unit. */
  sell_by: string;
  size: string;
  min_sale_qty: number | undefined;
  qty_increments: number | undefined;
  weight: number | undefined;
  weight_ratio: number | undefined;
  weight_ratio_label: string;
  net_weight_per_pack: string;
  whole: number | undefined;
  label_name: string;
  display_price: string;
  display_final_price: string;
  price_includes_tax?: Flag;
  usp?: string;
  /** Stores that have the product in stock. */
  availabilities?: Id[] | null;
  in_stock: boolean;
  category_id?: Id[];
  category_type: string;
  /** True for a parent, which lists its variants and can't be bought itself. */
  hasChildren: boolean;
  child_products?: Id[];
  available_children: Id[];
  /** For a parent with only one available variant: the ID of this variant. */
  singleChildId?: Id;
  varients?: ProductModel[];
  combo: boolean;
  combo_items?: Id[];
  /** Undefined until the product has been loaded from the catalogue. */
  non_veg?: boolean;
  is_new: boolean;
  is_klvd?: Flag;
  visible_on_homepage: boolean;
  price_sync: boolean;
  spice_level: number | undefined;
  extra_discount: number | undefined;
  short_description: string;
  cooking_instruction: string;
  cutOffTime?: string;
  external_url?: { title?: string; url?: string } | null;
  subscriptionPrice?: number;
  subscriptionCashback?: number | null;
  subscriptionDiscount?: number | null;
}
