import type { AddressModel } from '@/core/records/address';

import { getAddressError, getTypedAddressError } from './address-draft';

const typed = {
  firstname: 'Asha',
  telephone: '9876543210',
  country_id: 'IN',
  street1: 'Lake View',
  street2: 'Main Road',
  postcode: '560038',
  street4: 'Indiranagar',
  city: 'Bengaluru',
};
const inDubai = { telephone: '501234567', country_id: 'AE', postcode: '999999', street4: 'Al Barsha', city: 'Dubai' };
const localities = { '560038': ['Indiranagar'], '560001': ['all'], '999999': ['Dubai::Al Barsha'] };

test.each<[what: string, change: Partial<AddressModel>, formError: string]>([
  ['accepts a complete address', {}, ''],
  ['reports only the first missing field', { firstname: '', street1: '' }, 'Name is Required'],
  ['rejects an incomplete pincode', { postcode: '5600' }, 'Pincode is incorrect'],
  ['reports an unserved pincode before a missing locality', { postcode: '110001', street4: '' }, "We don't serve to this pincode"],
  ['reports an unserved pincode before a missing city', { postcode: '110001', city: '' }, "We don't serve to this pincode"],
  ['reports a missing locality', { street4: '' }, 'Locality is required'],
  ['rejects a locality outside the pincode', { street4: 'Domlur' }, 'Please update locality'],
  ['accepts any locality of a fully served pincode', { postcode: '560001', street4: 'Domlur' }, ''],
  ['accepts a locality of the selected GCC city', inDubai, ''],
  ['rejects a locality of another GCC city', { ...inDubai, city: 'Sharjah' }, 'Please update locality'],
])('getTypedAddressError %s', (_, change, formError) =>
  expect(getTypedAddressError({ ...typed, ...change } as AddressModel, localities, change.country_id === 'AE')).toBe(formError),
);

test('an address from the map can have any pincode, but not an empty one', () => {
  expect(getAddressError({ ...typed, postcode: '5600' } as AddressModel)).toBe('');
  expect(getAddressError({ ...typed, postcode: '' } as AddressModel)).toBe('Pincode is required');
});
