import { store } from '@/core/atoms';

import { getAllLocalitiesWriteAtom } from './localities';
import { getLocationOfSavedAddress } from './saved-address-location';

test.each([
  ['the first city', 'Begur', 'Bengaluru'],
  ['the second one', 'Attibele', 'Hosur'],
  ['neither', 'Old Town', 'Bengaluru'],
])('city of an address whose pincode belongs to two cities, with its locality in %s', (_, street4, city) => {
  store.set(getAllLocalitiesWriteAtom, {
    country: 'IN',
    localities: { Bengaluru: { 560100: ['Begur'] }, Hosur: { 560100: ['Attibele'] } },
  });
  expect(getLocationOfSavedAddress({ postcode: '560100', street4, city: 'Bangalore' } as never).city).toBe(city);
});
