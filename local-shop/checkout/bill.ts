import { cartItemsOf, isRegularProduct, type PricedCartItem } from '../cart-items';
import { progressiveOffers } from '../data/home-page';
import { activeMembership } from '../membership';
import { cents, priceIn, priceText, sumOf, type Price } from '../money';
import { productById, type Product } from '../products';
import type { Session } from '../session';
import { hasWelcomeOffer } from '../welcome-offer';
import { couponByCode, couponDiscount, couponError } from './coupons';

export const FREE_DELIVERY_MINIMUM: Price = { IN: 500, AE: 79, OM: 8 };
const MINIMUM_ORDER: Price = { IN: 199, AE: 20, OM: 2 };
export const DELIVERY_FEE: Price = { IN: 40, AE: 8, OM: 0.8 };

export type Bill = {
  /** The price of the products, without add-ons and membership plan. */
  subtotal: number;
  coupon?: { code: string; discount: number; cardsOnly: boolean };
  delivery: number;
  /** The shipping charge that applies if delivery is not free. */
  fullDelivery: number;
  addOns: number;
  plan: number;
  total: number;
  /** True if the customer is a member, or becomes one with this order. */
  isMember: boolean;
};

const totalPriceOf = (items: PricedCartItem[]) => sumOf(items.map(({ price }) => price));

const isMemberWith = (items: PricedCartItem[], { customer }: Session) =>
  Boolean(customer && activeMembership(customer)) || items.some(({ product }) => product.virtual);

const isDeliveryFree = (items: PricedCartItem[], session: Session) =>
  Boolean(session.customer && hasWelcomeOffer(session.customer)) ||
  isMemberWith(items, session) ||
  totalPriceOf(items) >= priceIn(session.country, FREE_DELIVERY_MINIMUM);

/** Calculates the bill for the current cart. The cart, the order review and the order all use this function. */
export function billOf(session: Session): Bill {
  const { country, checkout } = session;
  const items = cartItemsOf(session);
  const subtotal = totalPriceOf(items.filter(isRegularProduct));
  const plan = totalPriceOf(items.filter(({ product }) => product.virtual));
  const addOns = totalPriceOf(items.filter(({ addOn }) => addOn));
  const applied = couponByCode(session, checkout.coupon ?? '');
  const coupon =
    applied && !couponError(session, applied, subtotal)
      ? { code: applied.code, discount: couponDiscount(applied, subtotal), cardsOnly: Boolean(applied.cardsOnly) }
      : undefined;
  const fullDelivery = subtotal || addOns ? priceIn(country, DELIVERY_FEE) : 0;
  const delivery = isDeliveryFree(items, session) ? 0 : fullDelivery;
  const total = cents(subtotal - (coupon?.discount ?? 0) + delivery + addOns + plan);
  return { subtotal, coupon, delivery, fullDelivery, addOns, plan, total, isMember: isMemberWith(items, session) };
}

/** Returns a message if the cart contains products for less than the minimum order value, or else an empty string. */
export function minimumOrderMessage(session: Session): string {
  const items = cartItemsOf(session).filter(({ product }) => !product.virtual);
  const minimum = priceIn(session.country, MINIMUM_ORDER);
  const missing = cents(minimum - totalPriceOf(items));
  if (!items.length || missing <= 0) return '';
  return `The minimum order is ${priceText(session.country, minimum)}. Please add items worth ${priceText(session.country, missing)} more.`;
}

const SPICE_PACKS = ['1621', '1620', '1622'];

/** Returns the free gift for the cart, if there is one: a spice pack that isn't in the cart yet. */
export function freeGiftFor(session: Session): Product | undefined {
  const items = cartItemsOf(session);
  const { threshold = Infinity } = progressiveOffers('', session.country).offers.find(({ type }) => type === 'gift') ?? {};
  if (!items.some(isRegularProduct) || totalPriceOf(items) < threshold) return undefined;
  return productById(SPICE_PACKS.find((id) => !items.some(({ productId }) => productId === id)) ?? '');
}
