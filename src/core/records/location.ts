import { CountryCodes } from '../constants';
import {
  asAmount,
  asBoolean,
  asStringifiedOrEmpty,
  asTextOrEmpty,
  asListOf,
  asMapOf,
  asNumber,
  asRecord,
  asText,
  type Reader,
} from './readers';
import type { Amount } from './server-values';

const SERVED_COUNTRIES: readonly unknown[] = [CountryCodes.IN, CountryCodes.AE, CountryCodes.OM];
/**
 * Returns an empty string for a country that isn't served. If the app-init request contains no country, the server determines
 * one. With a country that isn't served, the server would reject the request at every launch.
 */
export const asServedCountry = (value: unknown): string => (SERVED_COUNTRIES.includes(value) ? (value as string) : '');

/** The customer's delivery location. In GCC countries, `subcity` is the selected city. */
export interface LocationInfo {
  city: string;
  country: string;
  locality: string;
  pincode: string;
  subcity: string;
  geoLat: string;
  geoLng: string;
}
export const asLocationInfo = asRecord<LocationInfo>({
  city: asTextOrEmpty,
  country: asServedCountry,
  locality: asTextOrEmpty,
  pincode: asStringifiedOrEmpty,
  subcity: asTextOrEmpty,
  geoLat: asStringifiedOrEmpty,
  geoLng: asStringifiedOrEmpty,
});

/** The address data that the location service returns for a point on the map. */
export interface GeocodedLocation {
  lat?: Amount;
  lng?: Amount;
  city?: string;
  city_alias?: string;
  subcity?: string;
  locality?: string;
  pincode?: Amount;
  country_id?: string;
  /** The name of the country. */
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
  /** ID of the search result for the point, or an ID that the app sets, such as `CURRENT_LOCATION_ID`. */
  placeId?: string;
  /** ID for an address that is created from this location. If it is missing, the address gets the `placeId`. */
  entity_id?: string;
}
export const asGeocodedLocation = asRecord<GeocodedLocation>({
  lat: asAmount,
  lng: asAmount,
  city: asText,
  city_alias: asText,
  subcity: asText,
  locality: asText,
  pincode: asAmount,
  country_id: asText,
  area: asText,
  formattedAddress: asText,
  houseNumber: asText,
  houseName: asText,
  poi: asText,
  street: asText,
  landmark: asText,
  subLocality: asText,
  subSubLocality: asText,
  village: asText,
  placeId: asText,
  entity_id: asText,
});

export interface ServiceabilityResult {
  isServiceableLocation?: boolean;
  /** True if the customer doesn't have to confirm the location on a map. */
  canRedirectToHome?: boolean;
  /** True if the map pin of the saved address is wrong. */
  needGeoTagCorrection?: boolean;
  data?: GeocodedLocation;
}
export const asServiceabilityResult = asRecord<ServiceabilityResult>(
  {
    // A location is not served unless the response says so.
    isServiceableLocation: (value) => (value === undefined || value === null ? false : asBoolean(value)),
    canRedirectToHome: asBoolean,
    needGeoTagCorrection: asBoolean,
    data: asGeocodedLocation,
  },
  ['isServiceableLocation'],
);

export interface AddressSearchResult {
  placeId?: string;
  locality?: string;
  formattedAddress?: string;
  lat?: Amount;
  lng?: Amount;
  countryCode?: string;
}
const asFoundAddress = asRecord<AddressSearchResult>({
  placeId: asText,
  locality: asText,
  formattedAddress: asText,
  lat: asAmount,
  lng: asAmount,
  countryCode: asText,
});
/** Reads a search result. The result needs a place ID or a text to show, so coordinates alone are not enough. */
export const asAddressSearchResult: Reader<AddressSearchResult> = (value) => {
  const found = asFoundAddress(value);
  return found && (found.placeId || found.locality || found.formattedAddress) ? found : undefined;
};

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

/**
 * Names of localities by city and pincode. In GCC countries, the names include the city: "Dubai::Al Barsha". `["all"]`
 * means every locality of that pincode.
 */
export type CityPincodeLocalitiesMap = Record<string, Record<string, string[]>>;

export interface Country {
  code: string;
  name: string;
}
export const asCountry = asRecord<Country>({ code: asText, name: asText }, ['code', 'name']);

/** All locations that are served in a country. */
export interface LocalitiesCatalogue {
  country?: string;
  /** Strings in GCC countries, `{label: name}` objects in India. */
  cities?: (string | Record<string, string>)[];
  countries?: Country[];
  localities?: CityPincodeLocalitiesMap;
  /** Names of localities by their other spellings. */
  locality_alias?: Record<string, string>;
  /** A geocoded name matches a locality if at least this many first letters are the same. */
  prefix_match_length?: number;
  ftu_banner?: string;
  /** Images for the landing screen. */
  carousel?: unknown[];
  token?: string;
}
export const asLocalitiesCatalogue = asRecord<LocalitiesCatalogue>(
  {
    country: asText,
    cities: asListOf((city) => asText(city) ?? asMapOf(asText)(city)),
    countries: asListOf(asCountry),
    localities: asMapOf(asMapOf(asListOf(asText))),
    locality_alias: asMapOf(asText),
    prefix_match_length: asNumber,
    ftu_banner: asText,
    carousel: asListOf(asText),
    token: asText,
  },
  ['localities'],
);

/** A location that no store serves. It may have only some of the fields. */
export type NonServiceableLocation = GeocodedLocation;

export interface GeoPoint {
  lat: string;
  lng: string;
}
