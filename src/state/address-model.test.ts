/*
 * Tests the address functions with one server address, `home`, that most cases reuse or vary by
 * spreading it. The cases cover reading an address, formatting and labelling it, converting a map
 * location, building the form for saving, and searching or matching in a list. Because the fixture
 * is shared, a changed field in it affects expected values in many tests.
 */
import type { AddressModel as Address } from '@/core/records/address';
import type { LocationInfo } from '@/core/records/location';

import {
  AddressModel,
  AddressPostDataModel,
  filterAddressBySearchKey,
  getAddressIconName,
  getAddressLabel,
  getAddressString,
  getMatchingAddress,
  isAddressBasicDetailsEdited,
  mapReverseGeocodeForEditAddress,
  mapReverseGeocodeToAddress,
} from './address-model';

/**
 * Mixes numbers, null and an empty object to exercise the conversion to text. It has a latitude
 * but no longitude, so it counts as an address without a map pin, which the matching test relies
 * on.
 */
const home = AddressModel({
  '@attributes': { default: '1' },
  entity_id: '501',
  address_label: 'HOME',
  flat_no: 12,
  block_name: 'B',
  street1: 'Lake View',
  street2: null,
  street3: {},
  street4: 'Begur',
  city: 'Bengaluru',
  postcode: 560100,
  telephone: '9876543210',
  geo_lat: '12.9',
});

test('converts the text fields of a server address to strings, and its default flag to a boolean', () => {
  expect(home).toMatchObject({ default: true, flat_no: '12', street2: '', street3: '', postcode: '560100', geo_lat: '12.9' });
  expect(home).not.toHaveProperty('@attributes');
  // Only the text '1' marks a default address. The number 1 does not, and null attributes are
  // accepted.
  expect([{ default: '0' }, { default: 1 }, null].map((attributes) => AddressModel({ '@attributes': attributes }).default)).toEqual([
    false,
    false,
    false,
  ]);
});

test.each([
  ['with all fields', home, {}, '12 B, Lake View, Begur, Bengaluru - 560100'],
  [
    'with only the house, the first street line and the locality in the short form',
    home,
    { showFullAddress: false },
    '12 B, Lake View, Begur',
  ],
  ['without the pincode in GCC countries', home, { isGCC: true }, '12 B, Lake View, Begur, Bengaluru'],
  [
    'without the pincode if the country of the address is a GCC country',
    { ...home, country_id: 'AE' },
    { isGCC: undefined },
    '12 B, Lake View, Begur, Bengaluru',
  ],
  ['as the pincode if all other fields are empty', AddressModel({ postcode: '560100' }), {}, '560100'],
  ['as an empty text in the short form if there is only a pincode', AddressModel({ postcode: '560100' }), { showFullAddress: false }, ''],
  ['as an empty text if there is no address', undefined, {}, ''],
])('formats an address on one line: %s', (_what, address, options, text) => {
  // The options are spread after `isGCC: false`, so a row can replace it. A row with `isGCC:
  // undefined` makes the parameter's default apply, which works the value out from the address,
  // here from the country 'AE'.
  expect(getAddressString({ address, isGCC: false, ...options })).toBe(text);
});

// The house name '12' is skipped because it has digits only, so the next filled field is used,
// while '12b' is accepted.
test.each([
  [{ poi: 'Mall', houseName: 'Lake View' }, 'Mall'],
  [{ houseName: '12b', locality: 'Begur' }, '12b'],
  [{ houseName: '12', locality: 'Begur' }, 'Begur'],
  [{ houseName: '12', city_alias: 'Bangalore' }, 'Bangalore'],
  [{}, ''],
])('labels the location %j as %j', (place, label) => {
  expect(getAddressLabel(place)).toBe(label);
});

/**
 * The pincode 999998 is treated as a GCC pincode, so the city of the address comes from `subcity`,
 * here 'Seeb'.
 */
const place = { placeId: 'p1', pincode: 999998, city: 'Muscat', subcity: 'Seeb', subLocality: 'Al Hail', lat: 23.6, lng: 0 };

