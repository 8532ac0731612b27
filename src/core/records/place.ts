import { CountryCodes } from '../constants';
import { asAmount, asBoolean, asFilledDigits, asFilledText, asListOf, asMapOf, asNumber, asRecord, asText, type Reader } from './readers';
import type { Amount } from './server-values';

const SERVED_COUNTRIES: readonly unknown[] = [CountryCodes.IN, CountryCodes.AE, CountryCodes.OM];
/** Without a country the shop finds one, but one that it doesn't know it would refuse at every start. */
export const asServedCountry = (value: unknown): string => (SERVED_COUNTRIES.includes(value) ? (value as string) : '');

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
export const asLocationInfo = asRecord<LocationInfo>({
  city: asFilledText,
  country: asServedCountry,
  locality: asFilledText,
  pincode: asFilledDigits,
  subcity: asFilledText,
  geoLat: asFilledDigits,
  geoLng: asFilledDigits,
});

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
export const asServiceablePlace = asRecord<ServiceablePlace>({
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
  canRedirectToHome?: boolean;
  needGeoTagCorrection?: boolean;
  data?: ServiceablePlace;
}
export const asServiceabilityResult = asRecord<ServiceabilityResult>(
  {
    // What isn't said to be served is not.
    isServiceableLocation: (value) => (value === undefined || value === null ? false : asBoolean(value)),
    canRedirectToHome: asBoolean,
    needGeoTagCorrection: asBoolean,
    data: asServiceablePlace,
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
/** Some are known by their point alone, but without any words there is nothing to pick. */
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

/** City to pincode to locality names; `["all"]` serves every locality. */
export type CityPincodeLocalitiesMap = Record<string, Record<string, string[]>>;

export interface Country {
  code: string;
  name: string;
}
export const asCountry = asRecord<Country>({ code: asText, name: asText }, ['code', 'name']);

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

/** A place that no store serves: a found place, or as much as is known of it. */
export type NonServiceableLocation = ServiceablePlace;

export interface GeoPoint {
  lat: string;
  lng: string;
}
