import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { turnTo } from '#test/visibility';
import { getAppInfo, initAppInfo } from '@/core/app-info';
import { store } from '@/core/atoms';
import { getLocationInfo } from '@/core/storage';
import { loaderReadAtom } from '@/design-system/loader';
import { saveAddressMutation } from '@/features/checkout/save-address';
import { switchStoresMutation } from '@/features/launch/store-switch';
import { setCountry } from '@/features/launch/switch-country';
import { getAllLocalitiesWriteAtom } from '@/features/location/localities';
import { setAppInfo } from '@/features/location/place-state';
import { otherWindows } from '@/platform/other-windows';
import { OrderRetryScreen } from '@/screens/retry/order-retry-screen';
import { appDataReadAtom, appDataWriteAtom } from '@/state/app-init';
import { canRefreshLocationWriteAtom } from '@/state/can-refresh';
import { lastUsedAddressWriteAtom } from '@/state/checkout-address';
import { outdate } from '@/state/configured-at';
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
const offline = new Error('lost');

const Shop = () => (
  <>
    <HomeTab />
    <RefreshDeliveryTimes />
  </>
);
const minutes = (count: number) => act(() => jest.advanceTimersByTimeAsync(count * 60_000));

async function open(shop: object = bengaluru) {
  const app = await openScreen(Shop, 'Terms', { answers: { init: shop, saveBillingAddress: { address_id: '9' } }, others: ['Faq'] });
  await minutes(0.1);
  const tab = screen.getByTestId('Account');
  const asked = () => app.asked('init').slice(1);
  return {
    ...app,
    asked,
    /** Calls of `init` since the launch. The tabs that the launch has drawn still stand, and nothing covers them. */
    askedBehindPage() {
      expect([screen.getByTestId('Account') === tab, store.get(loaderReadAtom), store.get(globalErrorReadAtom)]).toEqual([
        true,
        false,
        null,
      ]);
      return asked().length;
    },
    async checkOut(work: () => unknown = () => undefined) {
      await act(async () => app.navigation.navigate('Faq'));
      await act(async () => {
        store.set(canRefreshLocationWriteAtom, false);
        await work();
      });
      await minutes(1);
    },
    comeHome: () => act(async () => app.navigation.goBack()),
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

test('the hour after midnight disturbs nobody when the shop cannot be asked, and its first answer is that of the new day', async () => {
  const { answer, askedBehindPage } = await open();
  await minutes(119);
  expect(askedBehindPage()).toBe(0);
  answer({ init: offline });
  await minutes(60);
  expect(askedBehindPage()).toBe(12);
  answer({ init: { ...bengaluru, store_id: '7' } });
  await minutes(65);
  expect([askedBehindPage(), store.get(appDataReadAtom)?.store_id]).toEqual([13, '7']);
});

test('who has left the app for a quarter of an hour finds the shop of now', async () => {
  const { askedBehindPage } = await open();
  const lookElsewhere = async (minutesLong: number) => {
    turnTo('hidden');
    await minutes(minutesLong);
    turnTo('visible');
    await minutes(0.1);
    return askedBehindPage();
  };
  // However long the shopper was here before.
  await minutes(20);
  expect(await lookElsewhere(5)).toBe(0);
  await minutes(10);
  expect(await lookElsewhere(1)).toBe(1);
  // The phone sleeps, and its timers with it.
  turnTo('hidden');
  jest.setSystemTime(Date.now() + 8 * 3_600_000);
  expect(await lookElsewhere(0)).toBe(2);
  // It stays awake, and so does the app, which is long out of date again at the return.
  expect(await lookElsewhere(40)).toBe(4);
});

test.each<[what: string, go: (app: Awaited<ReturnType<typeof open>>) => Promise<unknown>]>([
  ['a checkout', async ({ checkOut, comeHome }) => (await checkOut(), await minutes(10), comeHome())],
  ['a move within the city', () => act(async () => store.set(locationInfoWriteAtom, { locality: 'Domlur', pincode: '560071' }))],
])('an absence before %s has no part in what comes after it', async (_what, go) => {
  const app = await open();
  turnTo('hidden');
  await minutes(10);
  turnTo('visible');
  await go(app);
  await minutes(10);
  expect(app.askedBehindPage()).toBe(0);
});

test('nothing changes during a checkout, not by an answer that was asked for before it either', async () => {
  const { answer, askedBehindPage, checkOut, comeHome } = await open();
  answer({ init: () => new Promise((resolve) => setTimeout(resolve, 40_000, { ...bengaluru, store_id: '7' })) });
  outdate();
  await minutes(0.5);
  await checkOut();
  await minutes(30);
  expect([askedBehindPage(), store.get(appDataReadAtom)?.store_id]).toEqual([1, '1']);
  await comeHome();
  await minutes(1);
  expect([askedBehindPage(), store.get(appDataReadAtom)?.store_id]).toEqual([2, '7']);
});

test('nor does it on the page of an unpaid order, which a launch may begin with', async () => {
  store.set(appDataWriteAtom, { data: bengaluru, merge: false });
  const { asked } = await openScreen(() => [<OrderRetryScreen key="page" />, <RefreshDeliveryTimes key="clock" />], 'Retry', {
    params: { sid: 'pay-1' },
  });
  outdate();
  await minutes(5);
  expect(asked('init')).toHaveLength(0);
});

/** What the header names, and where stores, prices and categories are. */
const shown = () => [store.get(locationInfoReadAtom).locality, store.get(locationInfoReadAtom).city, store.get(appDataReadAtom)?.city];

test.each([
  ['stores', {}],
  ['configuration', { reload_app_location_change: 1 }],
])(
  'a checkout delivers to another city: the former shop stands until the %s of that one came, at whichever look at a home tab',
  async (_, config) => {
    const { answer, askedBehindPage, checkOut, comeHome } = await open({ ...bengaluru, ...config });
    const read = new Set<string | undefined>();
    jest.spyOn(otherWindows, 'tell').mockImplementation(() => void read.add(getLocationInfo()?.locality));
    answer({ init: offline, setCity: offline, setLocation: offline });
    await checkOut(() => runMutation(saveAddressMutation, { address: fort as never }));
    await comeHome();
    await minutes(0.1);
    askedBehindPage();
    expect(shown()).toEqual(['Fort', 'Mumbai', 'Bengaluru']);

    answer({ init: mumbai, setCity: mumbai, setLocation: {} });
    fireEvent.click(screen.getByTestId('Cart'));
    await minutes(0.1);
    askedBehindPage();
    expect(shown()).toEqual(['Fort', 'Mumbai', 'Mumbai']);
    // Other windows start anew with what they read then.
    expect([...read]).toEqual(['Fort']);
  },
);

test('in the Gulf the configuration after a checkout is asked for by the chosen city, and the phone keeps the main one', async () => {
  const emirates = { country: 'AE', city: 'UAE', store_id: '5', reload_app_location_change: 1 };
  setAppInfo({ country: 'AE', city: 'UAE', subcity: 'Dubai', locality: 'Al Barsha', pincode: '999999' });
  const { asked, checkOut, comeHome } = await open(emirates);
  const sharjah = { ...fort, street4: 'Al Khan', city: 'Sharjah', postcode: '999999', country_id: 'AE' };
  await checkOut(() => runMutation(saveAddressMutation, { address: sharjah as never }));
  await comeHome();
  await minutes(0.1);
  expect(asked().map(({ form }) => form)).toEqual([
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
])('the shop may have gone to another %s although no answer came: it is told at once who has stayed', async (_where, move) => {
  const { answer, asked } = await open();
  const before = getAppInfo();
  answer({ setCountry: offline, setLocation: offline });
  await act(() => expect(move()).rejects.toThrow());
  await minutes(0.01);
  expect(asked().map(({ form }) => [form.country, form.city, form.locality])).toEqual([['IN', 'Bengaluru', 'Indiranagar']]);
  expect([shown(), getAppInfo()]).toEqual([['Indiranagar', 'Bengaluru', 'Bengaluru'], before]);
});

test.each([
  ['is answered', { address_id: '9' }, 'Fort'],
  ['gets no answer, though the shop may have moved', offline, 'Indiranagar'],
])('shop and shopper are at one place when the address of a checkout %s after the way back', async (_, answer, locality) => {
  const { navigation, answer: serve, asked, comeHome } = await open({ ...bengaluru, reload_app_location_change: 1 });
  serve({ saveBillingAddress: () => new Promise((resolve, reject) => setTimeout(answer === offline ? reject : resolve, 5000, answer)) });
  store.set(lastUsedAddressWriteAtom, null);
  await act(async () => {
    navigation.navigate('Faq');
    store.set(canRefreshLocationWriteAtom, false);
  });
  void runMutation(saveAddressMutation, { address: fort as never }).catch(() => undefined);
  await comeHome();
  await minutes(0.2);
  expect([asked().map(({ form }) => form.locality), store.get(locationInfoReadAtom).locality]).toEqual([[locality], locality]);
});
