import { renderHook, waitFor } from '@testing-library/react';
import { QueryClientProvider } from '@tanstack/react-query';
import { createElement, type ReactNode } from 'react';

import { Api } from '@/core/api';
import { store } from '@/core/atoms';
import { ServiceabilityCheckEvents } from '@/core/constants';
import type { LocalitiesCatalogue } from '@/core/records/location';
import { appDataWriteAtom } from '@/state/app-init';
import { crossDomainTokenWriteAtom, customerInfoWriteAtom } from '@/state/customer';
import { queryClient, runMutation } from '@/state/query-client';

import { getAllLocalitiesWriteAtom } from './localities';
import {
  checkServiceabilityMutation,
  useAddressSearchQuery,
  useGetValidCityForReverseGeocodeData,
  useGetValidLocalityForReverseGeocodeData,
  useReverseGeocodeMutation,
  validateGeolocationMutation,
} from './location-api';

jest.mock('@/core/api', () => ({ Api: { get: jest.fn() } }));
const get = jest.mocked(Api.get);

const signIn = () => store.set(customerInfoWriteAtom, { logged_in: 1, id: 7, token: 'customer' } as never);
const wrapper = ({ children }: { children: ReactNode }) => createElement(QueryClientProvider, { client: queryClient }, children);

beforeEach(() => {
  get.mockReset().mockResolvedValue({ data: [] });
  queryClient.clear();
  store.set(customerInfoWriteAtom, null);
  store.set(crossDomainTokenWriteAtom, 'guest');
  store.set(appDataWriteAtom, { data: { country: 'AE', city: 'Dubai' }, merge: false });
});

test('a serviceability check contains the ID of a signed-in customer', async () => {
  const check = { lat: '25.1', lng: '55.2', event: ServiceabilityCheckEvents.SERVICEABILITY_CHECK_ONLY, screenName: 'HomeScreen' };
  await runMutation(checkServiceabilityMutation, check);
  signIn();
  await runMutation(checkServiceabilityMutation, check);
  const params = { cc: 'AE', event: '', lat: '25.1', lng: '55.2' };
  expect(get.mock.calls).toMatchObject([
    [{ authToken: 'guest', params: { ...params, customerId: '' } }],
    [{ authToken: 'customer', params: { ...params, customerId: '7' } }],
  ]);
});

test('checks of a pin or a location accept a response without a result, but not the HTML of a Wi-Fi login page', async () => {
  await runMutation(validateGeolocationMutation, { lat: '12.9', lng: '77.6', city: '', locality: '', pincode: '', screenName: '' });
  await runMutation(checkServiceabilityMutation, { lat: '12.9', lng: '77.6', screenName: '' });
  const [pin, place] = get.mock.calls.map(([{ read }]) => read);
  expect([pin?.({}), place?.({})]).toEqual([{}, { isServiceableLocation: false }]);
  expect([pin?.('<html>'), place?.('<html>')]).toEqual([undefined, undefined]);
});

test('the address search caches the results of each search text, and keeps the previous results while it loads', async () => {
  signIn();
  const found = (locality: string) => ({ data: [{ placeId: locality, locality }] });
  get.mockResolvedValueOnce(found('Marina'));
  const { result, rerender } = renderHook(useAddressSearchQuery, {
    wrapper,
    initialProps: { searchText: 'mari', enabled: true },
  });
  await waitFor(() => expect(result.current.data).toEqual(found('Marina').data));

  get.mockResolvedValueOnce(found('Jumeirah'));
  rerender({ searchText: 'jume', enabled: true });
  expect(result.current.data).toEqual(found('Marina').data);
  await waitFor(() => expect(result.current.data).toEqual(found('Jumeirah').data));
  rerender({ searchText: 'mari', enabled: true });
  expect(result.current.data).toEqual(found('Marina').data);
  expect(get.mock.calls).toMatchObject([[{ authToken: 'guest' }], [{ authToken: 'guest' }]]);
});

test('reverse geocoding returns the address of a point, and throws if there is no usable result or no token', async () => {
  const { result } = renderHook(useReverseGeocodeMutation, { wrapper });
  const geocode = () => result.current.mutateAsync({ country: 'OM', lat: 23.5, lng: 58.4 });
  get.mockResolvedValueOnce({ results: [{ area: 'OMAN', city: 'Muscat', formatted_address: 'Way 3' }] });
  expect(await geocode()).toMatchObject({ countryCode: 'OM', pincode: undefined, lat: 23.5, formattedAddress: 'Way 3', street: '' });
  get.mockResolvedValueOnce({ results: [{ area: 'France', pincode: '75001' }] });
  expect(await geocode()).toMatchObject({ countryCode: '', pincode: 75001 });

  for (const results of [[], [{ city: 'Muscat' }, { area: 'Oman' }], undefined]) {
    get.mockResolvedValueOnce({ results });
    await expect(geocode()).rejects.toThrow();
  }
  store.set(crossDomainTokenWriteAtom, '');
  get.mockClear();
  await expect(geocode()).rejects.toThrow('Authentication Failed');
  expect(get).not.toHaveBeenCalled();
});

const india: LocalitiesCatalogue = {
  country: 'IN',
  cities: [{ 'Bengaluru (Bangalore)': 'Bengaluru' }, { Mumbai: 'Mumbai' }],
  localities: { Bengaluru: { 560038: ['Indiranagar', 'HAL 2nd Stage'] }, Mumbai: { 400001: ['all'] } },
  locality_alias: { Domlur: 'Indiranagar' },
};
const uae: LocalitiesCatalogue = {
  country: 'AE',
  cities: ['Dubai', 'Sharjah'],
  localities: { Dubai: { 999999: ['Dubai::Marina', 'Sharjah::Al Khan', 'Old Town'] } },
};

test.each([
  ['found in any letter case', india, { city: 'BENGALURU' }, 'Bengaluru'],
  ['found by the state if the city is not served', india, { city: 'Andheri', state: 'mumbai' }, 'Mumbai'],
  ['undefined if neither city nor state is served', india, { city: 'Delhi', state: 'Delhi' }, undefined],
  ['undefined if the localities of another country are loaded', uae, { city: 'Dubai' }, undefined],
])('the serviceable city of a geocoded place is %s', (_, catalogue, place, city) => {
  store.set(getAllLocalitiesWriteAtom, catalogue);
  expect(renderHook(() => useGetValidCityForReverseGeocodeData('IN')).result.current(place)).toBe(city);
});

test.each([
  ['found despite different letter case and spaces', india, { locality: 'hal 2nd  stage', pincode: 560038 }, 'HAL 2nd Stage'],
  ['found by its alias', india, { locality: 'Domlur', pincode: 560038 }, 'Indiranagar'],
  ['"all" if the whole pincode is served', india, { locality: 'Fort', pincode: 400001 }, 'all'],
  ['empty if the pincode is not served', india, { locality: 'Fort', pincode: 1 }, ''],
  ['found in its GCC city', uae, { city: 'sharjah', locality: 'al khan' }, 'Al Khan'],
  ['null if it belongs to another GCC city', uae, { city: 'Sharjah', locality: 'Marina' }, null],
  ['empty if the GCC city is not served', uae, { city: 'Ajman', locality: 'Marina' }, ''],
])('the serviceable locality of a geocoded place is %s', (_, catalogue, place, locality) => {
  store.set(getAllLocalitiesWriteAtom, catalogue);
  const countryCode = catalogue.country ?? '';
  const { result } = renderHook(() => useGetValidLocalityForReverseGeocodeData(countryCode));
  expect(result.current({ countryCode, ...place })).toBe(locality);
});
