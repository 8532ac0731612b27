import { addressRecord } from '../address-book';
import { ordersOf } from '../orders/list';
import { isWaiting, minutesToGo, riderOf, stageOf } from '../orders/progress';
import { iconAddress } from '../pictures/addresses';
import { queryOf, ErrorResponse } from '../requests';
import { originOf, type ShopApp } from '../session';
import { presentName } from '../slots';
import { customerSessionOf } from './bearer';

const MESSAGES = {
  placed: 'We have your order',
  packing: 'We are packing your order',
  pickedup: 'Your order is on the way',
  arrived: 'Your rider is at the door',
  delivered: 'Your order has been delivered',
};

export function riderRoutes(app: ShopApp) {
  app.get('/customers/:customerId/order-tracking/:number/location', (c) => {
    queryOf(c, ['screenName']);
    const { customer } = customerSessionOf(c, c.req.param('customerId')).shopper;
    const known = customer && ordersOf(customer).find(({ order }) => order.number === c.req.param('number'));
    if (!known || known.order.cancelledAt) throw new ErrorResponse('This order is not out for delivery');
    const { order, purchase } = known;
    const stage = stageOf(order);
    const [hub] = order.route;
    const minutes = minutesToGo(order);
    const slot = presentName(order.slot);
    const eta = isWaiting(order)
      ? { etaInMinutes: 0, title: 'Arriving', description: slot }
      : { etaInMinutes: minutes, title: 'Arriving in', description: `${minutes} mins` };
    const message = isWaiting(order)
      ? `We are preparing your order for ${slot.replace(' : ', ', ').replace(/^To/, 'to')}`
      : MESSAGES[stage];
    const isWithRider = stage !== 'placed' && stage !== 'packing';
    const origin = originOf(c);
    const door = purchase.address && addressRecord(customer, purchase.address);
    return c.json({
      data: {
        ...(isWithRider && { location: riderOf(order) }),
        deliveryStatus: isWithRider ? stage : '',
        eta,
        shortMessage: message,
        message,
        ...(hub && { hubCoords: { latitude: hub.lat, longitude: hub.lng } }),
        route: JSON.stringify(order.route.map(({ lat, lng }) => [lat, lng])),
        isOnTimeDelivery: !isWaiting(order),
        isRiderArrivedEarly: false,
        isDropped: false,
        shippingAddress: door ? `${door.flat_no}, ${door.street1}, ${door.street4}` : '',
        notify: [{ icon: iconAddress(origin, '🔔'), message: `Keep your code ready: ${order.code}` }],
        notifyAutoScrollTimeout: 3000,
        ...(isWithRider && { rider: { image: iconAddress(origin, '🛵'), title: 'Manu', description: 'Your rider', phone: '9876500000' } }),
        customerSupport: { label: 'Customer care', image: iconAddress(origin, '🎧') },
        deliveryInfo: { title: MESSAGES[stage], statusColor: '#3C8031' },
      },
    });
  });
}
