import type { Customer } from './customer-session';

const FREE_DELIVERIES = 3;

/** Returns whether a new customer still gets free shipping for the first orders. Cancelled orders don't count. */
export const hasWelcomeOffer = ({ isNew, purchases }: Pick<Customer, 'isNew' | 'purchases'>): boolean =>
  isNew && purchases.filter(({ state }) => state !== 'cancelled').length < FREE_DELIVERIES;
