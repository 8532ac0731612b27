import type { Amount, Id } from './server-values';

/** One line of goods. Other fields of the server's line stay on the record as they came. */
export interface CartItemModel {
  cart_item_id: string;
  entity_id: string;
  entity_type: string;
  store_id: Id;
  name: string;
  short_name?: string;
  name_alias: string;
  icon?: string;
  misc_item?: string;
  /** The server's quantity; `buy_qty` counts sale units. */
  qty?: Amount;
  buy_qty: number;
  category_type?: string;
  cart_subtotal: number;
  discount: number;
  cart_total: number;
  express_avlb: boolean;
  express_only: boolean;
  mini_avlb: boolean;
  mini_only: boolean;
  klv_daily_only: boolean;
  /** The kinds of store that can deliver the line, named as in `StoreKeys`. */
  standard_store: boolean;
  express_store: boolean;
  mini_factory: boolean;
  klvd_store: boolean;
  vip_price: number;
  vip_price_cashback: number;
  vip_price_discount: number;
  vip_price_subtotal: number;
  vip_price_cashback_subtotal: number;
  vip_price_discount_subtotal: number;
}

/** A line that is no goods, such as a membership plan. */
export interface CartVirtualItemModel {
  cart_item_id: string;
  entity_id: string;
  entity_type: string;
  store_id: Id;
  cart_subtotal: number;
  buy_qty: number;
}

export interface CartModel {
  itemCount: number;
  nonVirtualItemCount: number;
  virtualItemCount: number;
  coupon: string;
  products: CartItemModel[];
  allProducts: (CartItemModel | CartVirtualItemModel)[];
  invisibleProducts: CartVirtualItemModel[];
  errorMessage: string;
  toastMessage: string;
  /** Sums over goods lines; a membership plan is added by `useGetCartTotal`. */
  cartSubtotal: number;
  cartDiscount: number;
  _cartTotal: number;
  isVirtualProductOnlyPurchase: boolean;
}
