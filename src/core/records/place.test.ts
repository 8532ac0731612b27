/*
 * Checks which found addresses survive reading: an unreadable id such as `{}` is dropped, yet the
 * formatted address alone still keeps the result.
 */
import { asAddressSearchResult } from './place';

it.each([
  ['a place with an id', { placeId: 'p-1', locality: 'Domlur' }, true],
  ['a place with a point alone', { locality: 'Domlur', lat: 12.96, lng: 77.63 }, true],
  ['a place whose id is odd', { placeId: {}, formattedAddress: 'Domlur, Bengaluru' }, true],
  ['nothing that could be shown', { lat: 12.96, lng: 77.63 }, false],
])('the address search returns %s', (_, result, isFound) => {
  expect(asAddressSearchResult(result) !== undefined).toBe(isFound);
});
