import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { setVisibility } from '#test/visibility';
import { getAppInfo, initAppInfo } from '@/core/app-info';
import { store } from '@/core/atoms';
import { getLocationInfo } from '@/core/storage';
import { loaderReadAtom } from '@/design-system/loader';
import { saveAddressMutation } from '@/features/checkout/save-address';
import { switchStoresMutation } from '@/features/launch/store-switch';
import { setCountry } from '@/features/launch/switch-country';
import { getAllLocalitiesWriteAtom } from '@/features/location/localities';
import { setAppInfo } from '@/features/location/location-state';
import { otherWindows } from '@/platform/other-windows';
import { OrderRetryScreen } from '@/screens/retry/order-retry-screen';
import { appDataReadAtom, appDataWriteAtom } from '@/state/app-init';
import { canRefreshLocationWriteAtom } from '@/state/can-refresh';
import { lastUsedAddressWriteAtom } from '@/state/checkout-address';
import { markConfigStale } from '@/state/config-freshness';
import { globalErrorReadAtom, globalErrorWriteAtom } from '@/state/global-error';
import { locationInfoReadAtom, locationInfoWriteAtom } from '@/state/location-info';
import { runMutation } from '@/state/query-client';

import { HomeTab } from '../home-tabs';
import { RefreshDeliveryTimes } from './refresh-delivery-times';

jest.mock('../lazy-screen', () => ({ lazyScreen: () => () => null }));

const bengaluru = { country: 'IN', city: 'Bengaluru', store_id: '1' };
const mumbai = { country: 'IN', city: 'Mumbai', store_id: '2' };
const indiranagar = {
  country: 'IN',
  city: 'Bengaluru',
  subcity: 'Bengaluru',
  locality: 'Indiranagar',
  pincode: '560038',
  geoLat: '',
  geoLng: '',
};
const fort = { entity_id: '9', street4: 'Fort', city: 'Bombay', postcode: '400001', country_id: 'IN', geo_lat: '18', geo_lng: '72' };
const offline = new Error('No connection');

const HomeTabWithRefresh = () => (
  <>
    <HomeTab />
    <RefreshDeliveryTimes />
  </>
);
const minutes = (count: number) => act(() => jest.advanceTimersByTimeAsync(count * 60_000));

async function open(appConfig: object = bengaluru) {
  const app = await openScreen(HomeTabWithRefresh, 'Terms', {
    responses: { init: appConfig, saveBillingAddress: { address_id: '9' } },
    otherRoutes: ['Faq'],
  });
  await minutes(0.1);
  const tab = screen.getByTestId('Account');
  const getInitRequests = () => app.requestsTo('init').slice(1);
  return {
    ...app,
    getInitRequests,
    /**
     * Returns the number of `init` requests since the launch. Checks that the home tabs are still the same and that neither a
     * loader nor an error covers them.
     */
    countRequestsInBackground() {
      expect([screen.getByTestId('Account') === tab, store.get(loaderReadAtom), store.get(globalErrorReadAtom)]).toEqual([
        true,
        false,
        null,
      ]);
      return getInitRequests().length;
    },
    async checkOut(work: () => unknown = () => undefined) {
      await act(async () => app.navigation.navigate('Faq'));
      await act(async () => {
        store.set(canRefreshLocationWriteAtom, false);
        await work();
      });
      await minutes(1);
    },
    returnHome: () => act(async () => app.navigation.goBack()),
  };
}

beforeEach(() => {
  jest.useFakeTimers({ now: new Date('2026-03-02T22:00:00+05:30') });
  initAppInfo();
  setAppInfo(indiranagar);
  store.set(globalErrorWriteAtom, null);
  store.set(canRefreshLocationWriteAtom, true);
  store.set(getAllLocalitiesWriteAtom, {
    country: 'IN',
    localities: { Mumbai: { 400001: ['Fort'] }, Bengaluru: { 560038: ['Indiranagar'] } },
  });
});
afterEach(() => jest.useRealTimers());

