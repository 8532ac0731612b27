import type { Amount } from './server-values';

/** The delivery location that the shopper chose. In the Gulf `subcity` is the chosen city. */
export interface LocationInfo {
  city: string;
  country: string;
  locality: string;
  pincode: string;
  subcity: string;
  geoLat: string;
  geoLng: string;
}

/** What the location service knows of a point. */
export interface ServiceablePlace {
  lat?: Amount;
  lng?: Amount;
  city?: string;
  city_alias?: string;
  subcity?: string;
  locality?: string;
  pincode?: Amount;
  country_id?: string;
  /** The country's name. */
  area?: string;
  formattedAddress?: string;
  houseNumber?: string;
  houseName?: string;
  poi?: string;
  street?: string;
  landmark?: string;
  subLocality?: string;
  subSubLocality?: string;
  village?: string;
  /** Added by the app: where the point came from. */
  placeId?: string;
  entity_id?: string;
}

export interface ServiceabilityResult {
  isServiceableLocation?: boolean;
  canRedirectToHome?: boolean;
  needGeoTagCorrection?: boolean;
  data?: ServiceablePlace;
}

export interface AddressSearchResult {
  placeId?: string;
  locality?: string;
  formattedAddress?: string;
  lat?: Amount;
  lng?: Amount;
  countryCode?: string;
}

export interface ReverseGeocodeModel {
  locality?: string;
  city?: string;
  pincode?: number;
  countryCode: string;
  state?: string;
  lat: Amount;
  lng: Amount;
  formattedAddress?: string;
  area?: string;
  street: string;
  subcity: string;
}

/** City to pincode to locality names; `["all"]` serves every locality. */
export type CityPincodeLocalitiesMap = Record<string, Record<string, string[]>>;

export interface Country {
  code: string;
  name: string;
}

/** Every place that the shop serves in one country. */
export interface LocalitiesCatalogue {
  country?: string;
  /** Names in the Gulf, `{label: name}` records in India. */
  cities?: (string | Record<string, string>)[];
  countries?: Country[];
  localities?: CityPincodeLocalitiesMap;
  locality_alias?: Record<string, string>;
  prefix_match_length?: number;
  ftu_banner?: string;
  carousel?: unknown[];
  token?: string;
}

/** A place that no store serves: a found place, or as much as is known of it. */
export type NonServiceableLocation = ServiceablePlace;

export interface GeoPoint {
  lat: string;
  lng: string;
}

