import { Api } from '@/core/api';
import { appData } from '@/core/app-data';
import { getAppInfo, updateAppInfoItems } from '@/core/app-info';
import { store } from '@/core/atoms';
import type { LocationInfo } from '@/core/records/location';
import { storeSwitchLoaderReadAtom } from '@/design-system/loader';
import { appDataReadAtom, appDataWriteAtom } from '@/state/app-init';
import { klvDailyReadAtom } from '@/state/delivery-time';
import { locationInfoReadAtom, locationInfoWriteAtom } from '@/state/location-info';
import { queryClient, runMutation } from '@/state/query-client';
import { isMiniFactoryAsFactoryAtom } from '@/state/store-slots';
import { expressReadAtom, miniFactoryReadAtom, sortedExpressIdsReadAtom } from '@/state/stores';

import { forceLocalitySelectionReadAtom, forceLocalitySelectionWriteAtom } from '../location/location-state';
import { INIT_QUERY_KEY } from './app-init';
import { switchStoresMutation } from './store-switch';

jest.mock('@/core/api', () => ({ Api: { get: jest.fn(async () => ({ data: [] })), post: jest.fn() } }));

const cityResponse = { city: 'Mumbai', store_id: '9', category_map: {}, product_offers: null };
const daily = { active: 1, category_url: 'https://daily' };
const locationResponse = {
  express_store_id: 31,
  express_store_info: { store_id: 31, active: 1, end_time: '22:00' },
  klv_daily_store_info: daily,
};

/** Mocks `Api.post()` with a response or a promise for each endpoint. If the response is an `Error`, the request fails with it. */
function mockResponses(responses: Record<string, unknown> = {}) {
  const all = { '/utils/setCity': cityResponse, '/utils/setLocation': locationResponse, ...responses };
  jest.mocked(Api.post).mockImplementation(async ({ endpoint = '', read }) => {
    if (endpoint.startsWith('/utils/set')) expect(store.get(storeSwitchLoaderReadAtom)).toBe(true);
    const response = await (all as Record<string, unknown>)[endpoint];
    const value = read ? read(response) : response;
    if (response instanceof Error || value === undefined) throw response;
    return value as never;
  });
}

const calls = () =>
  jest
    .mocked(Api.post)
    .mock.calls.filter(([{ endpoint }]) => endpoint?.startsWith('/utils/set'))
    .map(([{ endpoint, postData }]) => [endpoint, postData?.city]);
const dailyCategoryStores = () =>
  jest.mocked(Api.get).mock.calls.flatMap(([{ baseURL, params }]) => (baseURL.includes('klvd') ? [params?.store_id] : []));

const indiranagar = { city: 'Bengaluru', subcity: '', locality: 'Indiranagar', pincode: '560038', country: 'IN', geoLat: '', geoLng: '' };
const switchTo = (location: Partial<LocationInfo>) => runMutation(switchStoresMutation, { ...indiranagar, ...location });

function startIn(country: string, city: string) {
  const data = { country, city, store_id: '1' };
  store.set(appDataWriteAtom, { data, merge: false });
  queryClient.setQueryData(INIT_QUERY_KEY, data);
  store.set(locationInfoWriteAtom, { city, subcity: city, locality: 'Old', pincode: '1', country, geoLat: '', geoLng: '' });
  updateAppInfoItems({ country, city, subcity: city });
}

beforeEach(() => {
  jest.clearAllMocks();
  mockResponses();
  startIn('IN', 'Bengaluru');
});

test('a switch to a location in the same city sends a set-location request, but no set-city request', async () => {
  store.set(forceLocalitySelectionWriteAtom, true);
  await switchTo({ geoLat: '12.97', geoLng: '77.64' });
  expect(calls()).toEqual([['/utils/setLocation', 'Bengaluru']]);
  expect(store.get(locationInfoReadAtom)).toMatchObject({ city: 'Bengaluru', locality: 'Indiranagar', geoLat: '12.97', country: 'IN' });
  expect(getAppInfo()).toMatchObject({ locality: 'Indiranagar', pincode: '560038', express_store_id: '31' });
  expect(store.get(expressReadAtom).store_id).toBe(31);
  expect(store.get(sortedExpressIdsReadAtom)).toEqual([31]);
  expect([store.get(storeSwitchLoaderReadAtom), store.get(forceLocalitySelectionReadAtom)]).toEqual([false, false]);
});

test('a switch to another Indian city sends a set-city request and then a set-location request, and applies both responses', async () => {
  await switchTo({ city: 'Mumbai', pincode: '400001', locality: 'Fort' });
  expect(calls()).toEqual([
    ['/utils/setCity', 'Mumbai'],
    ['/utils/setLocation', 'Mumbai'],
  ]);
  expect(store.get(appDataReadAtom)).toMatchObject({ city: 'Mumbai', store_id: '9', country: 'IN' });
  expect(store.get(locationInfoReadAtom)).toMatchObject({ city: 'Mumbai', subcity: 'Mumbai', pincode: '400001' });
  expect(getAppInfo()?.city).toBe('Mumbai');
  expect(appData.getStoreId()).toBe('9');
  expect(dailyCategoryStores()).toEqual(['9']);
});

test('in GCC countries, a switch to another city sends only a set-location request, and changes `subcity` instead of `city`', async () => {
  startIn('AE', 'Dubai');
  await switchTo({ city: 'Dubai', subcity: 'Sharjah', pincode: '999999', locality: 'Al Khan', country: 'AE' });
  expect(calls()).toEqual([['/utils/setLocation', 'Sharjah']]);
  expect(store.get(locationInfoReadAtom)).toMatchObject({ city: 'Dubai', subcity: 'Sharjah', locality: 'Al Khan' });
  expect(getAppInfo()).toMatchObject({ city: 'Dubai', subcity: 'Sharjah' });
});