test('after midnight, the configuration is refetched in the background until a request succeeds', async () => {
  const { respondWith, countRequestsInBackground } = await open();
  await minutes(119);
  expect(countRequestsInBackground()).toBe(0);
  respondWith({ init: offline });
  await minutes(60);
  expect(countRequestsInBackground()).toBe(12);
  respondWith({ init: { ...bengaluru, store_id: '7' } });
  await minutes(65);
  expect([countRequestsInBackground(), store.get(appDataReadAtom)?.store_id]).toEqual([13, '7']);
});

test('the configuration is refetched when a quarter of an hour has passed since the customer left the app', async () => {
  const { respondWith, countRequestsInBackground } = await open();
  const leaveApp = async (minutesLong: number) => {
    setVisibility('hidden');
    await minutes(minutesLong);
    setVisibility('visible');
    await minutes(0.1);
    return countRequestsInBackground();
  };
  // The quarter of an hour starts when the customer leaves the app, not at the launch.
  await minutes(20);
  expect(await leaveApp(5)).toBe(0);
  await minutes(10);
  expect(await leaveApp(1)).toBe(1);
  // The device sleeps, which stops all timers.
  setVisibility('hidden');
  jest.setSystemTime(Date.now() + 8 * 3_600_000);
  expect(await leaveApp(0)).toBe(2);
  // The device stays awake. The app refetches after 15 minutes in the background, and again on return, because 25 more minutes have passed.
  expect(await leaveApp(40)).toBe(4);
  // The customer returns just after the quarter of an hour, while the refetch is still running.
  respondWith({ init: () => new Promise((resolve) => setTimeout(resolve, 3000, bengaluru)) });
  await minutes(20);
  expect(await leaveApp(15.01)).toBe(5);
});

test.each<[what: string, go: (app: Awaited<ReturnType<typeof open>>) => Promise<unknown>]>([
  ['a checkout', async ({ checkOut, returnHome }) => (await checkOut(), await minutes(10), returnHome())],
  [
    'a change of the locality within the city',
    () => act(async () => store.set(locationInfoWriteAtom, { locality: 'Domlur', pincode: '560071' })),
  ],
])('%s cancels the refetch that was due after the customer had left the app', async (_what, go) => {
  const app = await open();
  setVisibility('hidden');
  await minutes(10);
  setVisibility('visible');
  await go(app);
  await minutes(10);
  expect(app.countRequestsInBackground()).toBe(0);
});

test('the configuration is not replaced during a checkout, not even by a delayed response to an earlier request', async () => {
  const { respondWith, countRequestsInBackground, checkOut, returnHome } = await open();
  respondWith({ init: () => new Promise((resolve) => setTimeout(resolve, 40_000, { ...bengaluru, store_id: '7' })) });
  markConfigStale();
  await minutes(0.5);
  await checkOut();
  await minutes(30);
  expect([countRequestsInBackground(), store.get(appDataReadAtom)?.store_id]).toEqual([1, '1']);
  await returnHome();
  await minutes(1);
  expect([countRequestsInBackground(), store.get(appDataReadAtom)?.store_id]).toEqual([2, '7']);
});

test('the configuration is not refetched while the retry screen of an unpaid order is open', async () => {
  store.set(appDataWriteAtom, { data: bengaluru, merge: false });
  const { requestsTo } = await openScreen(() => [<OrderRetryScreen key="page" />, <RefreshDeliveryTimes key="clock" />], 'Retry', {
    params: { sid: 'pay-1' },
  });
  markConfigStale();
  await minutes(5);
  expect(requestsTo('init')).toHaveLength(0);
});

/** The locality and city in the header, and the city of the current stores, prices and categories. */
const shown = () => [store.get(locationInfoReadAtom).locality, store.get(locationInfoReadAtom).city, store.get(appDataReadAtom)?.city];

