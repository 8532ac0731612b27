/*
 * Tests the map screen inside a real navigation container, with the map, the device position and
 * the API replaced by mocks. A test sets responses, opens the screen, drags the mocked map and
 * confirms, and then checks the store, the app info, the navigation stack or the requests sent.
 * Timers are fake, so nothing that waits on a timer proceeds until settle advances the clock. The
 * store, the query client and the responses object are shared between tests, and beforeEach resets
 * the parts that the confirmation changes.
 */
import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { QueryClientProvider } from '@tanstack/react-query';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';

import { Analytics } from '@/analytics/analytics';
import { Api } from '@/core/api';
import { getAppInfo, updateAppInfoItems } from '@/core/app-info';
import { store } from '@/core/atoms';
import { GeolocationError } from '@/core/errors';
import type { RouteParams } from '@/core/routes';
import { loaderReadAtom } from '@/design-system/loader';
import type { MapCenter } from '@/features/location/map-provider-config';
import { nonServiceableLocationReadAtom, nonServiceableLocationWriteAtom } from '@/features/location/location-state';
import { getCurrentLocation } from '@/features/location/position';
import { getSavedAddressesQueryKey, selectedAddressReadAtom, selectedAddressWriteAtom, unsyncedAddressesReadAtom } from '@/state/addresses';
import { customerInfoWriteAtom } from '@/state/customer';
import { queryClient } from '@/state/query-client';

import { DeliveryLocationMapScreen } from './delivery-location-map-screen';

/**
 * The name has to start with "mock", because Jest moves jest.mock calls above the other code and
 * lets their factories use only outer variables with that prefix. The drag function does nothing
 * until the map has rendered.
 */
const mockMap = { center: null as MapCenter | null, drag: (_center: MapCenter): void => undefined };
jest.mock('@/components/map-provider/map-provider-factory', () => ({
  MapProviderFactory: ({ center, onMapDrag }: { center: MapCenter; onMapDrag: (center: MapCenter) => void }) => {
    // Runs on each render, so tests always call the latest onMapDrag handler and see the latest
    // center.
    Object.assign(mockMap, { center, drag: onMapDrag });
    return null;
  },
}));
jest.mock('@/features/location/position', () => ({
  getCurrentLocation: jest.fn(),
  getLocationServicePopupMessage: () => 'Go to Settings',
}));
// Only get and post exist on this mock. Their behavior is set in beforeEach.
jest.mock('@/core/api', () => ({ Api: { get: jest.fn(), post: jest.fn() } }));

const indiranagar = {
  lat: 12.97,
  lng: 77.64,
  city: 'Bengaluru',
  subcity: 'Bengaluru',
  locality: 'Indiranagar',
  pincode: '560038',
  country_id: 'IN',
};
/**
 * The pincode is a number here, unlike in the other places, and the city differs from the subcity.
 * The stored pincode is still expected to be a string.
 */
const alKhan = { lat: 25.3, lng: 55.4, city: 'Dubai', subcity: 'Sharjah', locality: 'Al Khan', pincode: 999999, country_id: 'AE' };
/**
 * Has neither a city nor a country, so any such value in a stored result would have come from an
 * earlier location.
 */
const farAway = { lat: 13.5, lng: 78, locality: 'Far', pincode: '563125' };

/** Mocked responses by the last segment of the URL. An Error makes the request fail. */
const responses: Record<string, unknown> = {};
const served = (data?: object) => void (responses['serviceable-addresses'] = { isServiceableLocation: true, data });
const notServed = (data?: object) => void (responses['serviceable-addresses'] = { isServiceableLocation: false, data });
/**
 * Serves GET and POST alike. A URL that ends in "/setCity" looks up responses.setCity, and a URL
 * without an entry succeeds with an empty object, so a test lists only the responses it cares
 * about.
 */
const respond = async ({ baseURL, endpoint }: { baseURL: string; endpoint?: string }) => {
  const found = responses[`${baseURL}${endpoint}`.split('/').at(-1) ?? ''] ?? {};
  if (found instanceof Error) throw found;
  return found as never;
};
/**
 * Returns the argument lists of the matching calls, which is why an expectation on one of them
 * wraps the request in an array. All GET calls come before the POST calls, whatever their order in
 * time.
 */
