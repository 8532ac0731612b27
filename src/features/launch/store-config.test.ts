import { mockServer } from '#test/mock-server';
import { getAppInfo, initAppInfo, updateAppInfoItems } from '@/core/app-info';
import { saveSelectedAddressIdInStorage } from '@/core/storage';

import { addStoreConfigOfSavedAddress } from './store-config';

const expressStore = { store_id: 31, date: '2026-12-23', delivery: 'By 6 PM', slot_window: '90', slot_eta_text: 'In a moment' };
const response = { country: 'IN', city: 'Bengaluru', express_store_info: { store_id: 30, close_time: '22:00' } };

const selectSavedAddress = () => {
  initAppInfo();
  updateAppInfoItems({ country: 'IN', city: 'Bengaluru', locality: 'Domlur', pincode: '560071', geoLat: '', geoLng: '' });
  saveSelectedAddressIdInStorage('7');
};
const address = { item: [{ entity_id: '7', geo_lat: '12.96', geo_lng: '77.63', country_id: 'IN' }] };

test.each([
  [30, { slot_window: '30', delivery: 'In a moment' }],
  ['25', { slot_window: '25', delivery: 'In a moment' }],
  [31, { slot_window: '90', delivery: 'By 6 PM' }],
  [0, { slot_window: '90', delivery: 'By 6 PM' }],
])('the calculated delivery time of the express store is shown only if it is from 1 to 30 minutes (here: %s)', async (minutes, promise) => {
  selectSavedAddress();
  const server = mockServer({
    address,
    getStoreConfig: { express_store_info: { ...expressStore, slot_eta: minutes }, mini_factory_info: { ...expressStore, store_id: 32 } },
  });
  const stores = await addStoreConfigOfSavedAddress(response);
  expect(server.requestsTo('getStoreConfig')).toMatchObject([{ query: { city: 'Bengaluru', geo_lat: '12.96', geo_lng: '77.63' } }]);
  expect(stores.express_store_info).toMatchObject({ ...promise, store_id: 31, close_time: '22:00' });
  // The mini factory shows its calculated delivery time only if the express store does.
  expect(stores.mini_factory_info?.delivery).toBe(promise.delivery);
  expect(getAppInfo()?.geoLat).toBe('12.96');
});

test("new delivery times update a known store, but don't add an unknown one", async () => {
  selectSavedAddress();
  const { store_id: _id, ...times } = { ...expressStore, slot_eta: 20 };
  mockServer({ address, getStoreConfig: { express_store_info: times, mini_factory_info: times } });
  const stores = await addStoreConfigOfSavedAddress(response);
  expect(stores.express_store_info).toMatchObject({ store_id: 30, slot_window: '20', delivery: 'In a moment' });
  expect(stores.mini_factory_info).toBeUndefined();
});
