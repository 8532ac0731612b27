import { attributesOf, fieldsOf, elementsOf, type Fields } from '@/core/records/response-fields';
import type { SubscriptionPlan } from '@/core/records/plan';
import { isRecord, type Id } from '@/core/records/server-values';
import { toStringSafe } from '@/core/texts';

import { parsePrice } from './store-credit';

/** An item of the order, with prices as the server formats them. */
export interface ReviewProduct {
  entity_id: Id;
  entity_type: string;
  name: string;
  icon: string;
  buy_qty: string;
  express: boolean;
  mini_factory: boolean;
  klv_daily_only: boolean;
  /** True for an item from Corlane Market. */
  clm: boolean;
  cart_subtotal: string;
  mrp_subtotal: string;
}

export interface BreakupCharge {
  id: string;
  label: string;
  description: string;
  price: string;
  actual_price: string;
}

interface Benefit {
  message?: string;
  amount?: string;
  vip_delivery_charge?: string;
  delivery_charge?: string;
}
export interface VipBenefits {
  free_delivery: Benefit | null;
  cashback: Benefit | null;
}

export interface MiscItem {
  id: string;
  productId: string;
  itemId: string;
  label: string;
  logo: string;
  price: string;
  isAdded: boolean;
}

export interface OrderReview {
  products: ReviewProduct[];
  cartTotal: string;
  grandTotal: string;
  /** The price of the membership plan in the order; null without a plan. */
  planPrice: number | null;
  savings: number;
  /** The part of `savings` that comes from discounted shipping. */
  shippingSavings: number;
  shippingCharge: number;
  shippingDiscountAmount: number;
  shippingLabel: string;
  shippingInfoLabel: string;
  togglePriceDetails: boolean;
  breakupCharges: BreakupCharge[];
  discount: { title: string; value: string; formated_value: string } | null;
  tax: { title: string; value: string } | null;
  taxLabel: string;
  isIncludesTax: boolean;
  notice: string;
  sellerInfo: string;
  canGiftOrder: boolean;
  giftOrderLabel: string;
  vipConfig: { active: boolean; message: string };
  vipBenefits: VipBenefits | null;
  miscItems: MiscItem[];
  miscItemTotalAmount: number;
  hasMiscItemAdded: boolean;
  isKlvdOnlyPurchase: boolean;
  isVirtualProductOnlyPurchase: boolean;
}

/**
 * The server rejects an order with this text if the cart has changed, for example because an item is sold out. The app also
 * uses the text for an incomplete order review.
 */
export const CART_HAS_CHANGED = 'There was an error processing your order. Please try again.';

const isOn = (flag: unknown): boolean => Number(flag) === 1;
const amountOf = (value: unknown): number => Number(value) || 0;

function ReviewProductModel(item: Fields): ReviewProduct {
  const subtotal = attributesOf(item.formated_subtotal);
  return {
    entity_id: toStringSafe(item.entity_id),
    entity_type: toStringSafe(item.entity_type),
    name: toStringSafe(item.name),
    icon: toStringSafe(item.icon),
    buy_qty: toStringSafe(item.qty),
    express: isOn(item.express),
    mini_factory: isOn(item.mini_factory),
    klv_daily_only: isOn(item.klv_daily_only),
    clm: isOn(item.clm),
    cart_subtotal: toStringSafe(subtotal.regular),
    mrp_subtotal: toStringSafe(subtotal.mrp),
  };
}

const MiscItemModel = (item: Fields): MiscItem => ({
  id: toStringSafe(item.id),
  productId: toStringSafe(item.product_id),
  itemId: toStringSafe(item.item_id),
  label: toStringSafe(item.label),
  logo: toStringSafe(item.logo),
  price: toStringSafe(item.price),
  isAdded: amountOf(item.is_added) !== 0,
});

const ChargeModel = (charge: Fields): BreakupCharge => ({
  id: toStringSafe(charge.id),
  label: toStringSafe(charge.label),
  description: toStringSafe(charge.description),
  price: parsePrice(charge.price),
  actual_price: parsePrice(charge.actual_price),
});

function getCharges(response: Fields): BreakupCharge[] {
  const charges = elementsOf(response.breakup_charges, 'price');
  const plain = ['shipping', 'handling'].flatMap((id) => elementsOf(response[id], 'price').map((charge) => ({ ...charge, id })));
  return (charges.length ? charges : plain).map(ChargeModel);
}

const BENEFIT_FIELDS = ['message', 'amount', 'vip_delivery_charge', 'delivery_charge'] as const;

function parseBenefit(value: unknown): Benefit | null {
  const fields = fieldsOf(value);
  const known = BENEFIT_FIELDS.filter((field) => field in fields);
  if (!Object.keys(fields).length) return null;
  return Object.fromEntries(known.map((field) => [field, typeof fields[field] === 'string' ? fields[field] : '']));
}

