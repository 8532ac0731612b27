/*
 * Pins down which address search results are kept and which are dropped as unusable.
 */
import { asAddressSearchResult } from './location';

it.each([
  ['a result with a place ID', { placeId: 'p-1', locality: 'Domlur' }, true],
  ['a result with a locality instead of a place ID', { locality: 'Domlur', lat: 12.96, lng: 77.63 }, true],
  ['a result with an address and an invalid place ID', { placeId: {}, formattedAddress: 'Domlur, Bengaluru' }, true],
  ['no result that has only coordinates', { lat: 12.96, lng: 77.63 }, false],
])('the address search returns %s', (_, result, isFound) => {
  // Compares only presence: a dropped result is `undefined`, and an invalid `placeId` alone must
  // not drop it.
  expect(asAddressSearchResult(result) !== undefined).toBe(isFound);
});