const requestsTo = (end: string) =>
  [...jest.mocked(Api.get).mock.calls, ...jest.mocked(Api.post).mock.calls].filter(([{ baseURL, endpoint }]) =>
    `${baseURL}${endpoint}`.endsWith(end),
  );

const Stack = createNativeStackNavigator();
const Page = () => null;
/**
 * The async variant also lets pending promises continue between timers, and act applies the
 * resulting state updates before the test goes on.
 */
const settle = (ms = 0) => act(() => jest.advanceTimersByTimeAsync(ms));
const tap = async (testID: string) => {
  fireEvent.click(screen.getByTestId(testID));
  await settle(10);
};

/**
 * Renders the navigator on its first screen, HomeTab, and then navigates to the map, so there is a
 * screen to return to. With undefined params the screen has to find its own starting location.
 */
async function open(params: RouteParams['DeliveryLocationMapScreen']) {
  const navigation = createNavigationContainerRef<RouteParams>();
  render(
    <QueryClientProvider client={queryClient}>
      <NavigationContainer ref={navigation}>
        <Stack.Navigator>
          <Stack.Screen name="HomeTab" component={Page} />
          <Stack.Screen name="DeliveryLocationMapScreen" component={DeliveryLocationMapScreen} />
          <Stack.Screen name="SelectAddressScreen" component={Page} />
          <Stack.Screen name="NonServiceableLocationScreen" component={Page} />
        </Stack.Navigator>
      </NavigationContainer>
    </QueryClientProvider>,
  );
  act(() => navigation.navigate('DeliveryLocationMapScreen', params));
  await settle(10);
  return {
    stack: () => navigation.getRootState()?.routes.map(({ name }) => name),
    goBack: () => act(() => navigation.goBack()),
    // Drags the map and then waits 1010 ms for the screen to handle the new position. A test that
    // needs the state during the movement calls mockMap.drag directly.
    moveTo: async ({ lat, lng }: MapCenter) => {
      act(() => mockMap.drag({ lat, lng }));
      await settle(1010);
    },
  };
}

beforeEach(() => {
  // The fake timers have to be in place before a test renders the screen, or its timers would run
  // on the real clock.
  jest.useFakeTimers();
  // Clears the recorded calls, which the call counts below rely on, but not the implementations.
  jest.clearAllMocks();
  // The mocked requests read this one object, so it is emptied in place.
  for (const end of Object.keys(responses)) delete responses[end];
  jest.mocked(Api.get).mockImplementation(respond);
  jest.mocked(Api.post).mockImplementation(respond);
  updateAppInfoItems({ city: '' });
  store.set(nonServiceableLocationWriteAtom, null);
  store.set(selectedAddressWriteAtom, null);
});
afterEach(() => {
  // Unmounts while the timers are still fake, so that timers cancelled on unmount are the ones the
  // screen had created.
  cleanup();
  jest.useRealTimers();
});

test.each([
  ['India', indiranagar, { city: 'Bengaluru', pincode: '560038' }],
  ['the UAE', alKhan, { city: 'Dubai', subcity: 'Sharjah', pincode: '999999' }],
])(
  'for a new customer in %s, the location under the pin becomes the delivery location without a set-location request',
  async (_, place, stored) => {
    // The screen opens with another locality, so the final checks pass only if the data comes from
    // the place the map was moved to.
    served({ ...place, locality: 'Opening' });
    const { moveTo } = await open({ lat: '1', lng: '2', unsyncedAddressId: 'p-1' });
    act(() => mockMap.drag(place));
    // The confirm button is hidden while the map moves, because it would confirm the previous location.
    expect(screen.queryByTestId('confirmLocation')).toBeNull();
    served(place);
    await moveTo(place);
    await tap('confirmLocation');
    expect(getAppInfo()).toMatchObject({ ...stored, locality: place.locality, geoLat: String(place.lat) });
    expect(store.get(selectedAddressReadAtom)).toMatchObject({ id: 'p-1', latitude: String(place.lat) });
    expect(requestsTo('setLocation')).toEqual([]);
  },
);

