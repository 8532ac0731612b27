import { randomUUID } from 'node:crypto';

import type { CustomerData } from './data/customers';
import type { Purchase } from './orders/purchase';

/** A customer with the tokens of the current sign-in: `token` is for the location service, `utoken` for the catalogue API. */
export type Customer = CustomerData & { token: string; utoken: string; isNew: boolean; wantsSms: boolean; purchases: Purchase[] };

export type CartItem = {
  id: string;
  productId: string;
  qty: number;
  /** True for an add-on, which the customer has added during the order review. */
  addOn?: true;
};

/** How cart items are delivered, with the names that the request `saveDeliveryOptions` uses. */
export type DeliveryType = 'standard' | 'express' | 'mini_factory' | 'klv_daily';

/** What the customer has selected during checkout. An order resets everything but the address. */
export type Checkout = {
  /** The ID of the delivery address. */
  address?: string;
  /** The selected delivery types, by the ID of the cart item. */
  deliveries: Map<string, DeliveryType>;
  coupon?: string;
  /** A message about sold-out products that were removed from the cart. The next cart response contains it. */
  notice?: string;
  usesCoins: boolean;
};

export const newCheckout = (address?: string): Checkout => ({ address, deliveries: new Map(), usesCoins: false });

/** What a session stores about its customer. A logout resets everything but `knownCustomers`. */
export type CustomerSession = {
  /** Undefined for a guest. */
  customer: Customer | undefined;
  /** The OTP of the current sign-in, and the number that it was sent to. */
  otp: { mobile: string; text: string } | undefined;
  cart: CartItem[];
  checkout: Checkout;
  /** Customers who have signed in during the session, by phone number. */
  knownCustomers: Map<string, Customer>;
};

export const newCustomerSession = (knownCustomers = new Map<string, Customer>()): CustomerSession => ({
  customer: undefined,
  otp: undefined,
  cart: [],
  checkout: newCheckout(),
  knownCustomers,
});

/** Signs a customer in. The cart of the guest is kept. */
export function signIn(session: CustomerSession, data: CustomerData, isNew = false): Customer {
  const id = randomUUID();
  const customer = session.knownCustomers.get(data.mobile) ?? {
    ...structuredClone(data),
    token: '',
    utoken: '',
    isNew,
    wantsSms: true,
    purchases: [],
  };
  Object.assign(customer, { token: `tok-${id}`, utoken: `ut-${id}` });
  session.otp = undefined;
  session.customer = customer;
  session.knownCustomers.set(data.mobile, customer);
  return customer;
}
