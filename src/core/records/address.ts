import { asAmount, asFilledDigits, asId, asOneOrMore, asRecord, asSwitch, asText, orNone } from './readers';
import type { Amount, Switch } from './server-values';

/** A delivery address in any state: saved, selected on a map, being edited or selected in the checkout. */
export interface AddressModel {
  /** ID on the server. If the address isn't saved yet, the place ID of its search result or an ID that the app has created. */
  entity_id: string;
  default: boolean;
  address_label: string;
  firstname: string;
  telephone: string;
  email?: string;
  flat_no: string;
  block_name: string;
  street1: string;
  street2: string;
  street3: string;
  /** The locality. */
  street4: string;
  /** In Gulf countries, the selected city. */
  city: string;
  postcode: string;
  country: string;
  country_id: string;
  region: string;
  /** Empty if the address has no map pin. */
  geo_lat: string;
  geo_lng: string;
  correct_geolocation?: Switch;
  suggested_lat?: Amount;
  suggested_lng?: Amount;
  isNearest?: boolean;
  placeId?: string;
  address_line?: string;
  street?: string;
  isSavedAddress?: boolean;
}
const asFlag = (value: unknown) => value === true || undefined;
export const asAddress = asRecord<AddressModel>(
  {
    entity_id: asText,
    default: (value) => value === true,
    address_label: asFilledDigits,
    firstname: asFilledDigits,
    telephone: asFilledDigits,
    email: asText,
    flat_no: asFilledDigits,
    block_name: asFilledDigits,
    street1: asFilledDigits,
    street2: asFilledDigits,
    street3: asFilledDigits,
    street4: asFilledDigits,
    city: asFilledDigits,
    postcode: asFilledDigits,
    country: asFilledDigits,
    country_id: asFilledDigits,
    region: asFilledDigits,
    geo_lat: asFilledDigits,
    geo_lng: asFilledDigits,
    correct_geolocation: asSwitch,
    suggested_lat: asAmount,
    suggested_lng: asAmount,
    isNearest: asFlag,
    placeId: asText,
    address_line: asText,
    street: asText,
    isSavedAddress: asFlag,
  },
  ['entity_id'],
);

/** The customer's saved addresses. */
export const asAddressBook = asRecord(
  {
    item: orNone(asOneOrMore(asAddress)),
    /** ID of the current address. If the request contains coordinates, this is the address nearest to them. */
    current_address_id: asId,
  },
  ['item'],
);

/** The delivery address selected in the app. */
export interface SelectedAddress {
  id: string;
  latitude: string;
  longitude: string;
}
export const asSelectedAddress = asRecord<SelectedAddress>({ id: asText, latitude: asFilledDigits, longitude: asFilledDigits }, ['id']);

/** Form data for saving a billing address, in the order in which the fields are sent. */
export type AddressPostDataModel = Record<string, string | number | boolean | undefined>;
