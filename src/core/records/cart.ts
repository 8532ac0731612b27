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
  misc_item?: string;
  /** The quantity as the server sent it. `buy_qty` contains the same quantity as a number. */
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
  /** These four flags contain which types of store can deliver the item. They are named as in `StoreKeys`. */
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

/** A cart item without a product to deliver, such as a membership plan. */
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
  /** Totals of the products. `useGetCartTotal` adds the membership plan. */
  cartSubtotal: number;
  cartDiscount: number;
  _cartTotal: number;
  isVirtualProductOnlyPurchase: boolean;
}
