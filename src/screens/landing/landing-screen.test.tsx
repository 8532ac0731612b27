import { screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { initAppInfo } from '@/core/app-info';
import { setAppInfo } from '@/features/location/location-state';

import { LandingScreen } from './landing-screen';

test('the customer can select a new location if the server has rejected the city of the previous location', async () => {
  initAppInfo();
  setAppInfo({ city: '', pincode: '560038' });
  await openScreen(LandingScreen, 'Landing', {
    responses: {
      '/migrateRN': { city: 'Bengaluru', pincode: '560038' },
      '/getAllLocalities': { countries: [], cities: [], localities: {} },
    },
  });
  await screen.findByTestId('getStarted');
});
