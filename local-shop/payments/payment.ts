export const GATEWAYS = ['juspay', 'razorpay', 'ngenius', 'ccavenuepay'] as const;
export type Gateway = (typeof GATEWAYS)[number];

/** One attempt to pay at a gateway. */
export type Payment = {
  sid: string;
  gateway: Gateway;
  amount: number;
  /**
   * "awaited": the gateway has no result yet. "charged": the gateway has the money, but the server has not been notified
   * yet. "paid": the payment counts for the purchase. "returned": the payment was not needed and was refunded.
   */
  state: 'open' | 'awaited' | 'charged' | 'paid' | 'refused' | 'closed' | 'returned';
  /** The time when the gateway notifies the server of the result, and whether the payment was successful. */
  notification?: { at: number; isPaid: boolean };
  /** The amount refunded for cancelled orders. */
  refunded: number;
};

/** Returns whether the customer has submitted the payment, but the server doesn't know its result yet. */
export const isPending = ({ state }: Payment) => state === 'awaited' || state === 'charged';
