import { addressRecord } from '../address-book';
import { priceText } from '../money';
import { formOf, queryOf, ErrorResponse } from '../requests';
import { allSessions, originOf, type ShopApp, type ShopContext } from '../session';
import type { Customer } from '../customer-session';
import type { CountryCode } from '../world/places';
import { customerOf } from '../customer-record';
import { cancelOrders } from '../payments/settle';
import { invoicePdf } from './invoice-pdf';
import {
  deliveryOtp,
  deliveryTime,
  isDelivered,
  itemRecord,
  orderOf,
  ordersOf,
  REPORT_LIMIT,
  statusOf,
  type OrderWithPurchase,
} from './list';
import { isPlanOnly, stageOf } from './progress';

const SELLERS: Record<CountryCode, string> = {
  IN: 'Kelvaro Foods\n14, 100 Feet Road, Indiranagar\nBengaluru 560038',
  AE: 'Kelvaro Foods\n14, Al Barsha Road, Al Barsha\nDubai',
  OM: 'Kelvaro Foods\n14, Al Khuwair Street, Al Khuwair\nMuscat',
};

/** Formats an address. The app finds the phone number in the last line, or in the line before the landmark. */
function addressText(customer: Customer, { purchase }: OrderWithPurchase): string {
  if (!purchase.address) return '';
  const {
    firstname,
    flat_no,
    block_name,
    street1,
    street2,
    street3,
    street4,
    city,
    postcode,
    country_id: country,
    telephone,
  } = addressRecord(customer, purchase.address);
  const house = [[flat_no, block_name].filter(Boolean).join(' '), street1, street2].filter(Boolean).join(', ');
  // In GCC countries, the record has no real postcode, but a placeholder for the whole country.
  const town = country === 'IN' ? `${city} ${postcode}` : city;
  return [firstname, house, `${street4}, ${town}`, `T: ${telephone}`, ...(street3 ? [`Land Mark: ${street3}`] : [])].join('\n');
}

function totalTexts({ purchase, order }: OrderWithPurchase) {
  const { subtotal, discount, delivery, surcharge, total, storecredit, kelmerit, due } = order.totals;
  const text = (amount: number) => priceText(purchase.country, amount);
  const paid = (amount: number) => (amount ? text(amount) : undefined);
  const wasPaidOnline = purchase.method === 'pg';
  return {
    subtotal: text(subtotal),
    shipping: text(delivery + surcharge),
    tax: { label: '', summary: '' },
    discount: discount ? text(discount) : '',
    grand_total: text(total),
    amount_storecredit: paid(storecredit),
    amount_kelmerit: paid(kelmerit),
    amount_online: wasPaidOnline ? paid(due) : undefined,
    amount_due: wasPaidOnline || order.cancelledAt || isDelivered(order) ? undefined : paid(due),
    ...(order.cancelledAt && {
      refund: paid(storecredit + kelmerit + (wasPaidOnline ? due : 0)) ?? '',
      refund_storecredit: paid(storecredit),
      refund_kelmerit: paid(kelmerit),
      refund_online: wasPaidOnline ? paid(due) : undefined,
    }),
  };
}

function orderDetails(c: ShopContext) {
  queryOf(c, ['no_app_code=true']);
  const found = orderOf(c);
  const { purchase, order } = found;
  const origin = originOf(c);
  const status = statusOf(order);
  const text = (value: number) => ({ '@attributes': { value: priceText(purchase.country, value) } });
  return c.json({
    order: {
      '@attributes': {
        label: `Order #${order.number} - ${status[0]?.toUpperCase()}${status.slice(1)}`,
        number: order.number,
        ...(purchase.orders.length > 1 && { parent: purchase.number }),
        is_virtual: isPlanOnly(order) ? '1' : '0',
      },
    },
    ordered_items: {
      item: order.items.map((item) => ({
        '@attributes': { product_id: item.productId },
        ...itemRecord(item, origin),
        price: { excluding_tax: text(item.unit.price) },
        qty: { value: String(item.qty) },
        subtotal: { excluding_tax: text(item.price) },
      })),
    },
    shipping_address: addressText(customerOf(c), found),
    seller_address: SELLERS[purchase.country],
    delivery_at: isPlanOnly(order) ? '' : deliveryTime(order, purchase),
    ...deliveryOtp(order),
    report_issue_timelimit: REPORT_LIMIT,
    totals: totalTexts(found),
    ...(order.cancelledAt &&
      purchase.method === 'pg' &&
      order.totals.due > 0 && {
        refund_details: { '@attributes': { description: 'Your online payment will be refunded within 5 days.' } },
      }),
    invoice_url: `${origin}/invoices/${order.secretKey}/${order.number}.pdf`,
  });
}

/** Returns an invoice. The request needs no sign-in, so the URL contains a secret key. */
function invoice(c: ShopContext) {
  for (const { knownCustomers } of allSessions()) {
    for (const customer of knownCustomers.values()) {
      const found = ordersOf(customer).find(({ order }) => order.secretKey === c.req.param('key'));
      if (found) return c.body(invoicePdf(found, addressText(customer, found)), 200, { 'content-type': 'application/pdf' });
    }
  }
  return c.notFound();
}

/**
 * Cancels an order, and the other orders of the purchase that are not being packed yet, because the coupon and free
 * delivery applied to all of them together.
 */
async function cancel(c: ShopContext) {
  queryOf(c, ['no_app_code=true']);
  const { order_id: id } = await formOf(c, ['order_id']);
  const { purchase, order } = orderOf(c, id);
  if (order.cancelledAt) throw new ErrorResponse('This order has already been cancelled');
  if (isDelivered(order)) throw new ErrorResponse('This order has been delivered. Please report an issue instead');
  const siblings = purchase.orders.filter((each) => each !== order && !each.cancelledAt && stageOf(each) === 'placed');
  cancelOrders(customerOf(c), purchase, [order, ...siblings]);
  const hasRefund = [order, ...siblings].some(({ totals }) => totals.storecredit + totals.kelmerit > 0) || purchase.method === 'pg';
  return c.json({
    status: 'success',
    text: `Your order has been cancelled${siblings.length ? ', along with the other deliveries from the same purchase' : ''}.${hasRefund ? ' Your refund is on its way.' : ''}`,
    ...(siblings.length && { cancelled_siblings: siblings.map((each) => each.id).join(',') }),
  });
}

export function orderDetailsRoutes(app: ShopApp) {
  app.get('/xmlconnect/customer/orderDetails/order_id/:id', orderDetails);
  app.get('/invoices/:key/:file', invoice);
  app.post('/xmlconnect/customer/cancelOrder', cancel);
}