const shown = () => [store.get(locationInfoReadAtom).city, store.get(appDataReadAtom)?.city, getAppInfo()?.city];

test('a switch to another city fetches the whole configuration if the set-city request fails', async () => {
  const before = [store.get(locationInfoReadAtom), getAppInfo()];
  mockResponses({ '/utils/setCity': new Error('down'), '/utils/init': new Error('down') });
  await expect(switchTo({ city: 'Mumbai', pincode: '400001' })).rejects.toThrow('down');
  expect([shown(), store.get(locationInfoReadAtom), getAppInfo()]).toEqual([['Bengaluru', 'Bengaluru', 'Bengaluru'], ...before]);

  // Start without a delivery location, as after a change of the country.
  store.set(locationInfoWriteAtom, { city: '' });
  mockResponses({ '/utils/setCity': { data: { products: 'many' }, item: 7 }, '/utils/init': { ...cityResponse, country: 'IN' } });
  await switchTo({ city: 'Mumbai', pincode: '400001' });
  expect(shown()).toEqual(['Mumbai', 'Mumbai', 'Mumbai']);
});

test('a switch to a location that the server rejects throws an error and keeps the old location', async () => {
  const before = store.get(locationInfoReadAtom);
  mockResponses({ '/utils/setLocation': new Error('not served') });
  await expect(switchTo({ locality: 'Far' })).rejects.toBeDefined();
  expect([store.get(locationInfoReadAtom), store.get(storeSwitchLoaderReadAtom)]).toEqual([before, false]);
});

test('a store switch removes the express and KLV Daily stores that are missing in the new set-location response', async () => {
  await switchTo({});
  mockResponses({ '/utils/setLocation': { mini_factory_info: { store_id: 41, active: 1 } } });
  await switchTo({ locality: 'Domlur' });
  expect([expressReadAtom, miniFactoryReadAtom].map((storeAtom) => store.get(storeAtom).store_id)).toEqual([-1, 41]);
  expect([store.get(klvDailyReadAtom), store.get(locationInfoReadAtom).locality]).toEqual([null, 'Domlur']);
});

test.each([{ status: 'success' }, { minifactory_as_factory: true }, { app_express_config: null }])(
  'a location has only the main store if the set-location response is %p',
  async (response) => {
    await switchTo({});
    mockResponses({ '/utils/setLocation': response });
    await switchTo({ locality: 'Far' });
    expect([expressReadAtom, miniFactoryReadAtom].map((storeAtom) => store.get(storeAtom).store_id)).toEqual([-1, -1]);
    expect(store.get(klvDailyReadAtom)).toBeNull();
    expect([store.get(isMiniFactoryAsFactoryAtom), store.get(locationInfoReadAtom).locality]).toEqual([false, 'Far']);
  },
);

test('a failed switch to another city keeps the old location', async () => {
  const before = store.get(locationInfoReadAtom);
  jest.mocked(Api.post).mockImplementation(async ({ endpoint, postData }) => {
    if (endpoint === '/utils/setCity') return { ...cityResponse, city: postData?.city } as never;
    if (postData?.city === 'Mumbai') throw new Error('down');
    return locationResponse as never;
  });
  await expect(switchTo({ city: 'Mumbai' })).rejects.toThrow('down');
  expect(store.get(locationInfoReadAtom)).toEqual(before);
  expect([store.get(appDataReadAtom)?.city, getAppInfo()?.city]).toEqual(['Bengaluru', 'Bengaluru']);
});

test('after each failed switch to another city, the app sends the old location to the server again', async () => {
  let respond = (_response: Error) => {};
  const initResponse = new Promise<Error>((resolve) => (respond = resolve));
  mockResponses({ '/utils/setLocation': new Error('down'), '/utils/init': initResponse });
  for (let attempt = 0; attempt < 2; attempt += 1) {
    await expect(switchTo({ city: 'Mumbai', pincode: '400001' })).rejects.toThrow('down');
  }
  // The request after the first switch was still running when the second switch changed the location on the server.
  respond(new Error('down'));
  await new Promise((resolve) => setTimeout(resolve, 10));
  const initRequests = jest.mocked(Api.post).mock.calls.filter(([{ endpoint }]) => endpoint === '/utils/init');
  expect(initRequests.map(([{ postData }]) => postData?.city)).toEqual(['Bengaluru', 'Bengaluru']);
});

test('an app that is closed during a switch to another city reopens with the old location', async () => {
  const before = getAppInfo();
  const closed = new Promise(() => undefined);
  const post = jest.mocked(Api.post).getMockImplementation();
  jest.mocked(Api.post).mockImplementation((call) => (call.endpoint === '/utils/setLocation' ? closed : post?.(call)) as never);
  void switchTo({ city: 'Mumbai', pincode: '400001' });
  await new Promise((resolve) => setTimeout(resolve));
  expect([calls().at(-1), getAppInfo()]).toEqual([['/utils/setLocation', 'Mumbai'], before]);
});

test('after a change of the country, the first store switch fetches the KLV Daily categories, but a second one in the same city does not', async () => {
  appData.setIsCountrySwitchInProgress(true);
  await switchTo({});
  await switchTo({});
  expect(dailyCategoryStores()).toEqual(['1']);
});
