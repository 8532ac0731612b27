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

/** A product as cards, lists and screens use it. Additional fields from the catalogue are kept unchanged. */
export interface ProductModel {
  entity_id: Id;
  /** The requested ID, if the server has returned another product for it. */
  original_entity_id?: Id | null;
  type_id?: 'simple' | 'configurable' | 'virtual';
  name: string;
  short_name: string;
  name_alias: string;
  subtitle: string;
  url_key: string;
  /** The variant's own URL key. Only set if the app shows the variant with the `url_key` of its parent. */
  own_url_key?: string;
  medium_image: string;
  product_images?: string[];
  /** The regular price per unit of `sell_by`, before any discount. */
  price?: Amount | null;
  /** The price per unit of `sell_by`, after the discount. */
  final_price: number | undefined;
  discount_percentage: number;
  /** 'kg', 'pack', 'g' or another unit. */
  sell_by: string;
  /** The quantity as a text, such as "6 pcs". */
  size: string;
  /** The smallest quantity that customers can buy, in units of `sell_by`. */
  min_sale_qty: number | undefined;
  /** The step by which customers change the quantity. */
  qty_increments: number | undefined;
  weight: number | undefined;
  /** The gross weight divided by the net weight. */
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
  /** IDs of all variants. */
  child_products?: Id[];
  /** IDs of the variants in stock. */
  available_children: Id[];
  /** For a parent with only one available variant: the ID of this variant. */
  singleChildId?: Id;
  /** The variants, for old responses without `available_children`. */
  varients?: ProductModel[];
  combo: boolean;
  combo_items?: Id[];
  /** True if the product isn't vegetarian. Undefined until the product has been loaded from the catalogue. */
  non_veg?: boolean;
  is_new: boolean;
  is_klvd?: Flag;
  /** If false, product lists may leave out the product. */
  visible_on_homepage: boolean;
  /** True for a variant that customers can select. Some variants, such as those of KLV Daily, don't need this flag. */
  price_sync: boolean;
  spice_level: number | undefined;
  extra_discount: number | undefined;
  short_description: string;
  cooking_instruction: string;
  cutOffTime?: string;
  external_url?: { title?: string; url?: string } | null;
  /** The price for members per unit of `sell_by`, if it is lower than `final_price`. */
  subscriptionPrice?: number;
  subscriptionCashback?: number | null;
  subscriptionDiscount?: number | null;
}