export function parseVipBenefits(value: unknown): VipBenefits | null {
  const benefits = fieldsOf(value);
  const [free_delivery, cashback] = [parseBenefit(benefits.free_delivery), parseBenefit(benefits.cashback)];
  return free_delivery || cashback ? { free_delivery, cashback } : null;
}

const getItemSavings = (item: Fields): number => {
  const { mrp, regular } = attributesOf(item.price);
  return Math.max(0, amountOf(mrp) - amountOf(regular)) * amountOf(item.qty);
};
const getChargeSavings = ({ actual_price, price }: BreakupCharge): number => Math.max(0, Number(actual_price) - Number(price));
const sumOf = <Item>(items: readonly Item[], amount: (item: Item) => number): number => items.reduce((sum, item) => sum + amount(item), 0);

const titled = (value: unknown) =>
  isRecord(value)
    ? { title: toStringSafe(value.title), value: toStringSafe(value.value), formated_value: toStringSafe(value.formated_value) }
    : null;

/**
 * Returns the price of the membership plan in the order, or null without a plan. If the item has no price, takes it from
 * the list of plans.
 */
function getPlanPrice(items: Fields[], plans: readonly SubscriptionPlan[]): number | null {
  const lines = items.filter(({ entity_type }) => entity_type === 'virtual');
  if (!lines.length) return null;
  const listed = ({ entity_id }: Fields) => plans.find(({ productId }) => String(productId) === String(entity_id))?.price;
  return sumOf(lines, (line) => amountOf(attributesOf(line.price).regular) || amountOf(listed(line)));
}

/** Parses the order review. Throws if the response lacks the totals, the items or the shipping info. */
export function OrderReviewModel(response: Fields, plans: readonly SubscriptionPlan[] = []): OrderReview {
  const totals = fieldsOf(response.totals);
  const items = elementsOf(fieldsOf(response.products).item, 'entity_id');
  const isComplete = isRecord(totals.grand_total) && isRecord(totals.subtotal) && Boolean(response.shipping_info) && items.length > 0;
  if (!isComplete) throw new Error(CART_HAS_CHANGED);

  const products = items.map(ReviewProductModel);
  const charges = getCharges(response);
  const shippingCharges = charges.filter(({ id }) => id === 'shipping');
  const shipping = shippingCharges.length ? {} : fieldsOf(totals.shipping);
  const miscItems = elementsOf(response.misc_item, 'product_id').map(MiscItemModel);
  const added = miscItems.filter(({ isAdded }) => isAdded);
  const miscItemTotalAmount = sumOf(added, ({ price }) => amountOf(price));
  const shippingCharge = amountOf(shipping.value);
  const planPrice = getPlanPrice(items, plans);
  const grandTotal = parsePrice(fieldsOf(totals.grand_total).value);
  const vip = fieldsOf(response.vip_config);
  const info = fieldsOf(response.shipping_info);
  return {
    products,
    cartTotal: parsePrice(fieldsOf(totals.subtotal).value),
    // The server's total doesn't include the plan. Add its price, and subtract the shipping, which the plan makes free. The
    // server's shipping charge contains the add-ons, so add their price again.
    grandTotal: planPrice === null ? grandTotal : (Number(grandTotal) - shippingCharge + planPrice + miscItemTotalAmount).toFixed(2),
    planPrice,
    savings: sumOf(items, getItemSavings) - amountOf(fieldsOf(totals.discount).value) + sumOf(charges, getChargeSavings),
    shippingSavings: sumOf(shippingCharges, getChargeSavings),
    shippingCharge,
    shippingDiscountAmount: amountOf(shipping.discount),
    shippingLabel: toStringSafe(shipping.title),
    shippingInfoLabel: toStringSafe(info.text),
    togglePriceDetails: isOn(info.toggle_price_details),
    breakupCharges: charges,
    discount: titled(totals.discount),
    tax: titled(totals.tax),
    taxLabel: toStringSafe(response.tax_label),
    isIncludesTax: isOn(response.includes_tax),
    notice: toStringSafe(response.notice).trim(),
    sellerInfo: toStringSafe(fieldsOf(response.seller_info).text),
    canGiftOrder: isOn(response.is_gift_order_enabled),
    giftOrderLabel: toStringSafe(response.gift_order_label),
    vipConfig: { active: isOn(vip.active), message: toStringSafe(vip.message) },
    vipBenefits: parseVipBenefits(response.vip_benefits),
    miscItems,
    miscItemTotalAmount,
    hasMiscItemAdded: added.length > 0,
    isKlvdOnlyPurchase: products.every(({ klv_daily_only }) => klv_daily_only),
    isVirtualProductOnlyPurchase: products.every(({ entity_type }) => entity_type === 'virtual'),
  };
}
