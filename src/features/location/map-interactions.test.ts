/*
 * Exercises useMapInteractions against a mocked Api.get and fake timers. setUp renders the hook
 * and returns helpers that move the map, advance the clock and settle requests by their index.
 * Each test plays a sequence of moves and responses, then compares the state of the hook or the
 * parameters that were sent. The helpers wrap their work in act, so React has applied the updates
 * before the next expectation.
 */
import { act, renderHook } from '@testing-library/react';

import { Api } from '@/core/api';
import { store } from '@/core/atoms';
import type { ServiceabilityResult } from '@/core/records/location';
import { loaderReadAtom } from '@/design-system/loader';

import { useMapInteractions } from './map-interactions';

jest.mock('@/core/api', () => ({ Api: { get: jest.fn() } }));

type Data = ServiceabilityResult | Error;
const served = (locality: string): Data => ({ isServiceableLocation: true, data: { locality } });
const notServed = (locality: string): Data => ({ isServiceableLocation: false, data: { locality } });

/** Mocks the location service. The test decides when each response arrives, and in which order. */
function setUp() {
  // Holds one settling function per Api.get call, in call order: respond(0, …) answers the first
  // request, respond(1, …) the second.
  const pendingResponses: ((response: Data) => void)[] = [];
  jest
    .mocked(Api.get)
    .mockReset()
    .mockImplementation(
      () =>
        new Promise((resolve, reject) => {
          pendingResponses.push((response) => (response instanceof Error ? reject(response) : resolve(response as never)));
        }),
    );
  const { result } = renderHook(() => useMapInteractions({ placeId: 'p-1', screenName: 'Map' }));
  return {
    // A function, because result.current is replaced on each render; a value read once would go
    // stale.
    map: () => result.current,
    check: (point: object) =>
      act(async () => {
        // Not awaited: the promise settles only after respond, so waiting for it here would block
        // the test.
        void result.current.fetchLocationDetails({ lat: 1, lng: 77, ...point });
        await jest.advanceTimersByTimeAsync(0);
      }),
    drag: (lat: number) => act(() => result.current.onMapDrag({ lat, lng: 77 })),
    wait: (ms = 1000) => act(() => jest.advanceTimersByTimeAsync(ms)),
    respond: (number: number, response: Data) =>
      act(async () => {
        pendingResponses[number]?.(response);
        await jest.advanceTimersByTimeAsync(0);
      }),
    getCheckedLatitudes: () => jest.mocked(Api.get).mock.calls.map(([{ params }]) => params?.lat),
  };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a map that keeps moving triggers only one check, after it has stopped', async () => {
  const { map, drag, wait, respond, getCheckedLatitudes } = setUp();
  // Each drag restarts the delay of 1000 ms, and 900 ms is too short for it to end. After the last
  // drag, 900 + 100 ms complete it, so only latitude 3 is checked.
  for (const lat of [1, 2, 3]) {
    await drag(lat);
    expect(map().checkingLocationServiceability).toBe(true);
    await wait(900);
  }
  expect(getCheckedLatitudes()).toEqual([]);
  await wait(100);
  expect(getCheckedLatitudes()).toEqual(['3']);
  await respond(0, served('Indiranagar'));
  expect(map()).toMatchObject({
    checkingLocationServiceability: false,
    reverseGeocodedData: { locality: 'Indiranagar', placeId: 'p-1' },
    latestLatLng: { lat: 3 },
  });
});

test('only the response to the latest check counts, in whatever order the responses arrive', async () => {
  const { map, check, drag, wait, respond } = setUp();
  await check({});
  // Only onMapDrag sets this flag to true; a direct fetchLocationDetails leaves it false.
  expect(map().checkingLocationServiceability).toBe(false);
  await drag(2);
  // The drag has already taken check number 2, although its request is still waiting for the
  // delay, so the response to check 1 is dropped.
  await respond(0, served('Opening point'));
  expect([map().checkingLocationServiceability, map().reverseGeocodedData]).toEqual([true, undefined]);
  await wait();
  await drag(3);
  await wait();
  // Request 2 belongs to the latest check. If the later answer to request 1 counted,
  // isNonServiceable would become true.
  await respond(2, served('Newest'));
  await respond(1, notServed('Older'));
  expect(map()).toMatchObject({ isNonServiceable: false, reverseGeocodedData: { locality: 'Newest' } });
});

test('a map that stays at the point of the latest check triggers no new check, even if that check has failed', async () => {
  const { map, check, drag, wait, respond, getCheckedLatitudes } = setUp();
  await check({});
  // 1.000001 is only 0.000001 degrees away from 1, below the limit of 0.00001, so it counts as the
  // same point.
  expect(await drag(1.000001)).toBe(false);
  await respond(0, new Error('down'));
  expect(map().hasReverseGeocodingFailed).toBe(true);
  expect(await drag(1)).toBe(false);
  await wait();
  expect([getCheckedLatitudes(), map().hasReverseGeocodingFailed]).toEqual([['1'], true]);
});

test('a non-serviceable location does not replace the last serviceable location, and a retry checks the point under the pin', async () => {
  const { map, drag, wait, respond, getCheckedLatitudes } = setUp();
  const moveTo = async (lat: number, number: number, result: Data) => {
    await drag(lat);
    await wait();
    await respond(number, result);
  };
  await moveTo(1, 0, served('Served'));
  await moveTo(2, 1, notServed('Far'));
  expect(map()).toMatchObject({
    isNonServiceable: true,
    reverseGeocodedData: { locality: 'Served' },
    nonServiceablePlace: { locality: 'Far' },
  });
  await moveTo(3, 2, new Error('down'));
  expect(map()).toMatchObject({ hasReverseGeocodingFailed: true, isNonServiceable: false, nonServiceablePlace: undefined });
  // The retry takes the point of the failed check, latitude 3, while latestLatLng still holds 2.
  // The failure flag stays true until the new response arrives.
  act(() => map().retryReverseGeocoding());
  await wait(0);
  expect([getCheckedLatitudes().at(-1), map().hasReverseGeocodingFailed]).toEqual(['3', true]);

  await respond(3, { isServiceableLocation: true });
  expect(map()).toMatchObject({ isReverseGeocodeDisabled: true, latestLatLng: { lat: 3 } });
  // An address in a later response doesn't switch isReverseGeocodeDisabled off again; only
  // resetReverseGeocodedData does.
  await moveTo(4, 4, served('Late'));
  expect(map()).toMatchObject({ isReverseGeocodeDisabled: true, latestLatLng: { lat: 4 } });
});

test('the loader of a check closes after an error, too', async () => {
  const { check, respond } = setUp();
  await check({ lat: 0, showLoaderDuringFetch: true });
  expect(store.get(loaderReadAtom)).toBe(true);
  await respond(0, new Error('down'));
  expect(store.get(loaderReadAtom)).toBe(false);
  expect(jest.mocked(Api.get).mock.calls[0]?.[0].params).toMatchObject({ lat: '', lng: '77' });
});
