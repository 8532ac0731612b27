/*
 * Checks when the app fetches its configuration again, and that the place in the header and the
 * stores change together. Each test opens a small app with the refreshers on one screen, covers
 * and uncovers that screen like a checkout does, moves a fake clock, and counts the `init`
 * requests. Answers can be replaced halfway to simulate a lost and a returning network. The app's
 * state lives in shared stores, so the setup before each test writes the same city, configuration
 * and time again.
 */
import { act } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { serve } from '#test/serve';
import { turnTo } from '#test/visibility';
import { getAppInfo, initAppInfo } from '@/core/app-info';
import { store } from '@/core/cells';
import { getLocationInfo } from '@/core/storage';
import { saveAddress } from '@/features/checkout/save-address';
import { init } from '@/features/launch/app-init';
import { useRefetchAppData } from '@/features/launch/checkout-location';
import { refreshApp } from '@/features/launch/refresh-app';
import { switchCountry } from '@/features/launch/switch-country';
import { setAppInfo } from '@/features/location/app-info';
import { getAllLocalitiesWriteAtom } from '@/features/location/localities';
import { storeSwitchSync } from '@/features/location/store-switch';
import { otherWindows } from '@/platform/other-windows';
import { OrderRetryScreen } from '@/screens/retry/order-retry-screen';
import { selectedAddressReadAtom, selectedAddressWriteAtom } from '@/state/addresses';
import { appDataReadAtom, appDataWriteAtom } from '@/state/app-init';
import { canRefreshLocationWriteAtom } from '@/state/can-refresh';
import { locationInfoReadAtom } from '@/state/location-info';
import { runMutation } from '@/state/query-client';

import { RefreshAppOnResume } from './refresh-app-on-resume';
import { RefreshPromises } from './refresh-promises';

const bengaluru = { country: 'IN', city: 'Bengaluru', store_id: '1' };
const mumbai = { country: 'IN', city: 'Mumbai', store_id: '2' };

/**
 * Mounts the refreshers without any of the tabs' contents, so that requests come from them and not
 * from a screen.
 */
function Tabs() {
  useRefetchAppData();
  return (
    <>
      <RefreshAppOnResume />
      <RefreshPromises />
    </>
  );
}
async function open() {
  const app = await openScreen(Tabs, 'Terms', { answers: { init: bengaluru, setCity: mumbai }, others: ['Faq'] });
  return {
    ...app,
    // Any screen that covers the tabs will do. This only navigates; it doesn't forbid the stores
    // to change, so a test that needs this sets the atom itself.
    goToCheckout: () => act(async () => app.navigation.navigate('Faq')),
    comeHome: () => act(async () => app.navigation.goBack()),
  };
}
/**
 * Moves the clock together with the timers and lets promises settle in between, so requests and
 * their answers are through when it returns. 0.1 stands for 6 seconds.
 */
const minutes = (count: number) => act(() => jest.advanceTimersByTimeAsync(count * 60_000));

beforeEach(async () => {
  // The time is 22:00 in India, the country of the shop, so midnight is 120 minutes away. Tests
  // about the quarter of an hour must end before that, or midnight would add a request.
  jest.useFakeTimers({ now: new Date('2026-03-02T22:00:00+05:30') });
  initAppInfo();
  setAppInfo({ country: 'IN', city: 'Bengaluru', locality: 'Indiranagar', pincode: '560038' });
  store.set(appDataWriteAtom, { data: bengaluru, merge: false });
  store.set(canRefreshLocationWriteAtom, true);
  serve({ init: bengaluru });
  // Loads the configuration once at 22:00, which is the time that its age is counted from. The
  // answers must be in place before.
  await init(jest.fn());
});
afterEach(() => jest.useRealTimers());

test('a quarter of an hour after it was left the app is configured anew, once', async () => {
  const { asked } = await open();
  turnTo('hidden');
  await minutes(5);
  turnTo('visible');
  turnTo('hidden');
  // By now 14.9 minutes have passed since the start and 9.9 since the app was left for the second
  // time, both less than 15. The 30 minutes after that would also reveal a timer left over from
  // the first time, as a second request.
  await minutes(9.9);
  expect(asked('init')).toHaveLength(0);
  await minutes(30);
  expect(asked('init')).toHaveLength(1);
});

