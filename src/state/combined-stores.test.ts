import type { ExpressStoreConfig } from '@/core/records/slot';

import { combineExpressStores } from './combined-stores';

const createExpressStore = (fields: Partial<ExpressStoreConfig> = {}): ExpressStoreConfig => ({
  store_id: '21',
  date: '2026-12-22',
  delivery: '30 mins',
  slot_window: '30',
  ...fields,
});

it('without a server configuration, one tile represents the express store and the mini factory only if their delivery times are equal', () => {
  const combine = (fields: Partial<ExpressStoreConfig>) =>
    combineExpressStores(null, { expressStore: createExpressStore(), miniFactory: createExpressStore({ store_id: '31', ...fields }) });
  expect(combine({})).toMatchObject({ label: '30 mins', hasSameDeliveryTime: true });
  expect(combine({ delivery: '90 mins', slot_window: '90' })).toBeNull();
});
