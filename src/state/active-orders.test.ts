import { getFollowedOrder } from './active-orders';

const order = (id: string, more: object = {}) => ({ entity_id: id, status: 'complete', ...more });
const live = { can_show_eta_in_home: true };

it.each([
  ['the one with a live arrival time', [order('1'), order('2', live)], [], '2'],
  ['a live one that came until the shopper puts it away', [order('1', { ...live, delivered: 1 }), order('2')], [], '1'],
  ['the next one from then on', [order('1', { ...live, delivered: 1 }), order('3', { status: 'canceled' }), order('2')], ['1'], '2'],
  ['none that the shopper put away', [order('1', live)], ['1'], undefined],
])('the home screen tracks %s', (_, orders, closed, id) => expect(getFollowedOrder(orders, closed)?.entity_id).toBe(id));
