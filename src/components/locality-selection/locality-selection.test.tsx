import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { QueryClientProvider } from '@tanstack/react-query';
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ComponentProps } from 'react';

import { Analytics } from '@/analytics/analytics';
import { Api } from '@/core/api';
import { getAppInfo } from '@/core/app-info';
import { store } from '@/core/atoms';
import type { LocalitiesCatalogue } from '@/core/records/location';
import { loaderReadAtom } from '@/design-system/loader';
import { getAllLocalitiesWriteAtom } from '@/features/location/localities';
import { setAppInfo } from '@/features/location/location-state';
import { mapReverseGeocodeToAddress } from '@/state/address-model';
import { selectedAddressReadAtom, selectedAddressWriteAtom } from '@/state/addresses';
import { queryClient } from '@/state/query-client';

import { LocalitySelection } from './locality-selection';

jest.mock('@/core/api', () => ({ Api: { get: jest.fn(), post: jest.fn() } }));

const india: LocalitiesCatalogue = {
  country: 'IN',
  cities: [{ 'Bengaluru (Bangalore)': 'Bengaluru' }],
  localities: { Bengaluru: { 560038: ['Indiranagar', 'Defence Colony'], 560102: ['all'], 560103: [] } },
};
const uae: LocalitiesCatalogue = {
  country: 'AE',
  cities: ['Dubai', 'Sharjah'],
  localities: { UAE: { 999999: ['Dubai::Marina', 'Sharjah::Al Khan', 'Sharjah::Al Nahda'] } },
};
const home = mapReverseGeocodeToAddress({
  placeId: '7',
  poi: 'Home',
  locality: 'Indiranagar',
  city: 'Bangalore',
  pincode: '560038',
  country_id: 'IN',
  lat: 12.97,
  lng: 77.64,
});

const Stack = createNativeStackNavigator();
function open(catalogue: LocalitiesCatalogue | null, props: Partial<ComponentProps<typeof LocalitySelection>> = {}) {
  store.set(getAllLocalitiesWriteAtom, catalogue);
  render(
    <QueryClientProvider client={queryClient}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="LocalitySelection">
            {() => (
              <LocalitySelection
                countryCode={catalogue?.country ?? 'IN'}
                onSelectLocality={setAppInfo}
                onSelectPopularCity={setAppInfo}
                {...props}
              />
            )}
          </Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </QueryClientProvider>,
  );
}
const type = (text: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value: text } });
const choices = () => screen.queryAllByTestId(/^(locality-|popularCity-|confirmButton)/).map(({ dataset }) => dataset.testid);

beforeEach(() => {
  jest.clearAllMocks();
  queryClient.clear();
  store.set(selectedAddressWriteAtom, null);
});
afterEach(cleanup);

test('entering a complete pincode offers the delivery areas in it, or popular cities if there are none', () => {
  open(india);
  const elsewhere = ['popularCity-Bengaluru (Bangalore)', "Sorry we don't deliver to this pincode. Please type another pincode"];
  const offers: [string, string[]][] = [
    ['56003', []],
    ['560 038, Bengaluru', ['locality-Indiranagar', 'locality-Defence Colony']],
    ['56003', []],
    ['No. 100-102, 100 Feet Road, Indiranagar, Bengaluru – 560 038', ['locality-Indiranagar', 'locality-Defence Colony']],
    ['56003', []],
    ['Bengaluru560038', ['locality-Indiranagar', 'locality-Defence Colony']],
    ['......', []],
    ['(5600.38)', ['locality-Indiranagar', 'locality-Defence Colony']],
    ['560102', ['confirmButton']],
    ['999111', elsewhere],
    ['560103', elsewhere],
    ['5601', []],
    ['बेंगलुरु 1', elsewhere],
    ['Bengaluru', elsewhere],
  ];
  for (const [pincode, offered] of offers) {
    type(pincode);
    const alerts = screen.queryAllByRole('alert').map((alert) => alert.lastChild?.textContent);
    expect([pincode, ...choices(), ...alerts]).toEqual([pincode, ...offered]);
  }
  expect(screen.getByRole('textbox')).toHaveProperty('value', 'Bengaluru');
});

