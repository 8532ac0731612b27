import { isGoods, linesOf, type PricedLine } from '../cart-lines';
import { spendOffers } from '../data/home-page';
import { activeMembership } from '../membership';
import { cents, priceText, sumOf } from '../money';
import type { Session } from '../session';
import { itemById, priceIn, type Item } from '../shelf';
import { isWelcomed } from '../welcome';
import { couponByCode, couponDiscount, couponRefusal } from './coupons';

/** These three amounts are in rupees, like product prices. */
export const FREE_DELIVERY_FROM = 500;
const MINIMUM_ORDER = 199;
export const DELIVERY = 40;

export type Bill = {
  goods: number;
  coupon?: { code: string; discount: number; card: boolean };
  delivery: number;
  /** The delivery fee that applies if delivery is not free. */
  fullDelivery: number;
  addOns: number;
  plan: number;
  total: number;
  /** True if the customer is a member, or becomes one with this order. */
  isMember: boolean;
};

const worthOf = (lines: PricedLine[]) => sumOf(lines.map(({ price }) => price));

const becomesMember = ({ shopper: { customer } }: Session, lines: PricedLine[]) =>
  Boolean(customer && activeMembership(customer)) || lines.some(({ item }) => item.virtual);

function isDeliveryFree(session: Session, lines: PricedLine[]): boolean {
  const { customer } = session.shopper;
  return (
    Boolean(customer && isWelcomed(customer)) ||
    becomesMember(session, lines) ||
    worthOf(lines) >= Number(priceIn(session.country, FREE_DELIVERY_FROM))
  );
}

/** Calculates the amounts to pay for the current cart. The cart, the order review and the order all use this function. */
export function billOf(session: Session): Bill {
  const { country, shopper } = session;
  const lines = linesOf(session);
  const goods = worthOf(lines.filter(isGoods));
  const plan = worthOf(lines.filter(({ item }) => item.virtual));
  const addOns = worthOf(lines.filter(({ addOn }) => addOn));
  const applied = couponByCode(shopper.checkout.coupon ?? '');
  const coupon =
    applied && !couponRefusal(session, applied, goods)
      ? { code: applied.code, discount: couponDiscount(applied, country, goods), card: Boolean(applied.card) }
      : undefined;
  const fullDelivery = goods || addOns ? Number(priceIn(country, DELIVERY)) : 0;
  const delivery = isDeliveryFree(session, lines) ? 0 : fullDelivery;
  const total = cents(goods - (coupon?.discount ?? 0) + delivery + addOns + plan);
  return { goods, coupon, delivery, fullDelivery, addOns, plan, total, isMember: becomesMember(session, lines) };
}

/** Returns a message if the cart contains products for less than the minimum order value, or else an empty string. */
export function minimumMessage(session: Session): string {
  const goods = linesOf(session).filter(({ item }) => !item.virtual);
  const missing = cents(Number(priceIn(session.country, MINIMUM_ORDER)) - worthOf(goods));
  if (!goods.length || missing <= 0) return '';
  return `The minimum order is ${priceText(session.country, Number(priceIn(session.country, MINIMUM_ORDER)))}. Please add items worth ${priceText(session.country, missing)} more.`;
}

const SPICE_PACKS = ['1621', '1620', '1622'];

/** Returns the free gift if the cart is large enough for the gift offer: a spice pack that isn't in the cart yet. */
export function presentOf(session: Session): Item | undefined {
  const lines = linesOf(session);
  const { threshold = Infinity } = spendOffers('', session.country).offers.find(({ type }) => type === 'gift') ?? {};
  if (!lines.some(isGoods) || worthOf(lines) < threshold) return undefined;
  return itemById(SPICE_PACKS.find((id) => !lines.some(({ product }) => product === id)) ?? '');
}
