import { NO_STORE, type ExpressStoreConfig } from '@/core/records/slot';

import { getSortedExpressStoreIdByTime, getStoresSortedAscendingByClosingTime } from './store-order';

const TODAY = '2026-12-22';
const quick = (fields: Partial<ExpressStoreConfig> = {}): ExpressStoreConfig => ({
  store_id: '21',
  date: TODAY,
  delivery: '30 mins',
  slot_window: '30',
  end_time: '22,0',
  ...fields,
});
const mini = (fields: Partial<ExpressStoreConfig> = {}) =>
  quick({ store_id: '31', delivery: '90 mins', slot_window: '90', end_time: '20,0', ...fields });

// 15:30 in India, 14:00 in the Gulf.
beforeEach(() => jest.useFakeTimers({ now: new Date('2026-12-22T10:00:00Z') }));
afterEach(() => jest.useRealTimers());

it.each([
  ['the faster store first', mini(), ['21', '31']],
  ['the store that delivers on an earlier day first, even if it is slower', mini({ date: '2026-12-21' }), ['31', '21']],
  ['only the express store if there is no mini factory', NO_STORE, ['21']],
])('sorts the express stores: %s', (_, miniFactory, ids) => {
  expect(getSortedExpressStoreIdByTime({ expressStore: quick(), miniFactory })).toEqual(ids);
});

it('sorts the express stores by closing time, and omits a store without a delivery time', () => {
  expect(getStoresSortedAscendingByClosingTime({ expressStore: quick(), miniFactory: mini(), countryCode: 'IN' })).toEqual(['31', '21']);
  expect(getStoresSortedAscendingByClosingTime({ expressStore: quick({ date: '', delivery: '' }), miniFactory: mini() })).toEqual(['31']);
});
