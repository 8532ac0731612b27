import { roundToHundredths } from '@/core/product-quantity';
import { attributesOf, type Fields } from '@/core/records/response-fields';
import type { CartItemModel, CartModel as Cart, CartVirtualItemModel } from '@/core/records/cart';
import { asId, asOneOrMore, asRecord, withValidTitle, orEmptyList, type Reader } from '@/core/records/readers';
import { isRecord } from '@/core/records/server-values';

/** Rounds to two decimals. */
export const roundFloat = (value: number): number => Math.round(value * 100) / 100;

export const prefixZero = (value: number): string | number => (value < 10 ? `0${value}` : value);

/** Returns 0 for an amount that can't be read, so that a single invalid item doesn't turn the total into NaN. */
const amount = (value: unknown): number => roundFloat(Number.parseFloat(String(value))) || 0;
const flag = (value: unknown): boolean => Number(value) === 1;
const text = (value: unknown): string => (value === undefined || value === null ? '' : String(value));
const sum = (values: number[]): number => values.reduce((total, value) => total + value, 0);

const memberAmount = (value: unknown): number => (typeof value === 'string' ? amount(value) : 0);
function memberPrices(element: unknown): [price: number, cashback: number, discount: number] {
  const { vip_price, vip_price_cashback, vip_price_discount } = attributesOf(element);
  return [memberAmount(vip_price), memberAmount(vip_price_cashback), memberAmount(vip_price_discount)];
}

const itemTotal = (item: Fields): number => amount(attributesOf(item.subtotal).regular);

function CartVirtualItemModel(item: Fields): CartVirtualItemModel {
  return {
    entity_id: text(item.entity_id),
    store_id: text(item.store_id),
    entity_type: text(item.entity_type),
    cart_item_id: text(item.item_id),
    cart_subtotal: itemTotal(item),
    buy_qty: Number(item.qty) || 0,
  };
}

function CartItemModel(item: Fields): CartItemModel {
  const [vip_price, vip_price_cashback, vip_price_discount] = memberPrices(item.vip_cashback);
  const [vip_price_subtotal, vip_price_cashback_subtotal, vip_price_discount_subtotal] = memberPrices(item.vip_cashback_subtotal);
  const [express_avlb, express_only] = [flag(item.express_avlb), flag(item.express_only)];
  const [mini_avlb, mini_only] = [flag(item.mini_avlb), flag(item.mini_only)];
  const klv_daily_only = flag(item.klv_daily_only);
  const discount = amount(item.discount);
  const cart_subtotal = itemTotal(item);
  return {
    ...item,
    ...CartVirtualItemModel(item),
    name: text(item.name),
    name_alias: text(item.name_alias).trim(),
    express_avlb,
    express_only,
    mini_avlb,
    mini_only,
    klv_daily_only,
    discount,
    cart_total: roundToHundredths(cart_subtotal - discount),
    standard_store: !klv_daily_only && !express_only && !mini_only,
    express_store: express_avlb || express_only,
    mini_factory: mini_avlb || mini_only,
    klvd_store: klv_daily_only,
    vip_price,
    vip_price_cashback,
    vip_price_discount,
    vip_price_subtotal,
    vip_price_cashback_subtotal,
    vip_price_discount_subtotal,
  };
}

const asItems = orEmptyList(asOneOrMore(withValidTitle(asRecord({ entity_id: asId }, ['entity_id']), 'name')));
const readItems = ({ products }: Fields) => asItems(isRecord(products) ? products.item : products);

const isVirtual = (item: Fields): boolean => item.entity_type === 'virtual';
const isAddOn = (item: Fields): boolean => item.misc_item === '1';

/** Converts a cart response into the cart that the screens use. */
export function CartModel(given: unknown): Cart {
  const response = isRecord(given) ? given : {};
  const items: Fields[] = readItems(response) ?? [];
  const products = items.filter((item) => !isVirtual(item)).map(CartItemModel);
  const invisibleProducts = items.filter(isVirtual).map(CartVirtualItemModel);
  const addOns = items.filter(isAddOn).map(CartVirtualItemModel);
  const itemCount = products.length + invisibleProducts.length - addOns.length;

  const cartSubtotal = sum(products.map((item) => item.cart_subtotal));
  const cartDiscount = sum(products.map((item) => item.discount));
  const message = isRecord(response.messages) && isRecord(response.messages.message) ? response.messages.message : {};
  const { has_coupon_code: hasCoupon, coupon_code: coupon } = attributesOf(response);

  return {
    itemCount,
    nonVirtualItemCount: products.length,
    virtualItemCount: invisibleProducts.length,
    coupon: hasCoupon ? text(coupon) : '',
    products,
    allProducts: [...products, ...invisibleProducts, ...addOns],
    invisibleProducts,
    errorMessage: message.status === 'error' ? text(message.text) : '',
    toastMessage: message.status === 'success' ? text(message.text) : '',
    cartSubtotal,
    cartDiscount,
    _cartTotal: roundToHundredths(cartSubtotal - cartDiscount),
    isVirtualProductOnlyPurchase: invisibleProducts.length === itemCount,
  };
}

/**
 * Returns undefined if the products can't be read. If such a response counted as an empty cart, customers might add the
 * same products again and buy them twice.
 */
export const asCart: Reader<Cart> = (response) => (isRecord(response) && readItems(response) ? CartModel(response) : undefined);
