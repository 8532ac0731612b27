import { mockServer } from '#test/mock-server';
import { saveAppInfo } from '@/core/app-info';
import { store } from '@/core/atoms';
import { forceLocalitySelectionReadAtom } from '@/features/location/location-state';
import { onboardingConfigWriteAtom } from '@/state/onboarding-config';

import { runAfterAppInit } from './after-app-init';

it('an invalid locality opens the locality selection only if the onboarding configuration has loaded', async () => {
  mockServer({ '/getAllLocalities': { localities: { Bengaluru: { 560038: ['Indiranagar'] } } } });
  saveAppInfo({ country: 'IN', city: 'Bengaluru', pincode: '560038', locality: 'Domlur Layout' } as never);
  const response = { country: 'IN', city: 'Bengaluru' };
  await runAfterAppInit(response, response);
  expect(store.get(forceLocalitySelectionReadAtom)).toBe(false);

  store.set(onboardingConfigWriteAtom, { is_geo_location_enabled: false });
  await runAfterAppInit(response, response);
  expect(store.get(forceLocalitySelectionReadAtom)).toBe(true);
});
