import { serve } from '#test/serve';
import { saveAppInfo } from '@/core/app-info';
import { store } from '@/core/atoms';
import { forceLocalitySelectionReadAtom } from '@/features/location/place-state';
import { onboardingConfigWriteAtom } from '@/state/onboarding-config';

import { followUp } from './follow-up';

it('the locality selection only opens once it is known that the country has no map', async () => {
  serve({ '/getAllLocalities': { localities: { Bengaluru: { 560038: ['Indiranagar'] } } } });
  saveAppInfo({ country: 'IN', city: 'Bengaluru', pincode: '560038', locality: 'Domlur Layout' } as never);
  const answer = { country: 'IN', city: 'Bengaluru' };
  await followUp(answer, answer);
  expect(store.get(forceLocalitySelectionReadAtom)).toBe(false);

  store.set(onboardingConfigWriteAtom, { is_geo_location_enabled: false });
  await followUp(answer, answer);
  expect(store.get(forceLocalitySelectionReadAtom)).toBe(true);
});
