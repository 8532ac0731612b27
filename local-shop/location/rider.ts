/*
 * Reports where an order is on its way to the customer. The handler finds the order among those of
 * the signed-in customer, derives stage, minutes and rider position from it at the time of the
 * request, and builds the texts from them. Nothing is written back, so the app can ask repeatedly
 * to follow the rider.
 */
import { addressRecord } from '../address-book';
import { ordersOf } from '../orders/list';
import { isWaiting, minutesToArrival, riderPosition, stageOf, type Stage } from '../orders/progress';
import { iconUrl } from '../pictures/image-urls';
import { ErrorResponse, queryOf } from '../requests';
import { originOf, type ShopApp } from '../session';
import { currentSlotName } from '../slots';
import { customerSessionOf } from './bearer';

const MESSAGES: Record<Stage, string> = {
  placed: 'We have received your order',
  packing: 'We are packing your order',
  pickedup: 'Your order is on the way',
  arrived: 'Your rider is at your door',
  delivered: 'Your order has been delivered',
};

export function riderRoutes(app: ShopApp) {
  app.get('/customers/:customerId/order-tracking/:number/location', (c) => {
    queryOf(c, ['screenName']);
    const { customer } = customerSessionOf(c, c.req.param('customerId'));
    // Without a customer, `found` is falsy too, so a missing customer, an unknown number and a
    // cancelled order all end in the same error.
    const found = customer && ordersOf(customer).find(({ order }) => order.number === c.req.param('number'));
    if (!found || found.order.cancelledAt) throw new ErrorResponse('This order is not out for delivery');
    const { order, purchase } = found;
    const stage = stageOf(order);
    // The route starts at the store. If it is empty, `hub` is undefined and `hubCoords` is left
    // out below.
    const [hub] = order.route;
    const minutes = minutesToArrival(order);
    const slot = currentSlotName(order.slot);
    const eta = isWaiting(order)
      ? { etaInMinutes: 0, title: 'Arriving', description: slot }
      : { etaInMinutes: minutes, title: 'Arriving in', description: `${minutes} mins` };
    // The slot name is fitted into the sentence: a name like "Today : 7 PM" becomes "today, 7 PM".
    const message = isWaiting(order)
      ? `We are preparing your order for ${slot.replace(' : ', ', ').replace(/^To/, 'to')}`
      : MESSAGES[stage];
    // Decides whether the response has a location, a rider and a status. Before the pickup, the
    // status is an empty string.
    const isWithRider = stage !== 'placed' && stage !== 'packing';
    const origin = originOf(c);
    const address = purchase.address && addressRecord(customer, purchase.address);
    return c.json({
      data: {
        ...(isWithRider && { location: riderPosition(order) }),
        deliveryStatus: isWithRider ? stage : '',
        eta,
        shortMessage: message,
        message,
        ...(hub && { hubCoords: { latitude: hub.lat, longitude: hub.lng } }),
        route: JSON.stringify(order.route.map(({ lat, lng }) => [lat, lng])),
        isOnTimeDelivery: !isWaiting(order),
        isRiderArrivedEarly: false,
        isDropped: false,
        shippingAddress: address ? `${address.flat_no}, ${address.street1}, ${address.street4}` : '',
        notify: [{ icon: iconUrl(origin, '🔔'), message: `Keep your code ready: ${order.otp}` }],
        notifyAutoScrollTimeout: 3000,
        ...(isWithRider && { rider: { image: iconUrl(origin, '🛵'), title: 'Manu', description: 'Your rider', phone: '9876500000' } }),
        customerSupport: { label: 'Customer care', image: iconUrl(origin, '🎧') },
        deliveryInfo: { title: MESSAGES[stage], statusColor: '#3C8031' },
      },
    });
  });
}
