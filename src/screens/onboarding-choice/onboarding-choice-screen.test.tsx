import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { QueryClientProvider } from '@tanstack/react-query';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';

import { Api } from '@/core/api';
import { getAppInfo } from '@/core/app-info';
import { store } from '@/core/atoms';
import { GeolocationError } from '@/core/errors';
import type { LocalitiesCatalogue } from '@/core/records/location';
import type { RouteParams } from '@/core/routes';
import { getSelectedCountryFromStorage, saveSelectedCountryToStorage } from '@/core/storage';
import { loaderReadAtom } from '@/design-system/loader';
import { getAllLocalitiesReadAtom, getAllLocalitiesWriteAtom, getLocalitiesQueryKey } from '@/features/location/localities';
import { setAppInfo } from '@/features/location/location-state';
import { getCurrentLocation } from '@/features/location/position';
import { crossDomainTokenWriteAtom } from '@/state/customer';
import { onboardingConfigWriteAtom } from '@/state/onboarding-config';
import { queryClient } from '@/state/query-client';

import { OnboardingChoiceScreen } from './onboarding-choice-screen';

jest.mock('@/features/location/position', () => ({
  getCurrentLocation: jest.fn(),
  getLocationServicePopupMessage: () => 'Go to Settings',
}));
jest.mock('@/core/api', () => ({ Api: { get: jest.fn(), getWithHeaders: jest.fn() } }));
const get = jest.mocked(Api.get);

const countries = [
  { code: 'IN', name: 'India' },
  { code: 'AE', name: 'UAE' },
  { code: 'OM', name: 'Oman' },
];
const catalogues: Record<string, LocalitiesCatalogue> = {
  IN: { country: 'IN', countries, cities: [{ Bengaluru: 'Bengaluru' }], localities: { Bengaluru: { 560038: ['Indiranagar'] } } },
  AE: { country: 'AE', countries, cities: ['Dubai', 'Sharjah'], localities: { UAE: { 999999: ['Dubai::Marina', 'Sharjah::Al Khan'] } } },
  OM: { country: 'OM', countries, cities: ['Muscat'], localities: { Oman: { 999998: ['Muscat::Qurum'] } } },
};

const Stack = createNativeStackNavigator<RouteParams>();
const Page = () => null;
const settle = (ms = 0) => act(() => jest.advanceTimersByTimeAsync(ms));
const tap = async (testID: string) => {
  fireEvent.click(screen.getByTestId(testID));
  await settle(10);
};

async function open(country: string) {
  store.set(getAllLocalitiesWriteAtom, catalogues[country] ?? null);
  queryClient.setQueryData(getLocalitiesQueryKey({ country }), catalogues[country]);
  const navigation = createNavigationContainerRef<RouteParams>();
  render(
    <QueryClientProvider client={queryClient}>
      <NavigationContainer ref={navigation}>
        <Stack.Navigator initialRouteName="OnboardingChoice">
          <Stack.Screen name="Landing" component={Page} />
          <Stack.Screen name="OnboardingChoice" component={OnboardingChoiceScreen} initialParams={{ country }} />
          <Stack.Screen name="CitySelection" component={Page} />
          <Stack.Screen name="LocalitySelection" component={Page} />
        </Stack.Navigator>
      </NavigationContainer>
    </QueryClientProvider>,
  );
  await settle(10);
  return { navigation, where: () => [navigation.getCurrentRoute()?.name, navigation.getCurrentRoute()?.params] };
}
const mockDeviceLocation = () =>
  jest.mocked(getCurrentLocation).mockResolvedValue({ coords: { latitude: 12.97, longitude: 77.64, accuracy: 5 }, timestamp: 1 });
/** Mocks the device location, and the response with the place at that location. */
const mockGeocodedPlace = (place: object | Error) => {
  mockDeviceLocation();
  if (place instanceof Error) get.mockRejectedValueOnce(place);
  else get.mockResolvedValueOnce({ results: [place] });
};

beforeEach(() => {
  jest.useFakeTimers();
  get.mockReset();
  jest.mocked(getCurrentLocation).mockReset();
  queryClient.clear();
  saveSelectedCountryToStorage('');
  setAppInfo({ city: '', subcity: '', locality: '', pincode: '', geoLat: '', geoLng: '' });
  store.set(crossDomainTokenWriteAtom, 'guest');
  store.set(onboardingConfigWriteAtom, { country: 'IN', countries } as never);
});
afterEach(() => {
  cleanup();
  jest.useRealTimers();
});

test('a loader is shown while the countries are loading again', async () => {
  store.set(onboardingConfigWriteAtom, { country: 'IN' } as never);
  await open('IN');
  await tap('switchCountry');
  expect(screen.queryByRole('progressbar')).toBeNull();
  let respond = (_config: object): void => undefined;
  jest.mocked(Api.getWithHeaders).mockReturnValueOnce(new Promise((resolve) => (respond = resolve as typeof respond)));
  await tap('retry');
  screen.getByRole('progressbar');
  respond({ data: { IN: { country: 'IN', countries } }, headers: {} });
  await settle(10);
  screen.getByTestId('selectCountry-AE');
});

test.each([
  [
    'in India',
    'IN',
    { area: 'India', pincode: '560038', locality: 'indiranagar' },
    { city: 'Bengaluru', subcity: '', locality: 'Indiranagar', pincode: '560038' },
  ],
  [
    'in the UAE, with the state as the subcity if the city is unknown',
    'AE',
    { area: 'United Arab Emirates', city: 'Al Layyah', state: 'Sharjah', locality: 'Al Khan' },
    { city: 'UAE', subcity: 'Sharjah', locality: 'Al Khan', pincode: '999999' },
  ],
])('stores a serviceable location %s', async (_, country, place, stored) => {
  const { where } = await open(country);
  mockGeocodedPlace(place);
  await tap('currentLocation');
  expect(getAppInfo()).toMatchObject({ ...stored, geoLat: '12.97', geoLng: '77.64' });
  expect(get.mock.calls).toMatchObject([[{ params: { country, lat: 12.97, lng: 77.64 } }]]);
  expect(where()[0]).toBe('OnboardingChoice');
});

