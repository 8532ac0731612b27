import { act } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { appData } from '@/core/app-data';
import { initAppInfo } from '@/core/app-info';
import { store } from '@/core/cells';
import { useRefetchAppData } from '@/features/launch/checkout-location';
import { setAppInfo } from '@/features/location/app-info';
import { getAllLocalitiesWriteAtom } from '@/features/location/localities';
import { appDataWriteAtom } from '@/state/app-init';
import { canRefreshLocationWriteAtom } from '@/state/can-refresh';
import { locationInfoReadAtom, locationInfoWriteAtom } from '@/state/location-info';

import { RefreshAppOnResume } from './refresh-app-on-resume';

const bengaluru = { country: 'IN', city: 'Bengaluru', store_id: '1' };
const mumbai = { country: 'IN', city: 'Mumbai', store_id: '2' };

function Tabs() {
  useRefetchAppData();
  return <RefreshAppOnResume />;
}
async function open() {
  const app = await openScreen(Tabs, 'Terms', { answers: { init: bengaluru, setCity: mumbai }, others: ['Faq'] });
  return {
    ...app,
    goToCheckout: () => act(async () => app.navigation.navigate('Faq')),
    comeHome: () => act(async () => app.navigation.goBack()),
  };
}
const minutes = (count: number) => act(() => jest.advanceTimersByTimeAsync(count * 60_000));
function turnTo(visibilityState: 'hidden' | 'visible') {
  Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true });
  document.dispatchEvent(new Event('visibilitychange'));
}

beforeEach(() => {
  jest.useFakeTimers();
  initAppInfo();
  setAppInfo({ country: 'IN', city: 'Bengaluru', locality: 'Indiranagar', pincode: '560038' });
  store.set(appDataWriteAtom, { data: bengaluru, merge: false });
  store.set(canRefreshLocationWriteAtom, true);
});
afterEach(() => jest.useRealTimers());

test('a quarter of an hour after it was left the app is configured anew, once', async () => {
  const { asked } = await open();
  turnTo('hidden');
  await minutes(5);
  turnTo('visible');
  turnTo('hidden');
  await minutes(9.9);
  expect(asked('init')).toHaveLength(0);
  await minutes(30);
  expect(asked('init')).toHaveLength(1);
});

test('who left it during a checkout has new promises at the home tabs', async () => {
  const { asked, goToCheckout, comeHome } = await open();
  await goToCheckout();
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

test('the shop follows a delivery address in another city, at the second look when the first failed', async () => {
  const { asked, answer, goToCheckout, comeHome } = await open();
  store.set(getAllLocalitiesWriteAtom, { country: 'IN', localities: { Mumbai: { 400001: ['Fort'] } } });
  await goToCheckout();
  store.set(locationInfoWriteAtom, { city: 'Bombay', subcity: 'Bombay', locality: 'Fort', pincode: '400001' });
  appData.setLocationChangedOnCheckout();
  answer({ setLocation: new Error('lost') });
  await comeHome();
  answer({ setLocation: { express_store_info: null } });
  await goToCheckout();
  await comeHome();
  expect(asked('setLocation').at(-1)?.form).toMatchObject({ city: 'Mumbai', locality: 'Fort' });
  expect([store.get(locationInfoReadAtom).city, appData.isLocationChangedOnCheckout()]).toEqual(['Mumbai', false]);
});
