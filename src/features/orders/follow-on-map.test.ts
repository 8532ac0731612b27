import { followOnMap } from './follow-on-map';

const order = { userLatLng: [12.97, 77.64] as [number, number], isQuickCommerce: false, orderStatus: 'pickedup' };
const quick = { ...order, isQuickCommerce: true };
const near = { location: { latitude: 12.96, longitude: 77.63 } };

it.each([
  ['by its steps where the door is unknown', { ...quick, userLatLng: null }, near, { shows: 'steps' }],
  ['on the map from the beginning when it is a quick one', { ...quick, orderStatus: '' }, undefined, { shows: 'wholeMap' }],
  ['once its rider has a position', order, near, { shows: 'riderMap', isInStore: false, isRiderOnMap: true }],
  ['no further than the store before', { ...order, orderStatus: 'processing' }, undefined, { isInStore: true, isRiderOnMap: false }],
  ['until it has come', { ...order, orderStatus: 'delivered' }, near, { shows: 'delivered' }],
  ['until the rider says that it has come', quick, { ...near, deliveryStatus: 'delivered' }, { shows: 'delivered' }],
])('an order can be tracked %s', (_, given, rider, way) => expect(followOnMap(given, rider)).toMatchObject(way));
