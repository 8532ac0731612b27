export const GATEWAYS = ['juspay', 'razorpay', 'ngenius', 'ccavenuepay'] as const;
export type Gateway = (typeof GATEWAYS)[number];

/** One try to pay at a gateway. */
export type Payment = {
  sid: string;
  gateway: Gateway;
  amount: number;
  /** "charged" is money that the gateway has and the shop has not heard of; "paid" counts for the order; "returned" went back. */
  state: 'open' | 'awaited' | 'charged' | 'paid' | 'refused' | 'closed' | 'returned';
  /** Of the money that is awaited: when it is decided, and how. */
  decision?: { at: number; isPaid: boolean };
  /** Given back for cancelled orders. */
  refunded: number;
};