test.each([
  [
    'a locality',
    india,
    '560038',
    'locality-Defence Colony',
    { city: 'Bengaluru', locality: 'Defence Colony', pincode: '560038', country: 'IN' },
  ],
  ['the whole area of a pincode', india, '560102', 'confirmButton', { city: 'Bengaluru', locality: 'all', pincode: '560102' }],
  [
    'a city selected instead of a pincode',
    india,
    '999111',
    'popularCity-Bengaluru (Bangalore)',
    { city: 'Bengaluru', subcity: 'Bengaluru', locality: '', pincode: '' },
  ],
  // Phone keyboards add a space after a suggested word.
  [
    'a GCC locality',
    uae,
    'NAHDA ',
    'locality-Al Nahda',
    { city: 'UAE', subcity: 'Sharjah', locality: 'Al Nahda', pincode: '999999', country: 'AE' },
  ],
])('%s is stored as the delivery location, without the coordinates of the previous location', (_, catalogue, text, choice, stored) => {
  setAppInfo({ geoLat: '25.1', geoLng: '55.2' });
  open(catalogue, { subCity: 'Sharjah' });
  type(text);
  fireEvent.click(screen.getByTestId(choice));
  expect(getAppInfo()).toMatchObject({ ...stored, geoLat: '', geoLng: '' });
});

test('if two cities share a pincode, the selected locality is stored with its own city', () => {
  const localities = { Bengaluru: { 560105: ['Sarjapura'] }, Hosur: { 560105: ['Attibele'] } };
  open({ ...india, localities });
  type('560105');
  const { city = '', locality } = (fireEvent.click(screen.getByTestId(/^locality-/)), getAppInfo() ?? {});
  expect((localities as Record<string, Record<string, string[]>>)[city]?.[560105]).toContain(locality);
});

test('in a GCC country, only localities of the selected city are listed, and all of them if the search field is empty', () => {
  open(uae, { subCity: 'sharjah' });
  expect(choices()).toEqual(['locality-Al Khan', 'locality-Al Nahda']);
  type('Marina');
  expect(choices()).toEqual([]);
  screen.getByText('No result found');
  fireEvent.click(screen.getByTestId('clearSearch'));
  expect(choices()).toEqual(['locality-Al Khan', 'locality-Al Nahda']);
});

test.each([
  ['is filled into the search field', { pincodeFromAPi: '560038' }, ['locality-Indiranagar', 'locality-Defence Colony']],
  ['is not filled in if `canPrefill` is false', { pincodeFromAPi: '560038', canPrefill: false }, []],
  ['is not filled in if it is the placeholder pincode of a GCC country', { pincodeFromAPi: '999999' }, []],
])('once the localities are loaded, a detected pincode %s', (_, props, offered) => {
  open(null, props);
  expect(screen.queryByRole('textbox')).toBeNull();
  act(() => store.set(getAllLocalitiesWriteAtom, india));
  expect(choices()).toEqual(offered);
  expect(screen.queryAllByRole('alert')).toEqual([]);
});

test("if the localities of the selected country can't be loaded, the search field stays hidden until a retry succeeds", async () => {
  jest.useFakeTimers();
  const settle = (ms = 10) => act(() => jest.advanceTimersByTimeAsync(ms));
  jest.mocked(Api.get).mockRejectedValue(new Error('down'));
  open(uae, { countryCode: 'IN' });
  await settle(7100);
  expect(screen.queryByRole('textbox')).toBeNull();
  // The response may omit the country.
  jest.mocked(Api.get).mockResolvedValue({ ...india, country: undefined });
  fireEvent.click(screen.getByTestId('retry'));
  await settle();
  type('560038');
  expect(choices()).toEqual(['locality-Indiranagar', 'locality-Defence Colony']);
  jest.useRealTimers();
});

test('tapping a saved address switches to the stores of its location, and selects the address only if the switch succeeds', async () => {
  // The locality selection must not log this event.
  const trackNavigateToHome = jest.spyOn(Analytics.onboarding.checkpoint, 'trackNavigateToHome');
  setAppInfo({ city: 'Bengaluru' });
  open(india, { savedAddresses: [home] });
  jest.mocked(Api.post).mockRejectedValue(new Error('No stores'));
  const pick = async () => {
    fireEvent.click(screen.getByTestId('selectAddress'));
    expect(store.get(loaderReadAtom)).toBe(true);
    await waitFor(() => expect(store.get(loaderReadAtom)).toBe(false));
    return store.get(selectedAddressReadAtom);
  };
  expect(await pick()).toBeNull();
  jest.mocked(Api.post).mockResolvedValue({ city: 'Bengaluru' });
  expect(await pick()).toEqual({ id: '7', latitude: '12.97', longitude: '77.64' });
  expect(Api.post).toHaveBeenCalledWith(
    expect.objectContaining({
      endpoint: '/utils/setLocation',
      postData: expect.objectContaining({ city: 'Bengaluru', pincode: '560038' }),
    }),
  );
  expect(trackNavigateToHome).not.toHaveBeenCalled();
});
