import { NO_STORE, type ExpressStoreConfig } from '@/core/records/slot';

import { getSortedExpressStoreIdByTime, getStoresSortedAscendingByClosingTime } from './store-order';

const TODAY = '2026-12-22';
const createExpressStore = (fields: Partial<ExpressStoreConfig> = {}): ExpressStoreConfig => ({
  store_id: '21',
  date: TODAY,
  delivery: '30 mins',
  slot_window: '30',
  end_time: '22,0',
  ...fields,
});
const createMiniFactory = (fields: Partial<ExpressStoreConfig> = {}) =>
  createExpressStore({ store_id: '31', delivery: '90 mins', slot_window: '90', end_time: '20,0', ...fields });

// 15:30 in India, 14:00 in the UAE.
beforeEach(() => jest.useFakeTimers({ now: new Date('2026-12-22T10:00:00Z') }));
afterEach(() => jest.useRealTimers());

it.each([
  ['the faster store first', createMiniFactory(), ['21', '31']],
  ['the store that delivers on an earlier day first, even if it is slower', createMiniFactory({ date: '2026-12-21' }), ['31', '21']],
  ['only the express store if there is no mini factory', NO_STORE, ['21']],
])('sorts the express stores: %s', (_, miniFactory, ids) => {
  expect(getSortedExpressStoreIdByTime({ expressStore: createExpressStore(), miniFactory })).toEqual(ids);
});

it('if two express stores deliver next on the same day, the store that closes earlier comes first', () => {
  expect(
    getStoresSortedAscendingByClosingTime({ expressStore: createExpressStore(), miniFactory: createMiniFactory(), countryCode: 'IN' }),
  ).toEqual(['31', '21']);
});

it('omits an express store without a delivery time', () => {
  expect(
    getStoresSortedAscendingByClosingTime({
      expressStore: createExpressStore({ date: '', delivery: '' }),
      miniFactory: createMiniFactory(),
    }),
  ).toEqual(['31']);
});
