import { AppStrings } from '@/core/app-strings';
import { AddressLabels } from '@/core/constants';
import { isValidPincode } from '@/core/location-rules';
import { randomBelow } from '@/core/random-number';
import type { AddressModel } from '@/core/records/address';
import type { AppInitData } from '@/core/records/app-init';
import { isValidEmail, isValidPhoneNumber } from '@/features/account/contact-rules';

import { validateLocality } from './find-checkout-address';

const texts = AppStrings.address.validations;

export const defaultAddressState: Readonly<AddressModel> = {
  default: false,
  entity_id: '',
  address_label: '',
  block_name: '',
  city: '',
  country: '',
  country_id: '',
  firstname: '',
  flat_no: '',
  postcode: '',
  region: '',
  street1: '',
  street2: '',
  street3: '',
  street4: '',
  street: '',
  telephone: '',
  address_line: '',
  geo_lat: '',
  geo_lng: '',
  email: '',
};

type Rule = [isInvalid: boolean, text: string];

/** Returns the first validation error, or an empty string. `rulesOfPincode` adds rules for a pincode that the customer typed. */
export function getAddressError(address: AddressModel, rulesOfPincode: Rule[] = []): string {
  const { firstname, telephone, country_id, email, street1, street2, postcode, street4, city } = address;
  const rules: Rule[] = [
    [!firstname, texts.NAME_REQUIRED],
    [!telephone, texts.MOBILE_REQUIRED],
    [!isValidPhoneNumber(telephone, country_id), texts.MOBILE_INCORRECT],
    [Boolean(email) && !isValidEmail(email ?? ''), 'Please enter valid Email ID'],
    [!street1, texts.BUILDING_REQUIRED],
    [!street2, texts.STREET_REQUIRED],
    [!postcode, texts.PINCODE_REQUIRED],
    ...rulesOfPincode,
    [!street4, texts.LOCALITY_REQUIRED],
    [!city, texts.CITY_REQUIRED],
  ];
  return rules.find(([isInvalid]) => isInvalid)?.[1] ?? '';
}

/** Like `getAddressError`, but the pincode and the locality must also be serviceable. */
export function getTypedAddressError(address: AddressModel, localities: AppInitData['locality_info'], isGCC: boolean): string {
  const isUnserved = !isGCC && !localities?.[address.postcode]?.length;
  const formError = getAddressError(address, [
    [!isValidPincode(address.postcode), texts.PINCODE_INCORRECT],
    [isUnserved, texts.WE_DO_NOT_SERVE_TO_THIS_PINCODE],
  ]);
  return formError || (validateLocality(localities, address) ? '' : texts.UPDATE_LOCALITY);
}

const ID_LIMIT = 9_592_691;
/** Returns a temporary ID, used until the server assigns one. */
export const createAddressId = (): string => String(randomBelow(ID_LIMIT));

export const isCustomLabel = (label: string): boolean => label !== AddressLabels.HOME && label !== AddressLabels.WORK;

/**
 * Returns true if an address is new, or if an edit changed its locality or pincode (in GCC countries, its locality or
 * city). A saved pin is then no longer valid.
 */
export function hasAreaChanged(saved: AddressModel | null, { city, postcode, street4 }: AddressModel, isGCC: boolean): boolean {
  if (!saved || saved.street4 !== street4) return true;
  return isGCC ? saved.city !== city : saved.postcode !== postcode;
}
