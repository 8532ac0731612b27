/*
 * Decides whether a customer may use a coupon, and how much it takes off, from the coupons of the
 * session's country. The checks run in a fixed order and the first failure supplies the message,
 * so an empty string means that the coupon is valid. The list of available coupons runs the same
 * checks with an infinite subtotal, which can never be below a minimum.
 */
import { couponData, type Coupon } from '../data/coupons';
import { activeMembership } from '../membership';
import { priceText } from '../money';
import type { Session } from '../session';

export const couponByCode = ({ country }: Session, code: string) => couponData[country].find((coupon) => coupon.code === code);

function descriptionOf({ discount, minimum }: Coupon, { country }: Session): string {
  const text = (amount: number) => priceText(country, amount);
  if (typeof discount === 'number') return `${text(discount)} off on orders of ${text(minimum)} or more`;
  return `${discount.percent}% off on orders of ${text(minimum)} or more, up to ${text(discount.max)}`;
}

/** Returns why a coupon can't be used for products that cost `subtotal`, or an empty string if it can be used. */
export function couponError({ country, customer }: Session, coupon: Coupon | undefined, subtotal: number): string {
  if (!coupon || !customer) return 'This coupon code is not valid';
  if (coupon.expired) return 'Coupon expired';
  // Cancelled purchases don't count, so cancelling an order makes its coupon usable again.
  const orders = customer.purchases.filter(({ state }) => state !== 'cancelled');
  const wasUsed = orders.some((purchase) => purchase.bill.coupon?.code === coupon.code);
  if (coupon.oncePerCustomer && wasUsed) return 'You have already used this coupon';
  if (coupon.newCustomersOnly && (!customer.isNew || orders.length)) return 'This coupon is only valid on your first order';
  if (coupon.membersOnly && !activeMembership(customer)) return 'This coupon is only for Orvane members';
  const missing = coupon.minimum - subtotal;
  return missing > 0 ? `Add items worth ${priceText(country, missing)} more to use this coupon` : '';
}

/**
 * The product of subtotal and percent is already in hundredths, so rounding it before the division
 * keeps two decimals: 15% of 333.33 gives 4999.95, then 5000, then 50.
 */
export const couponDiscount = ({ discount }: Coupon, subtotal: number): number =>
  typeof discount === 'number' ? discount : Math.min(discount.max, Math.round(subtotal * discount.percent) / 100);

/** Returns the coupons that the customer can use, even if the cart is still below their minimum order value. */
export const availableCoupons = (session: Session) =>
  couponData[session.country]
    .filter((coupon) => !couponError(session, coupon, Infinity))
    .map((coupon) => ({ code: coupon.code, description: descriptionOf(coupon, session), tnc: coupon.terms }));
