import type { Bill } from '../checkout/bill';
import type { AddressData } from '../data/customers';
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
  /** What a member gets back. */
  cashback: number;
  /** A membership plan. */
  virtual: boolean;
  addOn?: true;
};

/** How an order's total came about and was paid. The parts of a split purchase add up to the cent. */
export type Account = {
  goods: number;
  discount: number;
  delivery: number;
  surcharge: number;
  total: number;
  storecredit: number;
  kelmerit: number;
  /** Paid at the gateway or at the door. */
  rest: number;
};

export type Issue = {
  ticket: string;
  title: string;
  description: string;
  at: number;
  /** What was done last: "open" at first. */
  action: string;
  comments: { at: number; isStaff: boolean; body: string }[];
};

/** What one rider brings: one delivery of a purchase. */
export type Order = {
  id: string;
  number: string;
  delivery: Delivery;
  /** Without a `start` it is brought at once. */
  slot: { name: string; value: string; start?: number };
  lines: OrderLine[];
  account: Account;
  /** Told to the rider at the door. */
  code: string;
  /** So many minutes done at that moment, and since then so many times as fast as the clock. Below zero it waits for its time. */
  progress: { minutes: number; at: number; pace: number };
  route: Point[];
  /** For the shopper once it is delivered: Kelcoins, and what members get back as OrvaneCash. */
  coins: number;
  cashback: number;
  cashbackGiven?: true;
  cancelledAt?: number;
  isRated?: true;
  /** By topic. */
  issues: Record<string, Issue>;
  /** Opens its invoice and takes its photos, where no login travels along. */
  key: string;
};

/** What was ordered, and is paid, at once. */
export type Purchase = {
  number: string;
  /** "awaiting" its payment. */
  state: 'awaiting' | 'placed' | 'cancelled';
  /** When it was saved, then when it was paid for. */
  placedAt: number;
  /** Was an order once, not just a try to pay. */
  wasPlaced?: true;
  country: CountryCode;
  address?: AddressData;
  method: string;
  isGift: boolean;
  bill: Bill;
  /** What is left to pay after store credit and coins. */
  due: number;
  payments: Payment[];
  orders: Order[];
};
