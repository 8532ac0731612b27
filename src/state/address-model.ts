import { ALL_LOCALITY, AddressLabels, validateIsGCC } from '@/core/constants';
import { isGCCPincode } from '@/core/location-rules';
import type { AddressModel as Address, AddressPostDataModel as AddressForm } from '@/core/records/address';
import type { LocationInfo, GeocodedLocation } from '@/core/records/location';
import { isRecord } from '@/core/records/server-values';
import { isDigits, nullSafeToString, toStringSafe } from '@/core/texts';
import { CustomIconNames } from '@/design-system/icon-names';

type Maybe<T> = T | null | undefined;

/** An address from the server, which may have fewer fields than an `AddressModel`. */
type AddressItem = Record<string, unknown>;

const TEXT_FIELDS = [
  'address_label',
  'firstname',
  'flat_no',
  'block_name',
  'street1',
  'street2',
  'street3',
  'street4',
  'city',
  'postcode',
] as const;

export function AddressModel({ '@attributes': attributes, ...item }: AddressItem): Address {
  return {
    ...item,
    ...Object.fromEntries(TEXT_FIELDS.map((field) => [field, toStringSafe(item[field])])),
    default: isRecord(attributes) && attributes.default === '1',
  } as Address;
}

export const hasMapPin = ({ geo_lat, geo_lng }: Address): boolean => Boolean(geo_lat && geo_lng);

/** Returns the label of a location. Skips a house name that consists of digits: despite its name, `isDigits` returns false for it. */
export function getAddressLabel(place: GeocodedLocation): string {
  return (
    place.poi ||
    (isDigits(place.houseName) && place.houseName) ||
    place.subSubLocality ||
    place.subLocality ||
    place.locality ||
    place.city_alias ||
    ''
  );
}

/** Converts a location to address fields. Returns no recipient and no `entity_id`, so that an edited address keeps its own. */
export function mapReverseGeocodeForEditAddress(place: GeocodedLocation) {
  return {
    address_label: getAddressLabel(place) || AddressLabels.HOME,
    block_name: '',
    city: (isGCCPincode(place.pincode) ? place.subcity : place.city) || '',
    country: place.area || '',
    country_id: place.country_id || '',
    flat_no: place.houseNumber || '',
    postcode: nullSafeToString(place.pincode),
    street1: place.houseName || place.poi || '',
    street2: place.street || '',
    street3: place.landmark || place.subSubLocality || place.subLocality || '',
    street4: place.locality || place.subLocality || place.subSubLocality || place.village || '',
    street: place.street || '',
    address_line: place.formattedAddress || place.street || '',
    geo_lat: nullSafeToString(place.lat),
    geo_lng: nullSafeToString(place.lng),
    placeId: place.placeId,
  } satisfies Partial<Address>;
}

export function mapReverseGeocodeToAddress(place: GeocodedLocation): Address {
  return {
    ...mapReverseGeocodeForEditAddress(place),
    entity_id: place.entity_id || place.placeId || '',
    default: false,
    firstname: '',
    region: '',
    telephone: '',
  };
}

interface SaveOptions {
  newAddress?: boolean;
  saveInAddressBook?: boolean;
  oldAddressSave?: boolean;
}

/** Returns the form fields for saving an address. The server expects each street line twice, such as `street1` and `street[0]`. */
export function AddressPostDataModel(address: Address, options?: SaveOptions): AddressForm {
  return {
    dummy: 'param',
    'billing[city]': address.city,
    'billing[country]': address.country,
    'billing[country_id]': address.country_id,
    'billing[firstname]': address.firstname,
    'billing[postcode]': address.postcode,
    'billing[flat_no]': address.flat_no,
    'billing[block_name]': address.block_name || '',
    'billing[street1]': address.street1,
    'billing[street2]': address.street2,
    'billing[street4]': address.street4,
    'billing[telephone]': address.telephone,
    'billing[mobile]': address.telephone,
    'billing[address_label]': address.address_label,
    'billing[default]': address.default,
    'billing[same_as_billing]': 1,
    'billing[new_address]': Boolean(options?.newAddress),
    'billing[save_in_address_book]': options?.saveInAddressBook ? 1 : 0,
    'billing[old_address_save]': options?.oldAddressSave ? 1 : 0,
    'billing[street][0]': address.street1,
    'billing[street][1]': address.street2,
    'billing[street3]': address.street3 || '',
    'billing[street][2]': address.street3 || '',
    'billing[street][3]': address.street4,
    'billing[billing_address_id]': address.entity_id,
    'billing[geo_lat]': address.geo_lat || '',
    'billing[geo_lng]': address.geo_lng || '',
    ...(!options?.newAddress && { billing_address_id: address.entity_id }),
    ...(address.email && { 'billing[email]': address.email }),
  };
}

