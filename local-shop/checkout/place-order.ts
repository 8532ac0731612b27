import { cartItemsOf, isUnavailable } from '../cart-items';
import { customerOf } from '../customer-record';
import { newCheckout, type Customer, type DeliveryType } from '../customer-session';
import { createPurchase, toOrderItem, type Shipment } from '../orders/create';
import type { OrderItem, Purchase } from '../orders/purchase';
import { startPayment } from '../payments/open';
import { placeOrders } from '../payments/settle';
import { ErrorResponse, formOf, queryOf } from '../requests';
import { originOf, sessionOf, type Session, type ShopApp } from '../session';
import { addTransaction } from '../wallet';
import { billOf, freeGiftFor, minimumOrderMessage } from './bill';
import { checkoutAddressOf, deliverySlots, deliveryTypeOf, slotsFor, SLOT_UNAVAILABLE } from './delivery';
import { successUrl } from './order-confirmation';
import { giftItem, paymentMethods } from './review';
import { checkSlot, parseDeliveries, type SelectedDeliveries } from './selected-deliveries';
import { walletShare } from './wallet-share';

const PROCESSING_ERROR = 'There was an error processing your order. Please try again.';

/** If products are unavailable, removes them from the cart and rejects the order. The next cart response explains why. */
function rejectIfSoldOut(session: Session) {
  const unavailable = cartItemsOf(session).filter(({ product }) => isUnavailable(session, product));
  if (!unavailable.length) return;
  session.cart = session.cart.filter(({ id }) => !unavailable.some((item) => item.id === id));
  session.checkout.notice = 'Some of the products are currently out of stock and have been removed from the cart';
  throw new ErrorResponse(PROCESSING_ERROR);
}

/**
 * Splits the cart into shipments, one for each delivery type. Plans, add-ons and the free gift are added to one of these
 * shipments. If the cart contains nothing else, they become a single shipment without a slot.
 */
function shipmentsOf(session: Session, deliveries: SelectedDeliveries): Shipment[] {
  const products = new Map<DeliveryType, OrderItem[]>();
  const extras: OrderItem[] = [];
  for (const item of cartItemsOf(session)) {
    if (item.product.virtual || item.addOn) {
      extras.push(toOrderItem(item));
      continue;
    }
    const selected = (Object.keys(deliveries) as DeliveryType[]).find((type) =>
      deliveries[type].products.some(({ entity_id: id }) => id === item.productId),
    );
    const type = selected ?? deliveryTypeOf(session, item);
    products.set(type, [...(products.get(type) ?? []), toOrderItem(item)]);
  }
  const gift = freeGiftFor(session);
  if (gift) extras.push(toOrderItem(giftItem(session, gift)));
  if (!products.size) return [{ deliveryType: 'standard', slot: { name: '', value: '' }, items: extras }];

  const shownWithExtras = deliveryTypeOf(session, { id: 'gift' });
  const typeWithExtras = products.has(shownWithExtras) ? shownWithExtras : [...products.keys()][0];
  return [...products].map(([deliveryType, items]) => {
    const selected = deliveries[deliveryType].slot;
    const slot = slotsFor(session, deliveryType).find(({ value }) => selected && value === selected.value);
    if (!slot) throw new ErrorResponse(SLOT_UNAVAILABLE, { slots: deliverySlots(session) });
    return {
      deliveryType,
      slot: { name: slot.name, value: slot.value, start: slot.start.getTime() },
      items: deliveryType === typeWithExtras ? [...items, ...extras] : items,
    };
  });
}

/** Deducts the store credit and the coins immediately, so that they can't be spent twice. A cancellation refunds them. */
function deductFromWallet(customer: Customer, { orders, country }: Purchase) {
  for (const { number, totals } of orders) {
    addTransaction(customer, 'storecredit', -totals.storecredit, `Used on order #${number}`, country);
    addTransaction(customer, 'kelmerit', -totals.kelmerit, `Used on order #${number}`);
  }
}

export function orderingRoutes(app: ShopApp) {
  app.post('/xmlconnect/checkout/saveOrder', async (c) => {
    queryOf(c, ['v=3'], ['use_dynamic_eta=1']);
    const form = await formOf(c, ['payment_method', 'delivery_options', 'slot', 'source=app', 'is_gift=0|1'], ['external_member_id']);
    const deliveries = parseDeliveries(form.delivery_options);
    checkSlot(deliveries, form.slot);
    const customer = customerOf(c);
    const session = sessionOf(c);
    if (!session.cart.length) throw new ErrorResponse(PROCESSING_ERROR);
    const address = checkoutAddressOf(c);
    rejectIfSoldOut(session);
    const minimumError = minimumOrderMessage(session);
    if (minimumError) throw new ErrorResponse(minimumError);

    const isGift = form.is_gift === '1';
    const bill = billOf(session);
    const methods = paymentMethods(session, { isGift, cardsOnly: Boolean(bill.coupon?.cardsOnly), total: bill.total });
    const method = methods.find(({ code }) => code === form.payment_method);
    if (!method) throw new ErrorResponse('This payment method is not available for your order. Please choose another one');

    const surcharge = 'surcharge' in method ? Number(method.surcharge.value) : 0;
    const { storecredit, kelmerit } = walletShare(session);
    const purchase = createPurchase(session, shipmentsOf(session, deliveries), {
      method: method.code,
      surcharge,
      isGift,
      address,
      storecredit,
      kelmerit,
    });
    customer.purchases.unshift(purchase);
    deductFromWallet(customer, purchase);
    session.cart = [];
    session.checkout = newCheckout(address.id);
    if (method.code === 'pg' && purchase.due > 0) return c.json(startPayment(session, purchase, originOf(c)));
    placeOrders(customer, purchase);
    return c.json({ url: successUrl(originOf(c), purchase), pg: '' });
  });
}
