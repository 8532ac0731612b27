import { ALL_LOCALITY, CountryCodes, GCCPincodes, validateIsGCC } from './constants';
import type { CityPincodeLocalitiesMap } from './records/location';
import type { Amount } from './records/server-values';
import { toStringSafe } from './texts';

type PincodeLocalitiesMap = Record<string, string[]>;
type Maybe<T> = T | null | undefined;

const isSameText = (a: unknown, b: unknown): boolean => toStringSafe(a).toLowerCase() === toStringSafe(b).toLowerCase();

const localitiesOf = (map: Maybe<PincodeLocalitiesMap>, pincode: Amount): string[] | undefined => {
  const localities = map?.[Number(pincode)];
  return Array.isArray(localities) ? localities.filter((locality) => typeof locality === 'string') : undefined;
};

export function isGCCPincode(pincode: Maybe<Amount>): boolean {
  return Number(pincode) in GCCPincodes;
}

export function getPincodeForGCC(countryCode: Maybe<string>): number {
  if (countryCode === CountryCodes.OM) return GCCPincodes.OM;
  return countryCode === CountryCodes.AE ? GCCPincodes.AE : 0;
}

export function isValidPincode(text: Maybe<string>): boolean {
  return /^[0-9]{6}$/.test(text ?? '');
}

export function getCountryCodeFromCountry(name: Maybe<string>): string {
  const codes: Record<string, string> = {
    'united arab emirates': CountryCodes.AE,
    oman: CountryCodes.OM,
    india: CountryCodes.IN,
  };
  return codes[toStringSafe(name).toLowerCase()] ?? CountryCodes.DEFAULT;
}

interface PincodeLookup {
  cityPincodeLocalitiesMap: Maybe<CityPincodeLocalitiesMap>;
  pincode: Maybe<number>;
}

const citiesWith = ({ cityPincodeLocalitiesMap, pincode }: PincodeLookup) =>
  Object.entries(cityPincodeLocalitiesMap ?? {}).filter(([, pincodes]) => pincode && pincodes?.[pincode]);

/** Returns the first city that contains the pincode. */
export function getCityFromPincode(lookup: PincodeLookup): string {
  return citiesWith(lookup)[0]?.[0] ?? '';
}

interface PincodeStoreInfo {
  pincode: number | null;
  localities: string[] | null;
  city: string | null;
}

/** Returns the last city that contains the pincode, with its localities there. */
export function getStoreInfoFromPincode(lookup: PincodeLookup): PincodeStoreInfo {
  const { pincode } = lookup;
  const match = typeof pincode === 'number' ? citiesWith(lookup).at(-1) : undefined;
  if (!pincode || !match) return { pincode: null, localities: null, city: null };
  return { pincode, localities: localitiesOf(match[1], pincode) ?? [], city: match[0] };
}

/**
 * Returns the localities of a pincode that belong to a city. In GCC countries, a pincode contains several cities, so the
 * entries in the map usually have the format "Dubai::Al Barsha".
 */
export function getLocalitiesFromPincodeMap({
  city,
  pincode,
  pincodeLocalitiesMap,
}: {
  city: Maybe<string>;
  pincode: Amount;
  pincodeLocalitiesMap: Maybe<PincodeLocalitiesMap>;
}): string[] {
  return (localitiesOf(pincodeLocalitiesMap, pincode) ?? [])
    .map((entry) => {
      const parts = entry.split('::');
      return parts.length === 1 || (city && isSameText(parts[0], city)) ? (parts.at(-1) ?? '') : '';
    })
    .filter(Boolean);
}

export function getGCCLocalities({
  cityPincodeLocalitiesMap,
  countryCode,
  city,
}: {
  cityPincodeLocalitiesMap: Maybe<CityPincodeLocalitiesMap>;
  countryCode: Maybe<string>;
  city: Maybe<string>;
}): string[] {
  if (!validateIsGCC(countryCode)) return [];
  // For a GCC country, the map has a single entry, which contains the localities of all its cities.
  const pincodeLocalitiesMap = Object.values(cityPincodeLocalitiesMap ?? {})[0];
  return getLocalitiesFromPincodeMap({ city, pincode: getPincodeForGCC(countryCode), pincodeLocalitiesMap });
}

/** Checks whether a stored location is still served. Returns true if the app doesn't know which locations are served. */
export function isValidLocation({
  city,
  subcity,
  pincode,
  locality,
  cityPincodeMap,
}: {
  city: Maybe<string>;
  subcity?: Maybe<string>;
  pincode: Maybe<Amount>;
  locality: Maybe<string>;
  cityPincodeMap: Maybe<CityPincodeLocalitiesMap>;
}): boolean {
  if (!cityPincodeMap) return true;
  if (!pincode || !city) return false;
  const served = localitiesOf(cityPincodeMap[city], pincode) ?? [];
  if (served.length === 1 && served[0] === ALL_LOCALITY) return true;
  const expected = isGCCPincode(pincode) ? `${subcity ?? ''}::${locality ?? ''}` : locality;
  return served.some((entry) => isSameText(entry, expected));
}

/**
 * Returns the served locality that a geocoded name means. Looks for the same name, then for an alias, then for a locality
 * with the same first letters. Returns "all" if every locality is served, and null if none matches.
 */
export function getValidLocalityForReverseGeocodeData({
  klvLocalities,
  localityAliases,
  localityFromApi,
  prefixMatchLength,
}: {
  klvLocalities: Maybe<string[]>;
  localityAliases: Maybe<Record<string, string>>;
  localityFromApi: Maybe<string>;
  prefixMatchLength: Maybe<number>;
}): string | null {
  const served = klvLocalities ?? [];
  if (served[0] === ALL_LOCALITY) return ALL_LOCALITY;
  const name = toStringSafe(localityFromApi);
  if (!name) return null;

  const compact = (text: string) => toStringSafe(text).toLowerCase().replace(/\s/g, '');
  const alias = localityAliases?.[name];
  const prefix = prefixMatchLength ? compact(name).slice(0, prefixMatchLength) : '';
  return (
    served.find((locality) => isSameText(locality, name)) ??
    served.find((locality) => compact(locality) === compact(name)) ??
    served.find((locality) => locality === alias) ??
    served.find((locality) => prefix && prefix.length === prefixMatchLength && compact(locality).startsWith(prefix)) ??
    null
  );
}