test('keeps the delivery location until the stores of the new location have loaded', async () => {
  updateAppInfoItems({ city: 'Bengaluru' });
  store.set(nonServiceableLocationWriteAtom, farAway);
  // Changing the city succeeds but setting the location fails, so the confirmation breaks off
  // halfway.
  Object.assign(responses, { setCity: { city: 'Bengaluru' }, setLocation: new Error('Not now') });
  served(indiranagar);
  const { stack } = await open(indiranagar);
  await tap('confirmLocation');
  expect(stack()).toEqual(['HomeTab', 'DeliveryLocationMapScreen']);
  // After the failure the loader is gone, no address is selected and the earlier non-serviceable
  // location is still stored, so the customer can try again from the same screen.
  expect([store.get(loaderReadAtom), store.get(selectedAddressReadAtom)]).toEqual([false, null]);
  expect(store.get(nonServiceableLocationReadAtom)).toEqual(farAway);

  responses.setLocation = {};
  await tap('confirmLocation');
  expect(stack()).toEqual(['HomeTab']);
  expect(store.get(nonServiceableLocationReadAtom)).toBeNull();
  expect(store.get(selectedAddressReadAtom)).toMatchObject({ latitude: '12.97' });
});

test.each([
  ['its own address details', farAway, { ...farAway, placeId: 'p-1' }],
  ['a default name', undefined, { locality: 'Unserviceable Area' }],
])('a non-serviceable location is stored with %s, not with the data of the last serviceable location', async (_, place, stored) => {
  served(indiranagar);
  const { moveTo, stack } = await open({ ...indiranagar, unsyncedAddressId: 'p-1' });
  // From now on the server rejects the location. toEqual allows no additional values, so any
  // leftover of Indiranagar in the stored location would fail the test.
  notServed(place);
  await moveTo(farAway);
  await tap('confirmNonServiceable');
  expect(store.get(nonServiceableLocationReadAtom)).toEqual(stored);
  expect(stack()).toEqual(['HomeTab', 'NonServiceableLocationScreen']);
});

test('if the address details of a serviceable location are missing, they are requested again on confirmation', async () => {
  // The location is serviceable, but the response has no address details, so the confirmation has
  // to request them.
  served();
  await open(indiranagar);
  // The repeated request fails first, and the city must stay as it was. The second attempt
  // succeeds and stores Bengaluru.
  responses['serviceable-addresses'] = new Error('down');
  await tap('confirmLocation');
  expect(getAppInfo()?.city).toBe('');
  served(indiranagar);
  await tap('confirmLocation');
  expect(requestsTo('serviceable-addresses').at(-1)).toMatchObject([{ params: { event: 'address_confirm', lat: '12.97' } }]);
  expect(getAppInfo()?.city).toBe('Bengaluru');
});

