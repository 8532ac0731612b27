import { mockServer } from '#test/mock-server';
import { store } from '@/core/atoms';
import { saveLocationInfo } from '@/core/storage';
import { loaderReadAtom, loaderWriteAtom } from '@/design-system/loader';
import { overTheAirUpdates } from '@/platform/over-the-air-updates';
import { locationInfoWriteAtom } from '@/state/location-info';

import { syncWithOtherWindows } from './sync-with-other-windows';

const noLocation = { city: '', subcity: '', locality: '', pincode: '', geoLat: '', geoLng: '' };
const indiranagar = { ...noLocation, country: 'IN', city: 'Bengaluru', locality: 'Indiranagar', pincode: '560038' };
const dubai = { ...noLocation, country: 'AE', city: 'Dubai', subcity: 'Dubai', locality: 'Al Barsha', pincode: '999999' };

test.each([
  ['restarts if another window has changed the locality', { ...indiranagar, locality: 'Domlur', pincode: '560071' }, 1],
  [
    'restarts if another window has changed the country, even before the customer selects a location in the new country',
    { ...noLocation, country: 'AE' },
    1,
  ],
  ['does not restart if another window has changed the cart', indiranagar, 0],
  ['does not restart if another window has stored the same location in Dubai with "UAE" as the city', { ...dubai, city: 'UAE' }, 0, dubai],
])('a window that is open or still loading %s', async (_, savedLocation, restarts, ownLocation = indiranagar) => {
  jest.useFakeTimers();
  mockServer({});
  const restart = jest.spyOn(overTheAirUpdates, 'restart').mockReset().mockResolvedValue();
  store.set(locationInfoWriteAtom, ownLocation);
  store.set(loaderWriteAtom, false);
  const stop = syncWithOtherWindows();
  saveLocationInfo(savedLocation);
  window.dispatchEvent(new StorageEvent('storage', { key: 'changed_at' }));
  await jest.advanceTimersByTimeAsync(0);
  stop();
  expect(restart).toHaveBeenCalledTimes(restarts);
  // The loader blocks taps until the page has reloaded.
  expect(store.get(loaderReadAtom)).toBe(restarts > 0);
  syncWithOtherWindows()();
  expect(restart).toHaveBeenCalledTimes(2 * restarts);
  // The customer may cancel the reload.
  restart.mockClear();
  await jest.advanceTimersByTimeAsync(100_000);
  expect(restart.mock.calls.length > 0).toBe(restarts > 0);
});
