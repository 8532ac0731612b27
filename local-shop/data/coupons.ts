import type { CountryCode } from '../world/places';

/** Amounts are in the currency of the country. */
export type Coupon = {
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
  expired?: true;
};

const ONCE = 'Valid once per customer.';
const ALL_PRODUCTS = 'Valid on all products, but not on memberships and add-ons. You can use it more than once.';
const FIRST_ORDER = 'Valid on your first order.';
const MEMBERS = 'Valid for Orvane members only.';
const CARDS = 'Valid for online payments by card. Not valid with Cash on Delivery.';

export const couponData: Record<CountryCode, Coupon[]> = {
  IN: [
    { code: 'FISH50', discount: 50, minimum: 500, oncePerCustomer: true, terms: ONCE },
    { code: 'FRESH10', discount: { percent: 10, max: 150 }, minimum: 400, terms: ALL_PRODUCTS },
    { code: 'WELCOME100', discount: 100, minimum: 300, oncePerCustomer: true, newCustomersOnly: true, terms: FIRST_ORDER },
    { code: 'ORVANE75', discount: 75, minimum: 600, membersOnly: true, terms: MEMBERS },
    { code: 'CARD15', discount: { percent: 15, max: 300 }, minimum: 800, cardsOnly: true, terms: CARDS },
    { code: 'MONSOON', discount: 80, minimum: 400, expired: true, terms: '' },
  ],
  AE: [
    { code: 'FISH10', discount: 10, minimum: 60, oncePerCustomer: true, terms: ONCE },
    { code: 'FRESH10', discount: { percent: 10, max: 15 }, minimum: 50, terms: ALL_PRODUCTS },
    { code: 'WELCOME20', discount: 20, minimum: 80, oncePerCustomer: true, newCustomersOnly: true, terms: FIRST_ORDER },
    { code: 'ORVANE15', discount: 15, minimum: 100, membersOnly: true, terms: MEMBERS },
    { code: 'CARD15', discount: { percent: 15, max: 30 }, minimum: 120, cardsOnly: true, terms: CARDS },
  ],
  OM: [
    { code: 'FISH1', discount: 1, minimum: 6, oncePerCustomer: true, terms: ONCE },
    { code: 'FRESH10', discount: { percent: 10, max: 1.5 }, minimum: 5, terms: ALL_PRODUCTS },
    { code: 'WELCOME2', discount: 2, minimum: 8, oncePerCustomer: true, newCustomersOnly: true, terms: FIRST_ORDER },
    { code: 'CARD15', discount: { percent: 15, max: 3 }, minimum: 12, cardsOnly: true, terms: CARDS },
  ],
};
