import type { Amount, Id } from './server-values';

/** A product in the cart. Additional fields from the server are kept unchanged. */
export interface CartItemModel {
  cart_item_id: string;
  entity_id: string;
  entity_type: string;
  store_id: Id;
  name: string;
  short_name?: string;
  name_alias: string;
  icon?: string;
  /** "1" for an add-on that was selected in the order review. */
  misc_item?: string;
  /** The quantity as the server sent it. `buy_qty` contains the same quantity as a number. */
  qty?: Amount;
  buy_qty: number;
  category_type?: string;
  cart_subtotal: number;
  discount: number;
  cart_total: number;
  /** True if an express store can deliver the item. */
  express_avlb: boolean;
  /** True if only an express store can deliver the item. */
  express_only: boolean;
  /** True if a mini factory can deliver the item. */
  mini_avlb: boolean;
  /** True if only a mini factory can deliver the item. */
  mini_only: boolean;
  klv_daily_only: boolean;
  /** True if the main store can deliver the item. This flag and the next three have the names of the store types in `StoreKeys`. */
  standard_store: boolean;
  express_store: boolean;
  mini_factory: boolean;
  klvd_store: boolean;
  /** The price per unit for members, or 0 if the item has none. The fields with `subtotal` are for the whole quantity. */
  vip_price: number;
  vip_price_cashback: number;
  vip_price_discount: number;
  vip_price_subtotal: number;
  vip_price_cashback_subtotal: number;
  vip_price_discount_subtotal: number;
}

/** The basic fields of a cart item. Items without a product to deliver, such as a membership plan, have only these. */
export interface CartVirtualItemModel {
  cart_item_id: string;
  entity_id: string;
  entity_type: string;
  store_id: Id;
  cart_subtotal: number;
  buy_qty: number;
}

export interface CartModel {
  /** The number of items, not counting add-ons. */
  itemCount: number;
  nonVirtualItemCount: number;
  virtualItemCount: number;
  /** The code of the applied coupon. */
  coupon: string;
  products: CartItemModel[];
  allProducts: (CartItemModel | CartVirtualItemModel)[];
  /** The membership plans in the cart. `products` doesn't contain them. */
  invisibleProducts: CartVirtualItemModel[];
  /** Why the cart can't be ordered. */
  errorMessage: string;
  /** The server's message about the last change of the cart. */
  toastMessage: string;
  /** Totals of the products. `useGetCartTotal` adds the membership plan. */
  cartSubtotal: number;
  cartDiscount: number;
  _cartTotal: number;
  isVirtualProductOnlyPurchase: boolean;
}
