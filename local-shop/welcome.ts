import type { Customer } from './shopper';

const FREE_DELIVERIES = 3;

/** New customers pay nothing for the delivery of their first orders; one that came to nothing doesn't count. */
export const isWelcomed = ({ isNew, purchases }: Pick<Customer, 'isNew' | 'purchases'>): boolean =>
  isNew && purchases.filter(({ state }) => state !== 'cancelled').length < FREE_DELIVERIES;
