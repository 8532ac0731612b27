import type { AddressData } from '../data/customers';
import type { Bill } from '../checkout/bill';
import type { Payment } from '../payments/payment';
import type { Delivery } from '../shopper';
import type { Point } from '../world/geometry';
import type { CountryCode } from '../world/places';

export type OrderLine = {
  id: string;
  product: string;
  name: string;
  qty: number;
  each: { regular: number; price: number };
  regular: number;
  price: number;
  /** A membership plan. */
  virtual: boolean;
};

/** How an order's total was come to and paid; the parts of a split purchase add up to the cent. */
export type Account = { goods: number; discount: number; delivery: number; surcharge: number; total: number; storecredit: number; kelmerit: number; rest: number };

/** What one rider brings: one delivery of a purchase. */
export type Order = {
  id: string;
  number: string;
  delivery: Delivery;
  slot: { name: string; value: string };
  lines: OrderLine[];
  account: Account;
  /** Told to the rider at the door. */
  code: string;
  /** How far it is: so many minutes at that moment, and since then so many times as fast as the clock. */
  progress: { minutes: number; at: number; pace: number };
  route: Point[];
  cancelledAt?: number;
  rating?: number;
};

/** What was ordered and is paid at once. */
export type Purchase = {
  number: string;
  state: 'awaiting' | 'placed' | 'cancelled';
  placedAt: number;
  country: CountryCode;
  address?: AddressData;
  method: string;
  isGift: boolean;
  bill: Bill;
  /** What the shopper has to pay beyond store credit and coins. */
  due: number;
  payments: Payment[];
  orders: Order[];
  /** Its goods are back in the cart; the next order takes its place. */
  inReview?: true;
};
