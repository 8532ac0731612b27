import type { Amount, Switch } from './server-values';

/** The one shape of a delivery address: saved, picked on a map, being edited or chosen at checkout. */
export interface AddressModel {
  /** Id on the server; the place id of an address that is not saved yet. */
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
  /** In the Gulf the chosen city. */
  city: string;
  postcode: string;
  country: string;
  country_id: string;
  region: string;
  /** Empty without a pin on the map. */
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

/** The address that the app delivers to. */
export interface SelectedAddress {
  id: string;
  latitude: string;
  longitude: string;
}

/** Form body that saves a billing address, in the order in which its fields travel. */
export type AddressPostDataModel = Record<string, string | number | boolean | undefined>;
