import type { Amount, Id } from '@/core/records/server-values';

export interface OrderItemRecord {
  itemId?: Id;
  product_id: Id;
  name?: string;
  price?: Amount;
  qty?: Amount;
  sku?: string;
}

/** The fields of an order confirmation that analytics events use. */
export interface OrderRecord {
  order_id: Id;
  /** "parent" for the complete order if it was split into several deliveries. */
  type?: string;
  order_total?: Amount;
  subtotal?: Amount;
  shipping_amount?: Amount;
  payment_type?: string;
  order_items?: OrderItemRecord[];
}
