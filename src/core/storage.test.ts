/*
 * Writes raw values to `keyValueStore` and reads them back through the getters, to check what the
 * app makes of damaged or outdated data on a device. The tests write to the store directly,
 * because the setters accept only well-typed values.
 */
import { keyValueStore } from '@/platform/storage';

import { getAppInfo, initAppInfo } from './app-info';
import { getLocationInfo, getRecentAddressesFromStorage, getSelectedCountryFromStorage, getUnsyncedAddressesFromStorage } from './storage';

/**
 * Strings are stored unchanged, so a test can also store text that isn't valid JSON, such as an
 * object that was cut off.
 */
const store = (key: string, value: unknown) => keyValueStore.set(key, typeof value === 'string' ? value : JSON.stringify(value));

it('treats invalid locations and addresses on the device as missing', () => {
  for (const invalid of ['{"city":"Pu', '7', 'null', '"Pune"', [7, null]]) {
    for (const key of ['app_info', 'location_info', 'recent_search_addresses', 'unsynced_addresses']) store(key, invalid);
    const read = [getAppInfo(), getLocationInfo(), getRecentAddressesFromStorage(), getUnsyncedAddressesFromStorage()];
    expect(read).toEqual([null, null, null, null]);
  }
});

it('treats a country that is not served as missing', () => {
  const read = () => [getAppInfo()?.country, getLocationInfo()?.country, getSelectedCountryFromStorage()];
  for (const [stored, known] of [
    ['SA', ''],
    ['OM', 'OM'],
  ]) {
    for (const key of ['app_info', 'location_info']) store(key, { city: 'Muscat', country: stored });
    store('selected_country', stored);
    expect(read()).toEqual([known, known, known]);
  }
});

it('keeps the installation ID and the valid fields of the location if other fields are invalid', () => {
  // A numeric `pincode` becomes text, but a numeric `city` and a list as `locality` become empty.
  store('app_info', { appid: 'k3', country: 'IN', city: 7, pincode: 560038, locality: ['Domlur'] });
  expect(initAppInfo()).toMatchObject({ appid: 'k3', country: 'IN', city: '', pincode: '560038', locality: '' });
  store('app_info', { city: 'Pune' });
  expect(initAppInfo()).toMatchObject({ appid: expect.stringMatching(/^\w{32}$/), city: 'Pune' });
  // The server expects the fields in this order.
  expect(Object.keys(initAppInfo()).slice(0, 4)).toEqual(['country', 'city', 'appid', 'subcity']);
  // The second address has no `entity_id`, so it is dropped. The first is kept, and its missing
  // fields become empty strings.
  store('unsynced_addresses', [{ entity_id: '7', city: 'Pune' }, { city: 'Pune' }]);
  expect(getUnsyncedAddressesFromStorage()).toMatchObject([{ entity_id: '7', city: 'Pune', street4: '', postcode: '' }]);
});
