import { getFollowedOrder } from './active-orders';

const order = (id: string, more: object = {}) => ({ entity_id: id, status: 'complete', ...more });
const live = { can_show_eta_in_home: true };

it.each([
  ['the one with a live arrival time', [order('1'), order('2', live)], [], '2'],
  ['one on its way before a live one that came', [order('1', { ...live, delivered: 1 }), order('2')], [], '2'],
  ['one that came, while no other is on its way', [order('1', { ...live, delivered: 1 }), order('2', { status: 'canceled' })], [], '1'],
  ['none that the shopper put away', [order('1', live)], ['1'], undefined],
])('follows %s', (_, orders, closed, id) => expect(getFollowedOrder(orders, closed)?.entity_id).toBe(id));
