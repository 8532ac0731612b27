import { screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { initAppInfo } from '@/core/app-info';
import { setAppInfo } from '@/features/location/place-state';

import { LandingScreen } from './landing-screen';

test('a former place whose city the shop has refused leaves the choice of another', async () => {
  initAppInfo();
  setAppInfo({ city: '', pincode: '560038' });
  await openScreen(LandingScreen, 'Landing', {
    answers: { '/migrateRN': { city: 'Bengaluru', pincode: '560038' }, '/getAllLocalities': { countries: [], cities: [], localities: {} } },
  });
  await screen.findByTestId('getStarted');
});