test('who comes back finds the shop of today: the app is configured anew when the last time is a quarter of an hour ago', async () => {
  const { asked } = await open();
  const lookElsewhere = async () => {
    turnTo('hidden');
    await minutes(0.1);
    turnTo('visible');
    await minutes(0.1);
  };
  await minutes(14);
  // The app comes back after 14.1 minutes, which is too early. The next return is at 15.3 minutes
  // and causes the first request.
  await lookElsewhere();
  expect(asked('init')).toHaveLength(0);
  await minutes(1);
  await lookElsewhere();
  expect(asked('init')).toHaveLength(1);
  // The phone sleeps, and its timers with it.
  turnTo('hidden');
  // Moves the clock by an hour without running a timer, so the request can only come from the
  // return itself.
  jest.setSystemTime(Date.now() + 3_600_000);
  turnTo('visible');
  await minutes(0.1);
  expect(asked('init')).toHaveLength(2);
  // It stays awake, and so does the app, which is long out of date again at the return.
  turnTo('hidden');
  // The timer asks once after a quarter of an hour. At the return, that answer is about 25 minutes
  // old, so a fourth request follows. The test ends before 23:56, so midnight plays no part.
  await minutes(40);
  expect(asked('init')).toHaveLength(3);
  turnTo('visible');
  await minutes(0.1);
  expect(asked('init')).toHaveLength(4);
});

test('at midnight in the country of the shop the app is configured anew, also when it stayed open', async () => {
  const { asked, answer } = await open();
  await minutes(119);
  expect(asked('init')).toHaveLength(0);
  answer({ init: new Error('lost') });
  // Goes from 23:59 to 00:01. The one request in between fails, so the app still has yesterday's
  // configuration.
  await minutes(2);
  expect(asked('init')).toHaveLength(1);
  // Without a network it isn't tried all the time.
  answer({ init: bengaluru });
  // A whole hour may bring just one more request, although the failed one left the configuration
  // out of date.
  await minutes(60);
  expect(asked('init')).toHaveLength(2);
});

test('who left it during a checkout has new promises at the home tabs', async () => {
  const { asked, goToCheckout, comeHome } = await open();
  await goToCheckout();
  // While this is false, the 16 minutes in the background must not change anything under the
  // checkout. The refresh is put off, not dropped: it comes with the return to the tabs, and the
  // next visit finds it done.
  store.set(canRefreshLocationWriteAtom, false);
  turnTo('hidden');
  await minutes(16);
  expect(asked('init')).toHaveLength(0);
  await comeHome();
  expect(asked('init')).toHaveLength(1);
  await goToCheckout();
  await comeHome();
  expect(asked('init')).toHaveLength(1);
});

const yelahanka = { country: 'IN', city: 'Bengaluru', subcity: '', locality: 'Yelahanka', pincode: '560064', geoLat: '', geoLng: '' };

test.each<[where: string, move: () => Promise<unknown>]>([
  ['country', () => switchCountry('AE')],
  ['part of the city', () => runMutation(storeSwitchSync, yelahanka)],
])('the shop may have gone to another %s although no answer came: a home tab tells it who has stayed', async (_where, move) => {
  const { asked, answer, goToCheckout: leave, comeHome } = await open();
  await leave();
  await minutes(1);
  answer({ setCountry: new Error('lost'), setLocation: new Error('lost'), init: new Error('lost') });
  // The app sees only an error and can't tell whether the server carried out the move before the
  // answer was lost.
  await act(() => expect(move()).rejects.toThrow());
  await comeHome();
  // This request is lost as well, so the server still may have the wrong place, and the next visit
  // has to ask again.
  expect(asked('init')).toHaveLength(1);
  // The network is back.
  answer({ init: bengaluru });
  await leave();
  await comeHome();
  // Both requests name the place where the customer stayed, not the one that the failed move was
  // heading for. After the second one got its answer, a further visit asks nothing.
  expect(asked('init').map(({ form }) => [form.country, form.locality])).toEqual([['IN', 'Indiranagar'], ['IN', 'Indiranagar']]);
  await leave();
  await comeHome();
  expect(asked('init')).toHaveLength(2);
});

