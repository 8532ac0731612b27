/*
 * Checks which order is picked for the home screen. Each row holds a description, the orders, the
 * IDs whose message was closed and the expected ID.
 */
import { getTrackedOrder } from './active-orders';

/**
 * The status is one that is tracked, unless `more`, which is spread last, replaces it.
 */
const order = (id: string, more: object = {}) => ({ entity_id: id, status: 'complete', ...more });
const live = { can_show_eta_in_home: true };

it.each([
  ['the order with a live arrival time', [order('1'), order('2', live)], [], '2'],
  [
    'a delivered order with a live arrival time until the customer closes the message about it',
    [order('1', { ...live, delivered: 1 }), order('2')],
    [],
    '1',
  ],
  [
    'the next order in progress after the customer has closed the message about the first one',
    [order('1', { ...live, delivered: 1 }), order('3', { status: 'canceled' }), order('2')],
    ['1'],
    '2',
  ],
  ['no order whose message the customer has closed', [order('1', live)], ['1'], undefined],
])('the home screen tracks %s', (_, orders, closed, id) => expect(getTrackedOrder(orders, closed)?.entity_id).toBe(id));
