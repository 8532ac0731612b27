import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { QueryClientProvider } from '@tanstack/react-query';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { addressSearchInputWriteAtom } from '@/components/address-search/search-text';
import { Api } from '@/core/api';
import { getAppInfo } from '@/core/app-info';
import { store } from '@/core/atoms';
import { GeolocationError, GlobalError } from '@/core/errors';
import type { RouteParams } from '@/core/routes';
import { loaderReadAtom } from '@/design-system/loader';
import { ToastHost } from '@/design-system/toast-host';
import { nonServiceableLocationReadAtom, nonServiceableLocationWriteAtom, setAppInfo } from '@/features/location/location-state';
import { getCurrentLocation } from '@/features/location/position';
import {
  getSavedAddressesQueryKey,
  recentAddressesReadAtom,
  recentAddressesWriteAtom,
  selectedAddressReadAtom,
  selectedAddressWriteAtom,
} from '@/state/addresses';
import { customerInfoWriteAtom } from '@/state/customer';
import { globalErrorReadAtom } from '@/state/global-error';
import { locationInfoWriteAtom } from '@/state/location-info';
import { onboardingConfigWriteAtom } from '@/state/onboarding-config';
import { queryClient } from '@/state/query-client';

import { SelectAddressScreen } from './select-address-screen';

jest.mock('@/features/location/position', () => ({
  getCurrentLocation: jest.fn(),
  getLocationServicePopupMessage: () => 'Go to Settings',
}));
jest.mock('@/core/api', () => ({ Api: { get: jest.fn(), post: jest.fn() } }));

const indiranagar = { lat: 12.97, lng: 77.64, city: 'Bengaluru', locality: 'Indiranagar', pincode: '560038', country_id: 'IN' };
const alKhan = { lat: 25.3, lng: 55.4, city: 'Dubai', subcity: 'Sharjah', locality: 'Al Khan', pincode: 999999, country_id: 'AE' };
const domlur = {
  entity_id: '7',
  address_label: 'Home',
  street4: 'Domlur',
  city: 'Bengaluru',
  postcode: '560071',
  country_id: 'IN',
  geo_lat: '12.96',
  geo_lng: '77.63',
};
const here = { coords: { latitude: 12.9, longitude: 77.6, accuracy: 5 }, timestamp: 1 };
const permissionDenied = new GeolocationError('', { PERMISSION_DENIED: 1 });
const servicesOff = new GeolocationError('', { NO_LOCATION_SERVICE: 4 });
const served = { isServiceableLocation: true, canRedirectToHome: true, data: indiranagar };

/** Mocked responses by the last segment of the URL. An Error makes the request fail. */
let responses: Record<string, unknown> = {};
const respond = async ({ baseURL, endpoint }: { baseURL: string; endpoint?: string }) => {
  const response = responses[`${baseURL}${endpoint}`.split('/').at(-1) ?? ''] ?? {};
  const found = typeof response === 'function' ? await response() : response;
  if (found instanceof Error) throw found;
  return found as never;
};
const requestsTo = (end: string) =>
  [...jest.mocked(Api.get).mock.calls, ...jest.mocked(Api.post).mock.calls]
    .map(([request]) => request)
    .filter(({ baseURL, endpoint }) => `${baseURL}${endpoint}`.endsWith(end));

const signIn = () => store.set(customerInfoWriteAtom, { logged_in: 1, id: 1 } as never);
const Stack = createNativeStackNavigator();
const Page = () => null;
const settle = (ms = 0) => act(() => jest.advanceTimersByTimeAsync(ms));
const tap = async (element: HTMLElement) => {
  fireEvent.click(element);
  await settle(50);
};