test('mapReverseGeocodeToAddress() creates an address from a location', () => {
  // The location has no point of interest, house name or locality, so the label, `street3` and
  // `street4` all fall back to the sublocality 'Al Hail'. The place ID serves as the address ID.
  expect(mapReverseGeocodeToAddress(place)).toMatchObject({
    entity_id: 'p1',
    address_label: 'Al Hail',
    city: 'Seeb',
    postcode: '999998',
    street3: 'Al Hail',
    street4: 'Al Hail',
    geo_lat: '23.6',
    geo_lng: '',
    firstname: '',
  });
  // Outside the GCC countries the city itself is used.
  expect(mapReverseGeocodeToAddress({ ...place, pincode: '560100' }).city).toBe('Muscat');
  expect(mapReverseGeocodeToAddress({}).address_label).toBe('Home');
});

test('a new location for an edited address keeps its ID and recipient', () => {
  // The spread order is the point: location fields replace those of the address, and fields that
  // the function doesn't return, such as the ID and telephone, survive.
  const edited = { ...home, ...mapReverseGeocodeForEditAddress(place) };
  expect(edited).toMatchObject({ entity_id: '501', telephone: '9876543210', default: true, city: 'Seeb', block_name: '' });
});

test('creates the form fields for saving an address', () => {
  // The empty email and the `newAddress` option each leave out one optional field, which the last
  // two checks of this form confirm.
  const form = AddressPostDataModel({ ...home, email: '' }, { newAddress: true, saveInAddressBook: true });
  expect(form).toMatchObject({
    'billing[new_address]': true,
    'billing[save_in_address_book]': 1,
    'billing[old_address_save]': 0,
    'billing[mobile]': '9876543210',
    'billing[street][3]': 'Begur',
    'billing[geo_lng]': '',
    'billing[billing_address_id]': '501',
  });
  expect(form).not.toHaveProperty('billing_address_id');
  expect(form).not.toHaveProperty('billing[email]');

  // Without options and with an email, both optional fields are present: 27 fixed keys and 2
  // optional ones make 29. The slices also pin down the order of the keys.
  const keys = Object.keys(AddressPostDataModel({ ...home, email: 'asha@mail.test' }));
  expect(keys).toHaveLength(29);
  expect(keys.slice(20, 23)).toEqual(['billing[street][1]', 'billing[street3]', 'billing[street][2]']);
  expect(keys.slice(-2)).toEqual(['billing_address_id', 'billing[email]']);
});

/**
 * Adds the longitude that `home` lacks, so this address has a map pin. Pincode and `street4` stay
 * the same in both.
 */
const office = { ...home, entity_id: '502', address_label: 'Office', street1: 'Tech Park', geo_lng: '77.6' } as Address;
const addresses = [home, office];

test('the search text finds addresses that contain it', () => {
  expect(filterAddressBySearchKey(addresses, 'park')).toEqual([office]);
  expect(filterAddressBySearchKey(addresses, '')).toEqual([]);
});

test('the label of an address decides its icon', () => {
  expect(addresses.map((address) => getAddressIconName({ address }))).toEqual(['home-alt', 'location-fill']);
});

test('getMatchingAddress() finds an address by pincode and locality', () => {
  const locationInfo = { pincode: '560100', locality: 'all' } as LocationInfo;
  // The locality 'all' accepts both addresses, and the second one wins because it has a map pin.
  // With `home` alone, the first candidate is returned even without a pin.
  expect(getMatchingAddress({ addresses, locationInfo })).toBe(office);
  expect(getMatchingAddress({ addresses: [home], locationInfo })).toBe(home);
  // The locality is compared exactly, so 'begur' does not match 'Begur'.
  expect(getMatchingAddress({ addresses, locationInfo: { ...locationInfo, locality: 'begur' } })).toBeUndefined();
});

test('isAddressBasicDetailsEdited returns true for a new block, but not for a new locality or recipient', () => {
  expect(isAddressBasicDetailsEdited({ oldAddress: home, newAddress: { ...home, street4: 'HSR', firstname: 'Asha' } })).toBe(false);
  expect(isAddressBasicDetailsEdited({ oldAddress: home, newAddress: { ...home, block_name: 'C' } })).toBe(true);
  expect(isAddressBasicDetailsEdited({ oldAddress: null, newAddress: home })).toBe(false);
});
