import { activeMembership } from '../membership';
import { priceIn, priceText } from '../money';
import type { Session } from '../session';
import type { CountryCode } from '../world/places';

/** Amounts are in rupees, like product prices. */
type Coupon = {
  code: string;
  /** A fixed amount, or a percentage with a maximum amount. */
  discount: number | { percent: number; max: number };
  /** The products in the cart must cost at least this amount. */
  minimum: number;
  terms: string;
  oncePerCustomer?: true;
  newCustomersOnly?: true;
  membersOnly?: true;
  /** True for the coupon of a bank, which excludes cash on delivery. */
  cardsOnly?: true;
  /** True if the coupon is no longer valid. */
  expired?: true;
};

const coupons: Coupon[] = [
  { code: 'FISH50', discount: 50, minimum: 500, oncePerCustomer: true, terms: 'Once per customer.' },
  {
    code: 'FRESH10',
    discount: { percent: 10, max: 150 },
    minimum: 400,
    terms: 'Valid on everything except memberships and add-ons. You can use it more than once.',
  },
  {
    code: 'WELCOME100',
    discount: 100,
    minimum: 300,
    oncePerCustomer: true,
    newCustomersOnly: true,
    terms: 'For the first order of a new customer.',
  },
  { code: 'ORVANE75', discount: 75, minimum: 600, membersOnly: true, terms: 'Only for Orvane members.' },
  {
    code: 'CARD15',
    discount: { percent: 15, max: 300 },
    minimum: 800,
    cardsOnly: true,
    terms: 'Only for online payments by card. Not valid with Cash on Delivery.',
  },
  { code: 'MONSOON', discount: 80, minimum: 400, expired: true, terms: '' },
];

const localAmount = (country: CountryCode, rupees: number) => Number(priceIn(country, rupees));

export const couponByCode = (code: string) => coupons.find((coupon) => coupon.code === code);

function descriptionOf({ discount, minimum }: Coupon, country: CountryCode): string {
  const text = (rupees: number) => priceText(country, localAmount(country, rupees));
  if (typeof discount === 'number') return `${text(discount)} off orders from ${text(minimum)}`;
  return `${discount.percent}% off orders from ${text(minimum)}, up to ${text(discount.max)}`;
}

/** Returns why a coupon can't be used for products that cost `subtotal`, or an empty string. */
export function couponError({ country, customer }: Session, coupon: Coupon | undefined, subtotal: number): string {
  if (!coupon || !customer) return 'This coupon code is not valid';
  if (coupon.expired) return 'Coupon expired';
  const orders = customer.purchases.filter(({ state }) => state !== 'cancelled');
  const wasUsed = orders.some((purchase) => purchase.bill.coupon?.code === coupon.code);
  if (coupon.oncePerCustomer && wasUsed) return 'You have already used this coupon';
  if (coupon.newCustomersOnly && (!customer.isNew || orders.length)) return 'This coupon is only valid on your first order';
  if (coupon.membersOnly && !activeMembership(customer)) return 'This coupon is only for Orvane members';
  const minimum = localAmount(country, coupon.minimum);
  return subtotal < minimum ? `Add items worth ${priceText(country, minimum - subtotal)} more to use this coupon` : '';
}

export function couponDiscount({ discount }: Coupon, country: CountryCode, subtotal: number): number {
  if (typeof discount === 'number') return localAmount(country, discount);
  return Math.min(localAmount(country, discount.max), Math.round(subtotal * discount.percent) / 100);
}

/**
 * Returns the coupons that the customer can use with a large enough cart. The minimum order value is checked later: when
 * the customer applies a coupon, and again for each bill.
 */
export function availableCoupons(session: Session) {
  const available = coupons.filter((coupon) => !couponError(session, coupon, Infinity));
  return available.map((coupon) => ({ code: coupon.code, description: descriptionOf(coupon, session.country), tnc: coupon.terms }));
}
