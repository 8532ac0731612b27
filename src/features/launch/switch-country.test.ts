import { mockServer } from '#test/mock-server';
import { getAppInfo, initAppInfo } from '@/core/app-info';
import { store } from '@/core/atoms';
import { setAppInfo } from '@/features/location/location-state';
import { getCountryForAddressSelection } from '@/state/addresses';
import { appDataReadAtom, appDataWriteAtom } from '@/state/app-init';
import { globalErrorReadAtom } from '@/state/global-error';
import { locationInfoReadAtom } from '@/state/location-info';
import { queryClient } from '@/state/query-client';

import { INIT_QUERY_KEY } from './app-init';
import { retryOfferReadAtom } from './app-init-query';
import { switchCountry } from './switch-country';

const india = { country: 'IN', city: 'Bengaluru' };
const uae = { country: 'AE', city: 'UAE', store_id: '5' };

beforeEach(() => {
  initAppInfo();
  setAppInfo({ city: '' });
  store.set(appDataWriteAtom, { data: india, merge: false });
  queryClient.setQueryData(INIT_QUERY_KEY, india);
});

test('without a delivery location, the address search uses the new country as soon as the customer has switched to it', async () => {
  mockServer({ onboardingConfigV2: { IN: { phone_country_code: '+91' } } });
  await switchCountry('AE');
  expect([getCountryForAddressSelection(), queryClient.getQueryData(INIT_QUERY_KEY)]).toEqual(['AE', undefined]);
});

test('a switch to another country hides the home tabs of the old country, even if the request for the new configuration fails', async () => {
  setAppInfo({ ...india, locality: 'Indiranagar', pincode: '560038' });
  const { respondWith } = mockServer({ init: new Error('lost') });
  await expect(switchCountry('AE')).rejects.toThrow();
  expect(store.get(globalErrorReadAtom)?.message).toBe('Unable to connect to network');
  expect(queryClient.getQueryData(INIT_QUERY_KEY)).toBeNull();
  respondWith({ init: uae });
  store.get(retryOfferReadAtom)?.retry();
  await new Promise((resolve) => setTimeout(resolve));
  expect([queryClient.getQueryData(INIT_QUERY_KEY), store.get(appDataReadAtom)]).toEqual([
    expect.objectContaining(uae),
    expect.objectContaining(uae),
  ]);
  // The customer still has to select a location in the new country.
  expect([store.get(locationInfoReadAtom), getAppInfo()]).toMatchObject([
    { city: '', pincode: '' },
    { country: 'AE', city: 'UAE' },
  ]);
});