const hasGeoLocationError = true;
test.each<[string, string, object | Error, keyof RouteParams, object]>([
  [
    'the locality is not serviceable',
    'IN',
    { area: 'India', pincode: '560038', locality: 'Elsewhere' },
    'LocalitySelection',
    { pincode: '560038', hasGeoLocationError },
  ],
  [
    'the pincode is not serviceable',
    'IN',
    { area: 'India', pincode: '110001' },
    'LocalitySelection',
    { pincode: '110001', hasGeoLocationError },
  ],
  ['the detected place has no pincode', 'IN', { area: 'India' }, 'OnboardingChoice', {}],
  ['the country is not serviceable', 'IN', { area: 'Nepal' }, 'LocalitySelection', { hasGeoLocationError }],
  ['the detected place cannot be loaded', 'IN', new Error('down'), 'LocalitySelection', { hasGeoLocationError }],
  [
    'the GCC locality is not serviceable',
    'AE',
    { area: 'United Arab Emirates', city: 'dubai', locality: 'Elsewhere' },
    'LocalitySelection',
    { city: 'Dubai', hasGeoLocationError },
  ],
  ['the GCC city is not serviceable', 'AE', { area: 'United Arab Emirates', city: 'Ajman' }, 'CitySelection', { hasGeoLocationError }],
  ['the detected place in a GCC country cannot be loaded', 'AE', new Error('down'), 'CitySelection', { isLocationPermissionDenied: true }],
])('the customer has to select the location manually if %s', async (_, country, place, name, params) => {
  const { where } = await open(country);
  mockGeocodedPlace(place);
  await tap('currentLocation');
  expect(where()).toEqual([name, { country, ...params }]);
  expect([getAppInfo()?.city, store.get(loaderReadAtom)]).toEqual(['', false]);
});

test.each([
  ['the location permission is denied', new GeolocationError('', { PERMISSION_DENIED: 1 }), /^Enable location/],
  ['the location services are off', new GeolocationError('', { NO_LOCATION_SERVICE: 4 }), /^Turn on Location Services/],
])('shows an explanation and keeps the screen open if %s', async (_, error, message) => {
  const { where } = await open('AE');
  jest.mocked(getCurrentLocation).mockRejectedValueOnce(error);
  await tap('currentLocation');
  screen.getByText(message);
  expect(where()[0]).toBe('OnboardingChoice');
});

test('a double tap requests the device location only once', async () => {
  await open('IN');
  jest.mocked(getCurrentLocation).mockReturnValue(new Promise(() => undefined));
  await tap('currentLocation');
  await tap('currentLocation');
  expect(getCurrentLocation).toHaveBeenCalledTimes(1);
});

test('if the device is in another serviceable country, the onboarding continues for that country once its localities have loaded', async () => {
  const { where } = await open('IN');
  mockGeocodedPlace({ area: 'Oman' });
  get.mockRejectedValueOnce(new Error('down'));
  await tap('currentLocation');
  expect(where()).toEqual(['OnboardingChoice', { country: 'IN' }]);

  mockGeocodedPlace({ area: 'Oman' });
  get.mockResolvedValueOnce(catalogues.OM);
  await tap('currentLocation');
  expect(get).toHaveBeenLastCalledWith(expect.objectContaining({ params: expect.objectContaining({ country: 'OM' }) }));
  expect(where()).toEqual(['OnboardingChoice', { country: 'OM' }]);
  expect([store.get(getAllLocalitiesReadAtom)?.country, getSelectedCountryFromStorage()]).toEqual(['OM', '']);
});

test('switching the country restarts the onboarding without the localities of the previous country', async () => {
  const { where } = await open('IN');
  await tap('switchCountry');
  await tap('selectCountry-AE');
  expect(where()).toEqual(['Landing', { country: 'AE' }]);
  expect([getSelectedCountryFromStorage(), queryClient.getQueryData(getLocalitiesQueryKey({ country: 'IN' }))]).toEqual(['AE', undefined]);
});

test.each([
  ['the detected place', [], { results: [{ area: 'India', pincode: '560038', locality: 'Indiranagar' }] }],
  ['the localities of another country', [{ area: 'Oman' }], catalogues.OM],
])('a customer who continues manually is not redirected by a delayed response with %s', async (_, geocoded, delayed) => {
  const { where } = await open('IN');
  mockDeviceLocation();
  if (geocoded.length) get.mockResolvedValueOnce({ results: geocoded });
  let respond = (_response: unknown) => {};
  get.mockReturnValueOnce(new Promise((resolve) => (respond = resolve)));
  await tap('currentLocation');
  await tap('pincodeInput');
  respond(delayed);
  await settle(10);
  expect([where(), getAppInfo()?.city]).toEqual([['LocalitySelection', { country: 'IN' }], '']);
});

test('the device location can be requested again while the localities of another country are loading', async () => {
  await open('IN');
  mockGeocodedPlace({ area: 'Oman' });
  get.mockReturnValueOnce(new Promise(() => undefined));
  await tap('currentLocation');
  mockGeocodedPlace({ area: 'India', pincode: '560038', locality: 'Indiranagar' });
  await tap('currentLocation');
  expect(getAppInfo()?.locality).toBe('Indiranagar');
});