test.each([
  ['stores', {}],
  ['configuration', { reload_app_location_change: 1 }],
])('after a checkout with an address in another city, the old stores stay until a home tab has loaded the new %s', async (_, config) => {
  const { respondWith, countRequestsInBackground, checkOut, returnHome } = await open({ ...bengaluru, ...config });
  const read = new Set<string | undefined>();
  jest.spyOn(otherWindows, 'notify').mockImplementation(() => void read.add(getLocationInfo()?.locality));
  respondWith({ init: offline, setCity: offline, setLocation: offline });
  await checkOut(() => runMutation(saveAddressMutation, { address: fort as never }));
  await returnHome();
  await minutes(0.1);
  countRequestsInBackground();
  expect(shown()).toEqual(['Fort', 'Mumbai', 'Bengaluru']);

  respondWith({ init: mumbai, setCity: mumbai, setLocation: {} });
  fireEvent.click(screen.getByTestId('Cart'));
  await minutes(0.1);
  countRequestsInBackground();
  expect(shown()).toEqual(['Fort', 'Mumbai', 'Mumbai']);
  // When other windows are notified, they read the stored location. It must already be the new one.
  expect([...read]).toEqual(['Fort']);
});

test('after a checkout with an address in Sharjah, the configuration is fetched for Sharjah, but the stored city stays "UAE"', async () => {
  const uae = { country: 'AE', city: 'UAE', store_id: '5', reload_app_location_change: 1 };
  setAppInfo({ country: 'AE', city: 'UAE', subcity: 'Dubai', locality: 'Al Barsha', pincode: '999999' });
  const { getInitRequests, checkOut, returnHome } = await open(uae);
  const sharjah = { ...fort, street4: 'Al Khan', city: 'Sharjah', postcode: '999999', country_id: 'AE' };
  await checkOut(() => runMutation(saveAddressMutation, { address: sharjah as never }));
  await returnHome();
  await minutes(0.1);
  expect(getInitRequests().map(({ form }) => form)).toEqual([
    expect.objectContaining({ city: 'Sharjah', subcity: 'Sharjah', locality: 'Al Khan', express_store_id: '-1' }),
  ]);
  expect([getAppInfo(), store.get(locationInfoReadAtom)]).toMatchObject([
    { city: 'UAE', subcity: 'Sharjah' },
    { city: 'UAE', subcity: 'Sharjah' },
  ]);
});

test.each<[where: string, move: () => Promise<unknown>]>([
  ['country', () => setCountry('AE')],
  ['part of the city', () => runMutation(switchStoresMutation, { ...indiranagar, locality: 'Yelahanka', pincode: '560064' })],
  ['city', () => runMutation(switchStoresMutation, { ...indiranagar, city: 'Mumbai', locality: 'Fort', pincode: '400001' })],
])(
  'if a switch to another %s gets no response, the old location is sent again, because the server may have switched',
  async (_where, move) => {
    const { respondWith, getInitRequests } = await open();
    const before = getAppInfo();
    respondWith({ setCountry: offline, setLocation: offline });
    await act(() => expect(move()).rejects.toThrow());
    await minutes(0.01);
    expect(getInitRequests().map(({ form }) => [form.country, form.city, form.locality])).toEqual([['IN', 'Bengaluru', 'Indiranagar']]);
    expect([shown(), getAppInfo()]).toEqual([['Indiranagar', 'Bengaluru', 'Bengaluru'], before]);
  },
);

test.each([
  ['succeeds', { address_id: '9' }, 'Fort'],
  ['gets no response', offline, 'Indiranagar'],
])('after leaving the checkout, app and server agree on the location when the address request %s', async (_, response, locality) => {
  const { navigation, respondWith, getInitRequests, returnHome } = await open({ ...bengaluru, reload_app_location_change: 1 });
  respondWith({
    saveBillingAddress: () => new Promise((resolve, reject) => setTimeout(response === offline ? reject : resolve, 5000, response)),
  });
  store.set(lastUsedAddressWriteAtom, null);
  await act(async () => {
    navigation.navigate('Faq');
    store.set(canRefreshLocationWriteAtom, false);
  });
  void runMutation(saveAddressMutation, { address: fort as never }).catch(() => undefined);
  await returnHome();
  await minutes(0.2);
  expect([getInitRequests().map(({ form }) => form.locality), store.get(locationInfoReadAtom).locality]).toEqual([[locality], locality]);
});