describe('for a saved address', () => {
  const saved = {
    entity_id: '7',
    address_label: 'Home',
    street4: 'Domlur',
    city: 'Bengaluru',
    postcode: '560071',
    country_id: 'IN',
    geo_lat: '',
    geo_lng: '',
  };
  const stored = () => store.get(unsyncedAddressesReadAtom)?.find(({ entity_id: id }) => id === '7');
  // The spies are created once for the whole block and still call the real methods. Their counts
  // start at zero in each test because beforeEach clears all mocks.
  const [accepted, rejected] = (['trackAddressValidationPopupConfirm', 'trackAddressValidationPopupReject'] as const).map((name) =>
    jest.spyOn(Analytics.onboarding.map, name),
  );

  beforeEach(() => {
    store.set(customerInfoWriteAtom, { logged_in: 1, id: 1 } as never);
    // Puts the address into the query cache, where existingAddressId '7' can find it. Its locality
    // and postcode differ from those of Indiranagar, which shows whose values end up stored.
    queryClient.setQueryData(getSavedAddressesQueryKey({ countryCode: '' }), [saved]);
    served(indiranagar);
  });

  test('a new map pin is saved without a question if it fits the address', async () => {
    responses['geolocation-validation'] = { can_save_geolocation: true };
    await open({ ...indiranagar, existingAddressId: '7' });
    await tap('confirmLocation');
    // Only the coordinates come from the pin. The locality Domlur and the postcode 560071 of the
    // saved address are kept, both in the address and in the app info.
    expect(stored()).toMatchObject({ street4: 'Domlur', postcode: '560071', geo_lat: '12.97' });
    expect(getAppInfo()).toMatchObject({ locality: 'Domlur', pincode: '560071', geoLat: '12.97' });
  });

  test('a new map pin changes the locality and the pincode only if the customer agrees', async () => {
    responses['geolocation-validation'] = { can_save_geolocation: false, message: 'The pin is elsewhere. Continue?' };
    await open({ ...indiranagar, existingAddressId: '7' });
    await tap('confirmLocation');
    screen.getByText('The pin is elsewhere. Continue?');
    await tap('cancelButton');
    // After a refusal nothing is stored, and only the rejection is tracked.
    expect([rejected?.mock.calls.length, accepted?.mock.calls.length, getAppInfo()?.city]).toEqual([1, 0, '']);

    // The earlier refusal is not remembered: confirming again validates again, which makes two
    // requests in all. This time the locality changes from Domlur to Indiranagar and the postcode
    // from 560071 to 560038.
    await tap('confirmLocation');
    await tap('okButton');
    expect([rejected?.mock.calls.length, accepted?.mock.calls.length]).toEqual([1, 1]);
    expect(stored()).toMatchObject({ street4: 'Indiranagar', postcode: '560038' });
    expect(requestsTo('geolocation-validation')).toHaveLength(2);
  });
});

test('without an initial location, the map opens at the device location, and a double tap on the location button requests it only once', async () => {
  let setPosition = (_position: unknown) => {};
  // The promise runs its callback immediately, so setPosition is already the resolve function when
  // the screen opens. The test can then decide when the device is located.
  jest.mocked(getCurrentLocation).mockReturnValue(new Promise((resolve) => (setPosition = resolve as typeof setPosition)));
  notServed(farAway);
  const { moveTo } = await open(undefined);
  expect(screen.queryByTestId('confirmLocation')).toBeNull();
  await act(async () => setPosition({ coords: { latitude: farAway.lat, longitude: farAway.lng, accuracy: 5 } }));
  expect(mockMap.center).toEqual({ lat: farAway.lat, lng: farAway.lng });

  await moveTo(farAway);
  // This promise never settles, so the first tap's request is still pending when the second tap
  // comes.
  jest.mocked(getCurrentLocation).mockReturnValue(new Promise(() => undefined));
  await tap('useCurrentLocation');
  await tap('useCurrentLocation');
  // One call comes from opening the screen without a location and one from the first tap. The
  // second tap adds none.
  expect(getCurrentLocation).toHaveBeenCalledTimes(2);
});

test('keeps the link to the location settings until the device is located', async () => {
  notServed(farAway);
  await open(farAway);
  // The two failures differ in kind: first a denied permission, then a missing location service.
  // Neither the second failure nor closing the popup may remove the link; only a successful
  // position does.
  jest.mocked(getCurrentLocation).mockRejectedValueOnce(new GeolocationError('', { PERMISSION_DENIED: 1 }));
  await tap('useCurrentLocation');
  jest.mocked(getCurrentLocation).mockRejectedValueOnce(new GeolocationError('', { NO_LOCATION_SERVICE: 4 }));
  await tap('useCurrentLocation');
  await tap('closeButton');
  screen.getByTestId('noLocationPermission');
  jest.mocked(getCurrentLocation).mockResolvedValueOnce({ coords: { latitude: 1, longitude: 2, accuracy: 5 }, timestamp: 1 });
  await tap('useCurrentLocation');
  expect(screen.queryByTestId('noLocationPermission')).toBeNull();
});

// The whole stack is replaced: neither HomeTab nor the map remains below the address search.
test('going back opens the address search if the home screen had asked for the location', async () => {
  served(indiranagar);
  const { stack, goBack } = await open({ ...indiranagar, cameFromModal: true });
  goBack();
  expect(stack()).toEqual(['SelectAddressScreen']);
});