/** Opens the screen. Returns a function that returns the current route. */
async function open() {
  const navigation = createNavigationContainerRef<RouteParams>();
  render(
    <QueryClientProvider client={queryClient}>
      <NavigationContainer ref={navigation}>
        <Stack.Navigator>
          <Stack.Screen name="HomeTab" component={Page} />
          <Stack.Screen name="SelectAddressScreen" component={SelectAddressScreen} />
          <Stack.Screen name="DeliveryLocationMapScreen" component={Page} />
          <Stack.Screen name="NonServiceableLocationScreen" component={Page} />
        </Stack.Navigator>
      </NavigationContainer>
      <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
        <ToastHost />
      </SafeAreaInsetsContext>
    </QueryClientProvider>,
  );
  act(() => navigation.navigate('SelectAddressScreen'));
  await settle(10);
  return Object.assign(() => navigation.getCurrentRoute(), { goBack: () => act(() => navigation.goBack()) });
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  responses = {};
  jest.mocked(Api.get).mockImplementation(respond);
  jest.mocked(Api.post).mockImplementation(respond);
  jest.mocked(getCurrentLocation).mockResolvedValue(here);
  queryClient.clear();
  setAppInfo({ city: '', locality: '' });
  store.set(addressSearchInputWriteAtom, '');
  store.set(customerInfoWriteAtom, null);
  store.set(nonServiceableLocationWriteAtom, null);
  store.set(onboardingConfigWriteAtom, { country: 'IN' } as never);
  store.set(recentAddressesWriteAtom, null);
  store.set(selectedAddressWriteAtom, null);
});
afterEach(() => {
  cleanup();
  jest.useRealTimers();
});

test.each<[string, object, string, string]>([
  ['the device location of a guest becomes the delivery location if it is serviceable', {}, 'SelectAddressScreen', 'Indiranagar'],
  [
    'the map opens for a guest if the device location has to be confirmed',
    { check: { ...served, canRedirectToHome: false } },
    'DeliveryLocationMapScreen',
    '',
  ],
  [
    'a guest at a non-serviceable location is told that no store delivers there',
    { check: { ...served, isServiceableLocation: false } },
    'NonServiceableLocationScreen',
    '',
  ],
  [
    'a saved address near the device becomes the delivery location of a signed-in customer',
    { addresses: { item: [domlur], current_address_id: '7' } },
    'SelectAddressScreen',
    'Domlur',
  ],
  [
    'the device location becomes the delivery location of a signed-in customer who is far from all saved addresses',
    { addresses: { item: [domlur] } },
    'SelectAddressScreen',
    'Indiranagar',
  ],
  [
    'the device location becomes the delivery location of a signed-in customer whose saved addresses cannot be loaded',
    { addresses: new Error('down') },
    'SelectAddressScreen',
    'Indiranagar',
  ],
])('without a delivery location, %s', async (_, { check = served, addresses }: { check?: object; addresses?: object }, route, locality) => {
  if (addresses) signIn();
  Object.assign(responses, { 'serviceable-addresses': check, address: addresses });
  const where = await open();
  expect([where()?.name, getAppInfo()?.locality]).toEqual([route, locality]);
  expect(store.get(nonServiceableLocationReadAtom)?.locality).toBe(route === 'NonServiceableLocationScreen' ? 'Indiranagar' : undefined);
  const point = addresses ? { latlng: '12.9,77.6' } : { lat: '12.9', lng: '77.6', event: 'current_location' };
  expect(requestsTo(addresses ? '/address' : 'serviceable-addresses')).toContainEqual(
    expect.objectContaining({ params: expect.objectContaining(point) }),
  );
});

test.each([
  ['the location permission is denied', () => Promise.reject(permissionDenied), served],
  ['the location services are off', () => Promise.reject(servicesOff), served],
  ['the serviceability check fails', async () => here, new GlobalError({ title: 'Unable to connect' })],
  ['the serviceability check returns no place', async () => here, { isServiceableLocation: true }],
])('a new customer can search right away if %s', async (_, locate, check) => {
  jest.mocked(getCurrentLocation).mockImplementation(locate);
  responses['serviceable-addresses'] = check;
  await open();
  await settle(100);
  expect(document.activeElement?.getAttribute('data-testid')).toBe('search-address');
  expect([store.get(loaderReadAtom), getAppInfo()?.city, screen.queryByRole('alert')]).toEqual([false, '', null]);
  // No error popup, because the customer has not requested the location.
  expect(store.get(globalErrorReadAtom)).toBeNull();
});

