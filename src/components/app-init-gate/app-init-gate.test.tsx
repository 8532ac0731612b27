/*
 * Opens a screen that contains only the gate, with a prepared init response, and checks what the
 * launch does with it. The tests observe the effects outside the gate: requests, the current
 * route, the stored location and the query cache. Time is simulated, so each test must call `pass`
 * before it checks a result that depends on a timer.
 */
import { act, cleanup } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { getAppInfo, initAppInfo, updateAppInfoItems } from '@/core/app-info';
import { store } from '@/core/atoms';
import { INIT_QUERY_KEY } from '@/features/launch/app-init';
import { endOnboarding } from '@/features/launch/end-onboarding';
import { canOpenHomeTabsReadAtom, setAppInfo } from '@/features/location/location-state';
import { locationInfoReadAtom } from '@/state/location-info';
import { queryClient } from '@/state/query-client';

import { AppInitGate } from './app-init-gate';

const place = { country: 'IN', city: 'Bengaluru', locality: 'Indiranagar', pincode: '560038' };
const customer_info = { logged_in: 1, id: '7' };
/**
 * The async variant also lets promise callbacks run between timers, and `act` applies the
 * resulting React updates before the test goes on.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const Gate = () => <AppInitGate placeholder={null}>{null}</AppInitGate>;

// The fake timers come first, so that timers started by the setup or the test are simulated too.
beforeEach(() => {
  jest.useFakeTimers();
  initAppInfo();
  setAppInfo(place);
});
afterEach(() => jest.useRealTimers());

test('launch tasks run once, even if the delivery location changes before the init response arrives', async () => {
  // Answers after 300 ms with the city that was requested. The test changes the city after 100 ms,
  // while this response is still pending.
  const init = ({ form: { city } }: { form: Record<string, string> }) =>
    new Promise((resolve) => setTimeout(() => resolve({ country: 'IN', city, customer_info, pending_payment: { sid: 'pay-1' } }), 300));
  const { requestsTo, route } = await openScreen(Gate, 'Products', { responses: { init }, otherRoutes: ['Retry'] });
  await pass(100);
  setAppInfo({ ...place, city: 'Mumbai' });
  await pass(3000);
  expect(requestsTo('getAllLocalities')).toHaveLength(1);
  expect(route()).toMatchObject({ name: 'Retry', params: { sid: 'pay-1' } });
});

test('if a checkout has changed the city, the next launch uses the new delivery location', async () => {
  // Changes the stored app info directly, without `setAppInfo`, after the setup has already set
  // Bengaluru.
  updateAppInfoItems({ city: 'Mumbai', locality: 'Fort', pincode: '400001' });
  await openScreen(Gate, 'Products', { responses: { init: { country: 'IN', city: 'Mumbai' } } });
  await pass(3000);
  expect(store.get(locationInfoReadAtom)).toMatchObject({ city: 'Mumbai', locality: 'Fort', pincode: '400001' });
});

test('if the init response contains no city, the home tabs stay closed until the customer selects another location', async () => {
  await openScreen(Gate, 'Products', { responses: { init: { country: 'IN' } } });
  await pass(3000);
  expect([getAppInfo()?.city, store.get(canOpenHomeTabsReadAtom)]).toEqual(['', false]);
  // Unmounts the gate first, so that the cache check below isn't affected by a mounted query.
  cleanup();
  endOnboarding({ ...place, city: 'Mumbai' });
  expect([store.get(canOpenHomeTabsReadAtom), queryClient.getQueryData(INIT_QUERY_KEY)]).toEqual([true, undefined]);
});

test('an unfinished payment opens the retry screen even if the payment ID is empty', async () => {
  const { route } = await openScreen(Gate, 'Products', {
    responses: { init: { ...place, customer_info, pending_payment: { sid: '' } } },
    otherRoutes: ['Retry'],
  });
  await pass(3000);
  // An empty `sid` is falsy, so this fails if the launch tests the ID instead of the presence of
  // `pending_payment`.
  expect(route()).toMatchObject({ name: 'Retry', params: { sid: '' } });
});