/** Checks whether the flat, the block or one of the first three street lines has changed. The map pin may then be wrong. */
export function isAddressBasicDetailsEdited({
  oldAddress,
  newAddress,
}: {
  oldAddress: Maybe<Address>;
  newAddress: Maybe<Address>;
}): boolean {
  if (!oldAddress || !newAddress) return false;
  const fields = ['flat_no', 'block_name', 'street1', 'street2', 'street3'] as const;
  return fields.some((field) => oldAddress[field] !== newAddress[field]);
}

export function filterAddressByCountry({
  addresses,
  countryCode,
}: {
  addresses: Maybe<readonly Address[]>;
  countryCode: string;
}): Address[] {
  return (addresses ?? []).filter((address) => address.country_id === countryCode);
}

export function filterAddressById({ addresses, id }: { addresses: readonly Address[]; id: string }): Address | undefined {
  return addresses.find((address) => address.entity_id === id);
}

export function filterDefaultAddress(addresses: readonly Address[]): Address | undefined {
  return addresses.find((address) => address.default);
}

/** Formats an address on one line. */
export function getAddressString({
  address,
  isGCC = validateIsGCC(address?.country_id) || isGCCPincode(address?.postcode),
  showFullAddress = true,
}: {
  address: Maybe<Address>;
  isGCC?: boolean;
  showFullAddress?: boolean;
}): string {
  if (!address) return '';
  const { flat_no: flat, block_name: block, street1, street2, street3, street4, city, postcode } = address;
  const house = [flat, block].filter(Boolean).join(' ');
  const lines = showFullAddress ? [house, street1, street2, street3, street4, city] : [house, street1, street4];
  const text = lines.filter(Boolean).join(', ');
  // GCC countries have one pincode for the whole country, so the pincode is left out.
  return [text, showFullAddress && !isGCC && postcode].filter(Boolean).join(' - ');
}

/** Formats an address on one line, after the recipient's name. */
export const getAddressWithName = (address: Address): string =>
  [address.firstname, getAddressString({ address })].filter(Boolean).join(', ');

export function getAddressIconName({ address }: { address: Maybe<Address> }) {
  const label = toStringSafe(address?.address_label).toLowerCase();
  if (label === AddressLabels.HOME.toLowerCase()) return CustomIconNames.HOME_ALT;
  return label === AddressLabels.WORK.toLowerCase() ? CustomIconNames.BUILDING : CustomIconNames.LOCATION_FILL;
}

export function filterAddressBySearchKey(addresses: readonly Address[], key: string): Address[] {
  if (!key) return [];
  const searchText = key.toLowerCase();
  const fields = ['street1', 'street2', 'street3', 'street4', 'address_label', 'flat_no', 'postcode', 'city'] as const;
  return addresses.filter((address) => fields.some((field) => toStringSafe(address[field]).toLowerCase().includes(searchText)));
}

/** Returns an address with the pincode and locality of the delivery location, preferably one with a map pin. */
export function getMatchingAddress({
  addresses,
  locationInfo,
}: {
  addresses: readonly Address[];
  locationInfo: LocationInfo;
}): Address | undefined {
  const { pincode, locality } = locationInfo;
  const candidates = addresses.filter(
    (address) => address.postcode === pincode && (locality === ALL_LOCALITY || address.street4 === locality),
  );
  return candidates.find(hasMapPin) ?? candidates[0];
}
