/*
 * Renders the location label of the home header from state that is written directly to the store,
 * and checks when the selected address gives way to the pincode.
 */
import { screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { Experiments } from '@/analytics/experiment';
import { store } from '@/core/atoms';
import { selectedAddressWriteAtom, unsyncedAddressWriteAtom } from '@/state/addresses';
import { appDataWriteAtom } from '@/state/app-init';
import { locationInfoWriteAtom } from '@/state/location-info';
import { onboardingConfigWriteAtom } from '@/state/onboarding-config';

import { LocationInfo } from './delivery-location';

const address = { placeId: 'p1', poi: 'Lake House', village: 'Hesaraghatta', pincode: '560088', country_id: 'IN', lat: 13.1, lng: 77.4 };

// The first row has no locality, so only the pincodes are compared: 560088 equals the address's
// pincode, and the address stays. In the second row, 400050 differs from 560088, so the address is
// ignored and the pincode becomes the label.
test.each([
  ['the selected address, even if the delivery location has no locality', { pincode: '560088' }, 'Lake House'],
  ['the pincode if the selected address is outside the delivery location', { pincode: '400050', locality: 'Bandra West' }, '400050'],
])('the header of the home screen shows %s', async (_, location, label) => {
  jest.spyOn(Experiments.geoLocationOnboarding, 'isNewVariant').mockReturnValue(true);
  store.set(onboardingConfigWriteAtom, { country: 'IN', is_geo_location_enabled: true } as never);
  store.set(appDataWriteAtom, { data: { country: 'IN' }, merge: false });
  // The spread comes last, so that the second row's locality replaces the empty default.
  store.set(locationInfoWriteAtom, { locality: '', ...location });
  store.set(unsyncedAddressWriteAtom, address);
  store.set(selectedAddressWriteAtom, { id: 'p1', latitude: '13.1', longitude: '77.4' });
  await openScreen(() => <LocationInfo numberOfLines={1} color="white" />, 'Terms');
  expect(screen.getByText(label)).toBeTruthy();
});
