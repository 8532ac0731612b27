import { getTrackingView } from './tracking-view';

const order = { userLatLng: [12.97, 77.64] as [number, number], isQuickCommerce: false, orderStatus: 'pickedup' };
const quick = { ...order, isQuickCommerce: true };
const nearby = { location: { latitude: 12.96, longitude: 77.63 } };

it.each([
  ['only the delivery steps if the delivery position is unknown', { ...quick, userLatLng: null }, nearby, { shows: 'steps' }],
  ['the map of a quick-commerce order from the beginning', { ...quick, orderStatus: '' }, undefined, { shows: 'wholeMap' }],
  ['the rider on the map as soon as the rider has a position', order, nearby, { shows: 'riderMap', isInStore: false, isRiderOnMap: true }],
  [
    'the order in the store before the pickup',
    { ...order, orderStatus: 'processing' },
    undefined,
    { isInStore: true, isRiderOnMap: false },
  ],
  ['the order as delivered if its status says so', { ...order, orderStatus: 'delivered' }, nearby, { shows: 'delivered' }],
  ['the order as delivered if the rider data says so', quick, { ...nearby, deliveryStatus: 'delivered' }, { shows: 'delivered' }],
])('the tracking screen shows %s', (_, given, rider, expected) => expect(getTrackingView(given, rider)).toMatchObject(expected));
