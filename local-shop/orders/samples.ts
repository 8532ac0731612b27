import { linesOf } from '../cart-lines';
import type { Payment } from '../payments/payment';
import { place } from '../payments/settle';
import { InvalidRequest } from '../requests';
import type { Session } from '../session';
import { createPurchase, orderLine } from './create';
import { setPace } from './progress';

const GOODS = ['1340', '1410', '1621'];

/** Creates a paid sample order for the signed-in customer, as if it had been placed `minutesAgo` minutes ago. */
export function orderForCustomer(session: Session, minutesAgo = 0) {
  const { customer, checkout } = session.shopper;
  const address = customer?.addresses.find(({ id }) => id === checkout.address) ?? customer?.addresses[0];
  if (!customer || !address) throw new InvalidRequest('nobody with an address is signed in');
  const cart = GOODS.map((product, index) => ({ id: String(index + 1), product, qty: 1 }));
  const shopping: Session = { ...session, shopper: { ...session.shopper, cart, checkout: { ...checkout, coupon: undefined } } };
  const parcel = {
    delivery: 'express' as const,
    slot: { name: 'Today : 30 minutes - Express Delivery', value: '' },
    lines: linesOf(shopping).map(orderLine),
  };
  const purchase = createPurchase(shopping, [parcel], { method: 'pg', surcharge: 0, isGift: false, address, storecredit: 0, kelmerit: 0 });
  const payment: Payment = { sid: `sample-${purchase.number}`, gateway: 'juspay', amount: purchase.due, state: 'paid', refunded: 0 };
  purchase.payments.push(payment);
  customer.purchases.unshift(purchase);
  place(customer, purchase);
  purchase.placedAt -= minutesAgo * 60_000;
  for (const order of purchase.orders) setPace(order, session.pace, minutesAgo);
}
