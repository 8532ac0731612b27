import { minutesToGo, riderOf, stageOf } from '../orders';
import { iconAddress } from '../pictures/addresses';
import { queryOf, Refusal } from '../requests';
import { originOf, type ShopApp } from '../session';
import { customerSessionOf } from './bearer';

const MESSAGES = {
  packing: 'We are packing your order',
  pickedup: 'Your order is on the way',
  arrived: 'Your rider is at the door',
  delivered: 'Your order has been delivered',
};

export function riderRoutes(app: ShopApp) {
  app.get('/customers/:customerId/order-tracking/:number/location', (c) => {
    queryOf(c, ['screenName']);
    const { customer } = customerSessionOf(c, c.req.param('customerId')).shopper;
    const order = customer?.orders.find(({ number }) => number === c.req.param('number'));
    if (!order) throw new Refusal('This order is not known');
    const stage = stageOf(order);
    const minutes = minutesToGo(order);
    const [hub] = order.route;
    const origin = originOf(c);
    return c.json({
      data: {
        ...(stage !== 'packing' && { location: riderOf(order) }),
        deliveryStatus: stage === 'packing' ? '' : stage,
        eta: { etaInMinutes: minutes, title: 'Arriving in', description: `${minutes} mins` },
        shortMessage: MESSAGES[stage],
        message: MESSAGES[stage],
        ...(hub && { hubCoords: { latitude: hub.lat, longitude: hub.lng } }),
        route: JSON.stringify(order.route.map(({ lat, lng }) => [lat, lng])),
        isOnTimeDelivery: true,
        isRiderArrivedEarly: false,
        isDropped: false,
        shippingAddress: order.shippingAddress,
        notify: [{ icon: iconAddress(origin, '🔔'), message: 'Keep your code ready' }],
        notifyAutoScrollTimeout: 3000,
        rider: { image: iconAddress(origin, '🛵'), title: 'Manu', description: 'Your rider', phone: '9876500000' },
        customerSupport: { label: 'Customer care', image: iconAddress(origin, '🎧') },
        deliveryInfo: { title: MESSAGES[stage], statusColor: '#3C8031' },
      },
    });
  });
}
