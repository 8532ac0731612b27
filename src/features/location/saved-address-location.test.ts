import { store } from '@/core/atoms';

import { getAllLocalitiesWriteAtom } from './localities';
import { getLocationOfSavedAddress } from './saved-address-location';

test.each([
  ['the first city if only the first city has the locality', 'Begur', 'Bengaluru'],
  ['the second city if only the second city has the locality', 'Attibele', 'Hosur'],
  ['the first city if neither city has the locality', 'Old Town', 'Bengaluru'],
])('a saved address with a pincode in two cities belongs to %s', (_, street4, city) => {
  store.set(getAllLocalitiesWriteAtom, {
    country: 'IN',
    localities: { Bengaluru: { 560100: ['Begur'] }, Hosur: { 560100: ['Attibele'] } },
  });
  expect(getLocationOfSavedAddress({ postcode: '560100', street4, city: 'Bangalore' } as never).city).toBe(city);
});