// refreshApp() is called directly, because the refreshers of Tabs aren't mounted on this page.
test('nor does anything change on the page of an unpaid order, which a launch may begin with', async () => {
  const { asked } = await openScreen(OrderRetryScreen, 'Retry', { params: { sid: 'pay-1' } });
  await refreshApp();
  expect(asked('init')).toHaveLength(0);
});

/**
 * The address says Bombay, whereas the list of localities and the server's configuration say
 * Mumbai for the same place. The tests expect Mumbai.
 */
const fort = { entity_id: '9', street4: 'Fort', city: 'Bombay', postcode: '400001', country_id: 'IN', geo_lat: '18', geo_lng: '72' };
const indiranagar = { id: '1', latitude: '12', longitude: '77' };
/** What the header names, and where the stores, prices and categories are. */
const shown = () => ({
  header: [store.get(locationInfoReadAtom).locality, store.get(selectedAddressReadAtom)?.id],
  stores: [store.get(appDataReadAtom)?.city, getAppInfo()?.city, getAppInfo()?.locality],
});

test.each([
  ['stores', 'setLocation', {}],
  ['configuration', 'init', { reload_app_location_change: 1 }],
])('a checkout delivers to another city: the home tabs stay at the former place until they have its %s', async (_, call, config) => {
  store.set(appDataWriteAtom, { data: { ...bengaluru, ...config }, merge: false });
  store.set(selectedAddressWriteAtom, indiranagar);
  const { answer, goToCheckout, comeHome } = await open();
  // The computed key comes last, so in the first case it replaces the good answer for
  // `setLocation`. In the second case `setLocation` succeeds and only `init` is lost.
  answer({ saveBillingAddress: { address_id: '9' }, setLocation: { express_store_info: null }, [call]: new Error('lost') });
  store.set(getAllLocalitiesWriteAtom, { country: 'IN', localities: { Mumbai: { 400001: ['Fort'] } } });

  await goToCheckout();
  await runMutation(saveAddress, { address: fort as never });
  await comeHome();
  // Header, stores and configuration must all still show Bengaluru. A mix, such as Fort in the
  // header with the prices of Bengaluru, is what this rules out.
  expect(shown()).toEqual({ header: ['Indiranagar', '1'], stores: ['Bengaluru', 'Bengaluru', 'Indiranagar'] });

  answer({ setLocation: { express_store_info: null }, init: mumbai });
  await goToCheckout();
  await comeHome();
  // The next visit to the tabs repeats what was lost, without another checkout, and then
  // everything changes at once. The ID 9 is the one that the server gave the saved address.
  expect(shown()).toEqual({ header: ['Fort', '9'], stores: ['Mumbai', 'Mumbai', 'Fort'] });
});

test('the place that other windows read on the way is never the former one', async () => {
  const { answer, goToCheckout, comeHome } = await open();
  answer({ saveBillingAddress: { address_id: '9' }, setLocation: { express_store_info: null } });
  const read = new Set<string | undefined>();
  // Notes which locality is in the storage at the moment when other windows are told, because they
  // may read it right away. If they were told before the new place was stored, Indiranagar would
  // be in the set.
  jest.spyOn(otherWindows, 'tell').mockImplementation(() => void read.add(getLocationInfo()?.locality));
  await goToCheckout();
  await runMutation(saveAddress, { address: fort as never });
  await comeHome();
  expect([...read]).toEqual(['Fort']);
  // `init` still answers with Bengaluru in this test; the only answer that names Mumbai is the one
  // for `setCity`.
  expect(shown().stores).toEqual(['Mumbai', 'Mumbai', 'Fort']);
});
