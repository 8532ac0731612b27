import {
  getCityFromPincode,
  getCountryCodeFromCountry,
  getGCCLocalities,
  getLocalitiesFromPincodeMap,
  getPincodeForGCC,
  getStoreInfoFromPincode,
  getValidLocalityForReverseGeocodeData,
  isGCCPincode,
  isValidLocation,
  isValidPincode,
} from './location-rules';

const india = {
  Bengaluru: { '560001': ['all'], '560100': ['Begur', 'Hill View'] },
  Hosur: { '560100': ['Attibele'], '635109': [] },
};
const uae = { Dubai: { '999999': ['Dubai::Al Barsha', 'Sharjah::Al Majaz', 'Marina', 'Dubai::'] } };

test('isGCCPincode() returns true only for the placeholder pincodes of GCC countries', () => {
  expect(['999999', 999998, 999997, '560001', '', null].map(isGCCPincode)).toEqual([true, true, false, false, false, false]);
});

test('getPincodeForGCC() returns the placeholder pincode of a GCC country', () => {
  expect(['AE', 'OM', 'IN', undefined].map(getPincodeForGCC)).toEqual([999999, 999998, 0, 0]);
});

test('a valid pincode has exactly six digits', () => {
  expect(['560001', '56001', '5600011', '56000 ', '56000a', '560001\n'].map(isValidPincode)).toEqual([
    true,
    false,
    false,
    false,
    false,
    false,
  ]);
});

test('getCountryCodeFromCountry() ignores the case of a country name', () => {
  expect(['UNITED ARAB EMIRATES', 'Oman', 'india', 'Nepal'].map(getCountryCodeFromCountry)).toEqual(['AE', 'OM', 'IN', '']);
});

const lookup = { cityPincodeLocalitiesMap: india, pincode: 560100 };

test('getCityFromPincode() returns the first city that contains the pincode', () => {
  expect(getCityFromPincode(lookup)).toBe('Bengaluru');
  expect(getCityFromPincode({ ...lookup, pincode: 635109 })).toBe('Hosur');
  expect(getCityFromPincode({ ...lookup, cityPincodeLocalitiesMap: null })).toBe('');
});

test('getStoreInfoFromPincode() returns the last city that contains the pincode', () => {
  expect(getStoreInfoFromPincode(lookup)).toEqual({ pincode: 560100, localities: ['Attibele'], city: 'Hosur' });
  const nothing = { pincode: null, localities: null, city: null };
  expect(getStoreInfoFromPincode({ ...lookup, pincode: '560100' as unknown as number })).toEqual(nothing);
  expect(getStoreInfoFromPincode({ ...lookup, pincode: 1 })).toEqual(nothing);
});

test('returns the localities of a GCC city, including those that belong to no particular city', () => {
  const request = { cityPincodeLocalitiesMap: uae, countryCode: 'AE', city: 'dubai' };
  expect(getGCCLocalities(request)).toEqual(['Al Barsha', 'Marina']);
  expect(getGCCLocalities({ ...request, city: undefined })).toEqual(['Marina']);
  expect(getGCCLocalities({ ...request, countryCode: 'IN' })).toEqual([]);
  expect(getGCCLocalities({ ...request, cityPincodeLocalitiesMap: {} })).toEqual([]);
  expect(getLocalitiesFromPincodeMap({ city: 'Hosur', pincode: 1, pincodeLocalitiesMap: india.Hosur })).toEqual([]);
});

test.each([
  ['served in any locality of a fully served pincode', { city: 'Bengaluru', pincode: '560001', locality: '' }, india, true],
  ['served if its locality is in the list, in any letter case', { city: 'Bengaluru', pincode: 560100, locality: 'BEGUR' }, india, true],
  ['not served if its locality is no longer in the list', { city: 'Bengaluru', pincode: 560100, locality: 'Attibele' }, india, false],
  ['not served if its pincode has no localities', { city: 'Hosur', pincode: 635109, locality: '' }, india, false],
  ['not served if its city is unknown', { city: 'Pune', pincode: 560001, locality: '' }, india, false],
  ['not served without a city', { city: '', pincode: 560001, locality: '' }, india, false],
  ['served if its GCC city has the locality', { city: 'Dubai', subcity: 'sharjah', pincode: 999999, locality: 'al majaz' }, uae, true],
  ['not served if its GCC locality is given without a subcity', { city: 'Dubai', pincode: 999999, locality: 'Al Majaz' }, uae, false],
  ['assumed to be served if the list of served localities is missing', { city: '', pincode: '', locality: '' }, null, true],
])('a location is %s', (_what, location, cityPincodeMap, isServed) => {
  expect(isValidLocation({ ...location, cityPincodeMap })).toBe(isServed);
});

test.each([
  ['hill view', 'Hill View'],
  ['Hillview', 'Hill View'],
  ['HSR', 'Begur'],
  ['Begumpet', 'Begur'],
  ['Beg', null],
  ['Elsewhere', null],
  [undefined, null],
])('maps the geocoded name %j to the locality %j', (localityFromApi, locality) => {
  const request = {
    klvLocalities: ['Begur', 'Hill View'],
    localityAliases: { HSR: 'Begur', Hillview: 'Begur', Elsewhere: 'Not served' },
    localityFromApi,
    prefixMatchLength: 4,
  };
  expect(getValidLocalityForReverseGeocodeData(request)).toBe(locality);
  expect(getValidLocalityForReverseGeocodeData({ ...request, klvLocalities: ['all'] })).toBe('all');
});

test('without a prefix length, a geocoded name does not match a locality by its first letters', () => {
  const request = { klvLocalities: ['Begur'], localityAliases: {}, localityFromApi: 'Begu', prefixMatchLength: 0 };
  expect(getValidLocalityForReverseGeocodeData(request)).toBeNull();
});
