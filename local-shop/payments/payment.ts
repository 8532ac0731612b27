export const GATEWAYS = ['juspay', 'razorpay', 'ngenius', 'ccavenuepay'] as const;
export type Gateway = (typeof GATEWAYS)[number];

/** One try to pay at a gateway. */
export type Payment = {
  sid: string;
  gateway: Gateway;
  amount: number;
  /** "charged" is money that the gateway took and the shop has not heard of; "paid" counts for the order; "returned" went back. */
  state: 'open' | 'awaited' | 'charged' | 'paid' | 'refused' | 'closed' | 'returned';
  /** When the gateway tells the shop by itself how it ended, and whether with money. */
  news?: { at: number; isPaid: boolean };
  /** Given back for cancelled orders. */
  refunded: number;
};

/** Whether money may still come from it. */
export const isUndecided = ({ state }: Payment) => state === 'awaited' || state === 'charged';
