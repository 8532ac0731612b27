import { randomUUID } from 'node:crypto';

import type { CustomerData } from './data/customers';
import type { Purchase } from './orders/purchase';

/** A customer with the tokens of the current sign-in: `token` is for the location service, `utoken` for member prices. */
export type Customer = CustomerData & { token: string; utoken: string; isNew: boolean; wantsSms: boolean; purchases: Purchase[] };

export type CartLine = {
  id: string;
  product: string;
  qty: number;
  /** True for an add-on, which the customer has added during the order review. */
  addOn?: true;
};

/** How cart items are delivered, with the names of `/saveDeliveryOptions`. */
export type Delivery = 'standard' | 'express' | 'mini_factory' | 'klv_daily';

/** What the customer has selected during checkout. An order resets everything but the address. */
export type Checkout = {
  /** The ID of the delivery address. */
  address?: string;
  /** How each cart item is delivered, by the ID of the cart item. */
  deliveries: Map<string, Delivery>;
  coupon?: string;
  /** A message about sold-out products that were removed from the cart. The next cart response contains it. */
  notice?: string;
  /** True if the customer uses coins for the order. */
  wallet: boolean;
};

export const newCheckout = (address?: string): Checkout => ({ address, deliveries: new Map(), wallet: false });

export type Shopper = {
  /** Absent for a guest. */
  customer?: Customer;
  /** The last OTP, and the number that it was sent to. */
  code?: { mobile: string; text: string };
  cart: CartLine[];
  checkout: Checkout;
  /** Customers who have signed in during the session, by mobile number. */
  known: Map<string, Customer>;
};

export const newShopper = (known = new Map<string, Customer>()): Shopper => ({ cart: [], checkout: newCheckout(), known });

/** Signs a customer in. The cart of the guest is kept. */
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
