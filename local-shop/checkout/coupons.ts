import { activeMembership } from '../membership';
import { priceText } from '../money';
import type { Session } from '../session';
import { priceIn } from '../shelf';
import type { CountryCode } from '../world/places';

/** Amounts are in rupees, like product prices. */
type Coupon = {
  code: string;
  /** A fixed amount, or a percentage that is limited to the amount `most`. */
  off: number | { percent: number; most: number };
  from: number;
  terms: string;
  once?: true;
  forNew?: true;
  forMembers?: true;
  /** True for the coupon of a bank, which excludes cash on delivery. */
  card?: true;
  /** True if the coupon is no longer valid. */
  expired?: true;
};

const coupons: Coupon[] = [
  { code: 'FISH50', off: 50, from: 500, once: true, terms: 'Once per customer.' },
  {
    code: 'FRESH10',
    off: { percent: 10, most: 150 },
    from: 400,
    terms: 'Valid on everything except memberships and add-ons. You can use it more than once.',
  },
  { code: 'WELCOME100', off: 100, from: 300, once: true, forNew: true, terms: 'For the first order of a new customer.' },
  { code: 'ORVANE75', off: 75, from: 600, forMembers: true, terms: 'Only for Orvane members.' },
  {
    code: 'CARD15',
    off: { percent: 15, most: 300 },
    from: 800,
    card: true,
    terms: 'Only for online payments by card. Not valid with Cash on Delivery.',
  },
  { code: 'MONSOON', off: 80, from: 400, expired: true, terms: '' },
];

const inMoney = (country: CountryCode, rupees: number) => Number(priceIn(country, rupees));

export const couponByCode = (code: string) => coupons.find((coupon) => coupon.code === code);

function descriptionOf({ off, from }: Coupon, country: CountryCode): string {
  const text = (rupees: number) => priceText(country, inMoney(country, rupees));
  const [discount, limit] = typeof off === 'number' ? [text(off), ''] : [`${off.percent}%`, `, up to ${text(off.most)}`];
  return `${discount} off orders from ${text(from)}${limit}`;
}

/** Returns why a coupon can't be used for products of this value, or an empty string. */
export function couponRefusal({ country, shopper: { customer } }: Session, coupon: Coupon | undefined, goods: number): string {
  if (!coupon || !customer) return 'This coupon code is not valid';
  if (coupon.expired) return 'Coupon expired';
  const orders = customer.purchases.filter(({ state }) => state !== 'cancelled');
  if (coupon.once && orders.some((purchase) => purchase.bill.coupon?.code === coupon.code)) return 'You have already used this coupon';
  if (coupon.forNew && (!customer.isNew || orders.length)) return 'This coupon is only valid on your first order';
  if (coupon.forMembers && !activeMembership(customer)) return 'This coupon is only for Orvane members';
  const from = inMoney(country, coupon.from);
  return goods < from ? `Add items worth ${priceText(country, from - goods)} more to use this coupon` : '';
}

export function couponDiscount({ off }: Coupon, country: CountryCode, goods: number): number {
  if (typeof off === 'number') return inMoney(country, off);
  return Math.min(inMoney(country, off.most), Math.round(goods * off.percent) / 100);
}

/**
 * Returns the coupons that the customer can use with a large enough cart. The minimum order value is checked later: when
 * the customer applies a coupon, and again for each bill.
 */
export function offeredCoupons(session: Session) {
  const offered = coupons.filter((coupon) => !couponRefusal(session, coupon, Infinity));
  return offered.map((coupon) => ({ code: coupon.code, description: descriptionOf(coupon, session.country), tnc: coupon.terms }));
}
