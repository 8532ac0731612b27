import { asAmount, asStringifiedOrEmpty, asId, asOneOrMore, asRecord, asFlag, asText, orEmptyList } from './readers';
import type { Amount, Flag } from './server-values';

/** A delivery address in any state: saved, selected on a map, being edited or selected in the checkout. */
export interface AddressModel {
  /** ID on the server. An address that isn't saved yet has a temporary ID or none. */
  entity_id: string;
  default: boolean;
  address_label: string;
  firstname: string;
  telephone: string;
  email?: string;
  flat_no: string;
  block_name: string;
  /** The building. */
  street1: string;
  /** The street. */
  street2: string;
  /** The landmark. */
  street3: string;
  /** The locality. */
  street4: string;
  /** The city. In GCC countries, `LocationInfo` contains this city as `subcity`. */
  city: string;
  postcode: string;
  country: string;
  country_id: string;
  region: string;
  /** Empty if the address has no map pin. */
  geo_lat: string;
  geo_lng: string;
  /** On if the map pin is wrong and the customer has to correct it. */
  correct_geolocation?: Flag;
  /** The latitude that the server suggests if the map pin is wrong. */
  suggested_lat?: Amount;
  suggested_lng?: Amount;
  /** True for the address that the server returns as the current one. If the request contained coordinates, it is close to them. */
  isNearest?: boolean;
  /** ID of the search result from which the address was created, or an ID that the app sets, such as `CURRENT_LOCATION_ID`. */
  placeId?: string;
  /** The whole address as one text, if it was created from a geocoded location. */
  address_line?: string;
  street?: string;
  /** True for a saved address whose new map pin is not saved on the server yet. */
  isSavedAddress?: boolean;
}
const asTrueOrMissing = (value: unknown) => value === true || undefined;
export const asAddress = asRecord<AddressModel>(
  {
    entity_id: asText,
    default: (value) => value === true,
    address_label: asStringifiedOrEmpty,
    firstname: asStringifiedOrEmpty,
    telephone: asStringifiedOrEmpty,
    email: asText,
    flat_no: asStringifiedOrEmpty,
    block_name: asStringifiedOrEmpty,
    street1: asStringifiedOrEmpty,
    street2: asStringifiedOrEmpty,
    street3: asStringifiedOrEmpty,
    street4: asStringifiedOrEmpty,
    city: asStringifiedOrEmpty,
    postcode: asStringifiedOrEmpty,
    country: asStringifiedOrEmpty,
    country_id: asStringifiedOrEmpty,
    region: asStringifiedOrEmpty,
    geo_lat: asStringifiedOrEmpty,
    geo_lng: asStringifiedOrEmpty,
    correct_geolocation: asFlag,
    suggested_lat: asAmount,
    suggested_lng: asAmount,
    isNearest: asTrueOrMissing,
    placeId: asText,
    address_line: asText,
    street: asText,
    isSavedAddress: asTrueOrMissing,
  },
  ['entity_id'],
);

/** The customer's saved addresses. */
export const asAddressBook = asRecord(
  {
    item: orEmptyList(asOneOrMore(asAddress)),
    /** ID of the current address or, if the request contains coordinates, of a saved address close to them. */
    current_address_id: asId,
  },
  ['item'],
);

/** The selected delivery address. The coordinates are empty if it has no map pin. */
export interface SelectedAddress {
  id: string;
  latitude: string;
  longitude: string;
}
export const asSelectedAddress = asRecord<SelectedAddress>(
  { id: asText, latitude: asStringifiedOrEmpty, longitude: asStringifiedOrEmpty },
  ['id'],
);

/** Form data for saving a delivery address, in the order in which the fields are sent. */
export type AddressPostDataModel = Record<string, string | number | boolean | undefined>;
