import { randomUUID } from 'node:crypto';

import type { CustomerData } from './data/customers';
import type { Order } from './orders';

/** A customer as the servers know one. The token opens the location calls, `utoken` the member prices. */
export type Customer = CustomerData & { token: string; utoken: string; isNew: boolean; wantsSms: boolean; orders: Order[] };

export type CartLine = { id: string; product: string; qty: number };

export type Shopper = {
  /** Absent for a guest. */
  customer?: Customer;
  /** The code that was sent last, and to whom. */
  code?: { mobile: string; text: string };
  cart: CartLine[];
  /** Whoever has signed in before, by number, as they left. */
  known: Map<string, Customer>;
};

export const newShopper = (known = new Map<string, Customer>()): Shopper => ({ cart: [], known });

/** The cart of the guest becomes that of the customer. */
export function signIn(shopper: Shopper, data: CustomerData, isNew = false): Customer {
  const id = randomUUID();
  shopper.code = undefined;
  const customer = shopper.known.get(data.mobile) ?? { ...structuredClone(data), token: '', utoken: '', isNew, wantsSms: true, orders: [] };
  shopper.customer = Object.assign(customer, { token: `tok-${id}`, utoken: `ut-${id}` });
  shopper.known.set(data.mobile, customer);
  return shopper.customer;
}
