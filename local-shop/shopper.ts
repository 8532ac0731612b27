import { randomUUID } from 'node:crypto';

import type { CustomerData } from './data/customers';
import type { Purchase } from './orders/purchase';

/** A customer as the servers know one. The token opens the location calls, `utoken` the member prices. */
export type Customer = CustomerData & { token: string; utoken: string; isNew: boolean; wantsSms: boolean; purchases: Purchase[] };

export type CartLine = {
  id: string;
  product: string;
  qty: number;
  /** Taken along from the order review, not chosen in the shop. */
  addOn?: true;
};

/** How the lines of a cart travel, by the names of `/saveDeliveryOptions`. */
export type Delivery = 'standard' | 'express' | 'mini_factory' | 'klv_daily';

/** What has been chosen on the way to the order; an order ends it. */
export type Checkout = {
  /** Id of the address that the order goes to. */
  address?: string;
  /** By line of the cart. */
  deliveries: Map<string, Delivery>;
  coupon?: string;
  /** Why the last order was refused: told with the next cart. */
  notice?: string;
  /** The wallet pays along. */
  wallet: boolean;
};

export const newCheckout = (address?: string): Checkout => ({ address, deliveries: new Map(), wallet: false });

export type Shopper = {
  /** Absent for a guest. */
  customer?: Customer;
  /** The code that was sent last, and to whom. */
  code?: { mobile: string; text: string };
  cart: CartLine[];
  checkout: Checkout;
  /** Whoever has signed in before, by number, as they left. */
  known: Map<string, Customer>;
};

export const newShopper = (known = new Map<string, Customer>()): Shopper => ({ cart: [], checkout: newCheckout(), known });

/** The cart of the guest becomes that of the customer. */
export function signIn(shopper: Shopper, data: CustomerData, isNew = false): Customer {
  const id = randomUUID();
  shopper.code = undefined;
  const customer = shopper.known.get(data.mobile) ?? {
    ...structuredClone(data),
    token: '',
    utoken: '',
    isNew,
    wantsSms: true,
    purchases: [],
  };
  shopper.customer = Object.assign(customer, { token: `tok-${id}`, utoken: `ut-${id}` });
  shopper.known.set(data.mobile, customer);
  return shopper.customer;
}
