import { QueryClientProvider } from '@tanstack/react-query';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { Text } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { Api } from '@/core/api';
import { store } from '@/core/atoms';
import type { AddressSearchResult } from '@/core/records/location';
import { nonServiceableLocationReadAtom, nonServiceableLocationWriteAtom } from '@/features/location/location-state';
import { mapReverseGeocodeToAddress } from '@/state/address-model';
import { recentAddressesWriteAtom } from '@/state/addresses';
import { onboardingConfigWriteAtom } from '@/state/onboarding-config';
import { queryClient } from '@/state/query-client';

import { AddressSearch } from './address-search';
import { addressSearchInputWriteAtom } from './search-text';

jest.mock('@/core/api', () => ({ Api: { get: jest.fn() } }));
const get = jest.mocked(Api.get);

const place = (locality: string, countryCode = 'IN'): AddressSearchResult => ({ placeId: locality, locality, countryCode });
const savedAt = (poi: string, locality: string) => mapReverseGeocodeToAddress({ placeId: poi, poi, locality, country_id: 'IN' });
const savedAddresses = [savedAt('Home', 'Domlur'), savedAt('Office', 'Koramangala'), savedAt('Mother', 'Indiranagar')];

const settle = (ms = 0) => act(() => jest.advanceTimersByTimeAsync(ms));
const box = () => screen.getByTestId<HTMLInputElement>('search-address');
async function type(text: string, pause = 500) {
  fireEvent.change(box(), { target: { value: text } });
  await settle(pause);
  await settle();
}
const isShown = (text: string) => screen.queryByText(text) !== null;
const open = (props: ComponentProps<typeof AddressSearch> = {}) =>
  render(
    <QueryClientProvider client={queryClient}>
      <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
        <AddressSearch savedAddresses={savedAddresses} canRenderSavedAddresses {...props} />
      </SafeAreaInsetsContext>
    </QueryClientProvider>,
  );

beforeEach(() => {
  jest.useFakeTimers();
  get.mockReset().mockResolvedValue({ data: [] });
  queryClient.clear();
  store.set(addressSearchInputWriteAtom, '');
  store.set(recentAddressesWriteAtom, null);
  store.set(onboardingConfigWriteAtom, { country: 'IN' } as never);
});
afterEach(() => {
  cleanup();
  jest.useRealTimers();
});

test('sends one search request when the customer stops typing, but none for a text of three letters', async () => {
  open();
  await type('  ind  ');
  for (const text of ['indi', 'indir', 'indira']) await type(text, 499);
  expect(get).not.toHaveBeenCalled();
  await settle(1);
  expect(get.mock.calls).toMatchObject([[{ params: { searchText: 'indira', cc: 'IN' } }]]);
});

test('ignores a delayed response if a newer search has results, or if the text has become too short', async () => {
  const pendingResponses: ((response: unknown) => void)[] = [];
  get.mockImplementation(() => new Promise((resolve) => pendingResponses.push(resolve as never)));
  const respond = async (call: number, locality: string) => {
    pendingResponses[call]?.({ data: [place(locality)] });
    await settle();
    return ['Domlur Layout', 'HAL 2nd Stage', 'Ulsoor', 'Home'].filter(isShown);
  };
  open();
  await type('doml');
  await type('hal road');
  expect(await respond(1, 'HAL 2nd Stage')).toEqual(['HAL 2nd Stage']);
  expect(await respond(0, 'Domlur Layout')).toEqual(['HAL 2nd Stage']);
  await type('ulso');
  await type('uls');
  expect(await respond(2, 'Ulsoor')).toEqual(['Home']);
});

test.each([
  ['a search without results', async () => ({ data: [] }), 'No results found'],
  ['a search with an incomplete response', async () => ({}), 'Something went wrong, please try again'],
  ['a failed search', () => Promise.reject(new Error('down')), 'Something went wrong, please try again'],
])('%s shows a message, and the next text starts a new search', async (_, response, message) => {
  get.mockImplementation(response as never);
  open({ noResultsFooter: <Text>Another country?</Text> });
  await type('nowhere');
  // The query retries three times before it reports an error.
  await settle(7100);
  expect([isShown(message), isShown('Another country?')]).toEqual([true, message === 'No results found']);

  get.mockResolvedValue({ data: [place('Ulsoor')] });
  await type('ulsoor');
  expect([isShown('Ulsoor'), isShown(message)]).toEqual([true, false]);
});

test('lists saved addresses before a search, and only the matching saved addresses during a search', async () => {
  const picked: unknown[] = [];
  const onSelectSavedAddress = (address: unknown) => void picked.push(address, store.get(nonServiceableLocationReadAtom));
  store.set(nonServiceableLocationWriteAtom, { locality: 'Far' });
  open({ onSelectSavedAddress });
  expect(isShown('Mother')).toBe(false);
  fireEvent.click(screen.getByTestId('viewMore'));
  expect(isShown('Mother')).toBe(true);

  await type('INDIRA');
  expect(screen.getAllByTestId('selectAddress')).toHaveLength(1);
  fireEvent.click(screen.getByText('Mother'));
  // The selection also clears the non-serviceable location that the customer tried before.
  expect(picked).toEqual([savedAddresses[2], null]);
});

test('lists recent searches only of the selected country', () => {
  const onSelectRecentSearch = jest.fn();
  store.set(recentAddressesWriteAtom, [place('Al Khan', 'AE'), place('Hebbal')]);
  open({ onSelectRecentSearch });
  expect(isShown('Al Khan')).toBe(false);
  fireEvent.click(screen.getByText('Hebbal'));
  expect(onSelectRecentSearch).toHaveBeenCalledWith({ searchResult: place('Hebbal') });
});

test('empties the search field when another screen clears the search text', async () => {
  open();
  await type('indira');
  act(() => store.set(addressSearchInputWriteAtom, ''));
  expect(box().value).toBe('');
});
