import type { Purchase } from '../orders/purchase';
import type { Session } from '../session';
import type { Customer } from '../customer-session';
import type { CountryCode } from '../world/places';
import type { Gateway, Payment } from './payment';

const DEFAULT_GATEWAYS: Record<CountryCode, Gateway> = { IN: 'juspay', AE: 'ngenius', OM: 'ngenius' };

let lastSid = 734;

/** Starts a payment. Returns the gateway, and the URL at which the app continues. */
export function startPayment(session: Session, purchase: Purchase, origin: string) {
  lastSid += 1;
  const gateway = session.gateway ?? DEFAULT_GATEWAYS[session.country];
  const payment: Payment = { sid: String(lastSid), gateway, amount: purchase.due, state: 'open', refunded: 0 };
  purchase.payments.push(payment);
  return { url: `${origin}/${gateway}/redirect/pay_${purchase.number}_${purchase.payments.length}/sid/${payment.sid}/`, pg: gateway };
}

/** Returns the payment with this sid, among all customers who have signed in during the session. */
export function findPayment(
  { knownCustomers }: Session,
  sid: string,
): { customer: Customer; purchase: Purchase; payment: Payment } | undefined {
  for (const customer of knownCustomers.values()) {
    for (const purchase of customer.purchases) {
      const payment = purchase.payments.find((each) => each.sid === sid);
      if (payment) return { customer, purchase, payment };
    }
  }
  return undefined;
}

/**
 * Returns the latest purchase that awaits payment. Ignores purchases from other countries, because they have another
 * currency.
 */
export const unpaidPurchase = ({ customer, country }: Session) =>
  customer?.purchases.find((purchase) => purchase.state === 'awaiting' && purchase.country === country);

/** Returns the latest payment of the unpaid purchase, for the init response. */
export function pendingPayment(session: Session) {
  const sid = unpaidPurchase(session)?.payments.at(-1)?.sid;
  return sid && { pending_payment: { sid } };
}
