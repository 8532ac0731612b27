import type { Bill } from '../checkout/bill';
import type { AddressData } from '../data/customers';
import type { Payment } from '../payments/payment';
import type { DeliveryType } from '../customer-session';
import type { Point } from '../world/geometry';
import type { CountryCode } from '../world/places';

export type OrderItem = {
  id: string;
  productId: string;
  name: string;
  qty: number;
  unit: { regular: number; price: number };
  regular: number;
  price: number;
  /** Cashback for members. */
  cashback: number;
  /** True for a membership plan. */
  virtual: boolean;
  /** The days that a plan has added to the membership. Set when the order is placed. */
  membershipDays?: number;
  addOn?: true;
};

/** The parts of an order's total, and how it is paid. */
export type OrderTotals = {
  subtotal: number;
  discount: number;
  delivery: number;
  surcharge: number;
  total: number;
  storecredit: number;
  kelmerit: number;
  /** The amount that is paid online or on delivery. */
  due: number;
};

export type Issue = {
  ticket: string;
  title: string;
  description: string;
  at: number;
  /** The last action on the issue, such as "update" or "closed". A new issue has "open". */
  action: string;
  comments: { at: number; isStaff: boolean; body: string }[];
};

/** One delivery of a purchase, or a membership plan that was ordered alone. */
export type Order = {
  id: string;
  number: string;
  deliveryType: DeliveryType;
  /** Without `start`, the order doesn't wait for a slot. */
  slot: { name: string; value: string; start?: number };
  items: OrderItem[];
  totals: OrderTotals;
  /** The customer tells this OTP to the rider at the door. */
  otp: string;
  /**
   * At the time `at`, the order had been in progress for `minutes`. The number is negative if the order was still waiting for
   * its slot. After `at`, the order progresses `pace` times as fast as the clock.
   */
  progress: { minutes: number; at: number; pace: number };
  route: Point[];
  /** What the customer gets after the delivery: `coins` as Kelcoins, and `cashback` for members as OrvaneCash. */
  coins: number;
  cashback: number;
  cashbackGiven?: true;
  cancelledAt?: number;
  isRated?: true;
  /** The reported issues, by topic ID. */
  issues: Record<string, Issue>;
  /** The secret key for the invoice and the photo uploads, which need no sign-in. */
  secretKey: string;
};

/** Everything that was ordered together. */
export type Purchase = {
  number: string;
  /** "awaiting" means that the online payment has not been confirmed yet. */
  state: 'awaiting' | 'placed' | 'cancelled';
  /** The time when the purchase was created. `placeOrders()` replaces it with the time when the purchase was placed. */
  placedAt: number;
  /** True if the purchase was paid or ordered with cash on delivery, even if it was cancelled later. */
  wasPlaced?: true;
  country: CountryCode;
  address?: AddressData;
  method: string;
  isGift: boolean;
  bill: Bill;
  /** The total minus store credit and coins. It stays the same after the payment. */
  due: number;
  payments: Payment[];
  orders: Order[];
};
