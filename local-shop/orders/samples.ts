/*
 * Builds an express order from three fixed products and runs it through the same functions that
 * create and place a purchase. The payment is added as already paid, then the order is moved
 * forward in time to match the requested age.
 */
import { cartItemsOf } from '../cart-items';
import type { Payment } from '../payments/payment';
import { placeOrders } from '../payments/settle';
import { InvalidRequest } from '../requests';
import type { Session } from '../session';
import { createPurchase, toOrderItem } from './create';
import { setPace } from './progress';

const PRODUCT_IDS = ['1340', '1410', '1621'];

/** Creates a paid sample order for the signed-in customer, as if it had been placed `minutesAgo` minutes ago. */
export function createSampleOrder(session: Session, minutesAgo = 0) {
  const { customer, checkout } = session;
  const address = customer?.addresses.find(({ id }) => id === checkout.address) ?? customer?.addresses[0];
  if (!customer || !address) throw new InvalidRequest('no customer with an address is signed in');
  const cart = PRODUCT_IDS.map((productId, index) => ({ id: String(index + 1), productId, qty: 1 }));
  // The copy replaces the cart and drops the coupon, while the cart in the customer's session
  // stays as it is.
  const sampleSession: Session = { ...session, cart, checkout: { ...checkout, coupon: undefined } };
  const shipment = {
    deliveryType: 'express' as const,
    slot: { name: 'Today : 30 minutes - Express Delivery', value: '' },
    items: cartItemsOf(sampleSession).map(toOrderItem),
  };
  const purchase = createPurchase(sampleSession, [shipment], {
    method: 'pg',
    surcharge: 0,
    isGift: false,
    address,
    storecredit: 0,
    kelmerit: 0,
  });
  const payment: Payment = { sid: `sample-${purchase.number}`, gateway: 'juspay', amount: purchase.due, state: 'paid', refunded: 0 };
  purchase.payments.push(payment);
  customer.purchases.unshift(purchase);
  placeOrders(customer, purchase);
  // This must follow `placeOrders()`, which overwrites `placedAt` with the current time.
  purchase.placedAt -= minutesAgo * 60_000;
  // With 5 minutes, a fresh order lands in "pickedup", which runs from minute 2 to minute 10.
  for (const order of purchase.orders) setPace(order, session.pace, minutesAgo);
}