const respondLate = () => new Promise((resolve) => setTimeout(resolve, 12_000, served));

test('a new customer can search after 10 seconds if the serviceability check is slow, and a delayed response is ignored', async () => {
  responses['serviceable-addresses'] = respondLate;
  const where = await open();
  expect(store.get(loaderReadAtom)).toBe(true);
  await settle(10_000);
  await settle(100);
  expect([store.get(loaderReadAtom), document.activeElement?.getAttribute('data-testid')]).toEqual([false, 'search-address']);
  await settle(5000);
  expect([where()?.name, getAppInfo()?.city]).toEqual(['SelectAddressScreen', '']);
});

describe('with a delivery location', () => {
  beforeEach(() => setAppInfo({ city: 'Bengaluru', locality: 'Ulsoor' }));

  test.each<[string, () => Promise<typeof here>, unknown, string]>([
    ['the location permission is denied', () => Promise.reject(permissionDenied), served, 'We are unable to get your location'],
    ['the location services are off', () => Promise.reject(servicesOff), served, 'Turn on Location Services'],
    ['the device is in another country', async () => here, new Error('Country code mismatch'), 'Please change your country and try again'],
    ['the serviceability check returns no place', async () => here, {}, 'Something went wrong'],
    ['the stores for the device location cannot be loaded', async () => here, served, 'No stores'],
  ])('keeps the delivery location and shows a message if %s', async (_, locate, check, message) => {
    const where = await open();
    expect(getCurrentLocation).not.toHaveBeenCalled();
    jest.mocked(getCurrentLocation).mockImplementation(locate);
    Object.assign(responses, { 'serviceable-addresses': check, setLocation: new Error('No stores') });
    await tap(screen.getByTestId('currentLocation'));
    screen.getByText(message);
    expect([where()?.name, getAppInfo()?.locality]).toEqual(['SelectAddressScreen', 'Ulsoor']);
    expect([store.get(loaderReadAtom), store.get(selectedAddressReadAtom)]).toEqual([false, null]);
  });

  test.each([
    ['a serviceable device location', 'currentLocation', served],
    ['a device location that needs a confirmation', 'currentLocation', { ...served, canRedirectToHome: false }],
    ['a saved address with a wrong map pin', 'selectAddress', { needGeoTagCorrection: true }],
  ])('going back during the check of %s keeps the home screen and the delivery location', async (_, choice, check) => {
    signIn();
    queryClient.setQueryData(getSavedAddressesQueryKey({ countryCode: 'IN' }), [domlur]);
    responses['serviceable-addresses'] = () => new Promise((resolve) => setTimeout(resolve, 12_000, check));
    const where = await open();
    await tap(screen.getByTestId(choice));
    where.goBack();
    await settle(13_000);
    expect([where()?.name, getAppInfo()?.locality, requestsTo('setLocation')]).toEqual(['HomeTab', 'Ulsoor', []]);
  });

  test.each([
    ['a customer who has just switched the country can switch it back after a search without results', '', 1],
    ['a customer who changes the location within the country gets no country switch after a search without results', 'Bengaluru', 0],
  ])('%s', async (_, city, offers) => {
    store.set(locationInfoWriteAtom, { city });
    responses.autocomplete = { data: [] };
    await open();
    fireEvent.change(screen.getByTestId('search-address'), { target: { value: 'nowhere' } });
    await settle(500);
    await settle();
    screen.getByText('No results found');
    expect(screen.queryAllByTestId('switchCountry')).toHaveLength(offers);
  });

  test('a device location in the UAE loads the stores of the city at that location', async () => {
    const where = await open();
    responses['serviceable-addresses'] = { ...served, data: alKhan };
    await tap(screen.getByTestId('currentLocation'));
    expect(requestsTo('setLocation')).toMatchObject([{ postData: { city: 'Sharjah', locality: 'Al Khan', pincode: '999999' } }]);
    expect([where()?.name, store.get(selectedAddressReadAtom)?.latitude]).toEqual(['HomeTab', '25.3']);
  });

  test.each([
    ['a search result opens the map and is added to the recent searches', { lat: 12.97, lng: 77.64 }, {}, served, '12.97', 1],
    [
      'a search result without coordinates opens the map once its coordinates are loaded',
      {},
      { data: { lat: 12.95, lng: 77.62 } },
      served,
      '12.95',
      1,
    ],
    ['a search result opens the map even if the serviceability check fails', { lat: 12.97, lng: 77.64 }, {}, new Error('down'), '12.97', 0],
    [
      'a search result opens the map even if the serviceability check takes too long',
      { lat: 12.97, lng: 77.64 },
      {},
      respondLate,
      '12.97',
      0,
    ],
    [
      'a non-serviceable search result opens the map, but is not added to the recent searches',
      { lat: 12.97, lng: 77.64 },
      {},
      { isServiceableLocation: false },
      '12.97',
      0,
    ],
    ['a search result that has no coordinates at all shows an error instead of the map', {}, {}, served, undefined, 0],
    [
      'a search result whose coordinates cannot be loaded shows an error instead of the map',
      {},
      new Error('Something went wrong'),
      served,
      undefined,
      0,
    ],
  ])('%s', async (_, point, details, check, lat, recentSearchCount) => {
    const result = { placeId: 'p-1', locality: 'Halasuru', countryCode: 'IN', ...point };
    Object.assign(responses, { autocomplete: { data: [result] }, details, 'serviceable-addresses': check });
    const where = await open();
    fireEvent.change(screen.getByTestId('search-address'), { target: { value: 'halasuru' } });
    await settle(500);
    await settle();
    await tap(screen.getByText('Halasuru'));
    if (check === respondLate) await settle(10_000);
    expect(where()?.params).toEqual(lat && expect.objectContaining({ lat, unsyncedAddressId: 'p-1' }));
    expect(requestsTo('details')).toHaveLength('lat' in point ? 0 : 1);
    expect(store.get(recentAddressesReadAtom) ?? []).toHaveLength(recentSearchCount);
    expect(screen.queryAllByText('Something went wrong')).toHaveLength(lat ? 0 : 1);
  });

  test.each([
    [
      'selecting a saved address loads its stores, even if the check of its map pin fails',
      domlur,
      new Error('down'),
      {},
      { screen: 'Home' },
    ],
    [
      'a saved address with a wrong map pin opens the map',
      domlur,
      { needGeoTagCorrection: true },
      { data: { lat: 12.5, lng: 77.5 } },
      { lat: '12.5', existingAddressId: '7' },
    ],
    [
      'a saved address without a map pin opens the map, even if the centre of its area cannot be loaded',
      { ...domlur, geo_lat: '' },
      {},
      new Error('down'),
      { existingAddressId: '7' },
    ],
  ])('%s', async (_, address, check, centroid, params) => {
    signIn();
    queryClient.setQueryData(getSavedAddressesQueryKey({ countryCode: 'IN' }), [address]);
    Object.assign(responses, { 'serviceable-addresses': check, centroid, setCity: { city: 'Bengaluru' } });
    const where = await open();
    await tap(screen.getByText('Home'));
    expect(where()?.params).toMatchObject(params);
    expect(requestsTo('setLocation')).toMatchObject(
      'screen' in params ? [{ postData: { city: 'Bengaluru', locality: 'Domlur', pincode: '560071' } }] : [],
    );
  });
});
