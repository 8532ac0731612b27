import { distance, type Point } from '../world/geometry';
import type { Country } from '../world/places';
import { isInSea } from '../world/shores';
import { houseAt, landmarkPoint, localities, type MapLocality } from '../world/streets';

/** The radius of a locality in metres. */
const LOCALITY_RADIUS = 4500;
/** Maximum distance in metres from a point to the nearest locality. The country of a point farther away is unknown. */
const COUNTRY_RADIUS = 700_000;
const LANDMARK_RADIUS = 70;

/** The country at a point, and the locality if the point is in one. */
export type Place = { country: Country; locality?: MapLocality; isServiceable: boolean };

/**
 * Returns the locality at a point, if there is one, and the country of the nearest locality. Returns undefined if all
 * localities are too far away.
 */
export function placeAt(point: Point): Place | undefined {
  let nearest: MapLocality | undefined;
  let metres = Infinity;
  for (const locality of localities) {
    const metresAway = distance(point, locality);
    if (metresAway < metres) [nearest, metres] = [locality, metresAway];
  }
  if (!nearest || metres > COUNTRY_RADIUS) return undefined;
  if (metres > LOCALITY_RADIUS || isInSea(point)) return { country: nearest.country, isServiceable: false };
  return { country: nearest.country, locality: nearest, isServiceable: nearest.pincode.isServiceable };
}

/** Returns the address of a point, in the format of the location service. */
export function addressAt(point: Point, { country, locality }: Place) {
  const base = { lat: point.lat, lng: point.lng, country_id: country.code, area: country.area };
  if (!locality) {
    const coordinates = `${point.lat.toFixed(4)}, ${point.lng.toFixed(4)}`;
    return { ...base, city: '', subcity: '', locality: '', pincode: '', state: '', poi: 'Unnamed place', formattedAddress: coordinates };
  }
  const { name, landmark, city, pincode } = locality;
  const { houseNumber, street } = houseAt(locality, point);
  const isIndia = country.code === 'IN';
  const cityLine = isIndia ? `${city.name} ${pincode.pincode}` : `${city.name}, ${country.name}`;
  return {
    ...base,
    city: isIndia ? city.name : country.mainCity,
    subcity: city.name,
    locality: name,
    pincode: pincode.pincode,
    state: city.state,
    formattedAddress: `${houseNumber}, ${street}, ${name}, ${cityLine}`,
    poi: distance(point, landmarkPoint(locality)) < LANDMARK_RADIUS ? landmark : '',
    houseNumber,
    houseName: '',
    street,
    landmark: `Near ${landmark}`,
    subLocality: '',
    subSubLocality: '',
    village: '',
    city_alias: city.aliases[0] ?? '',
  };
}

const isSameName = (a: string, b: string) => a.trim().toLowerCase() === b.trim().toLowerCase();

type AddressParts = { city: string; locality: string; pincode: string };

/** Returns whether an address matches the pincode and name of a locality. If stores deliver to the whole pincode, the name may differ. */
export function matchesAddress({ name, city, pincode }: MapLocality, address: AddressParts): boolean {
  if (address.pincode && address.pincode !== pincode.pincode) return false;
  if (pincode.isFullyServiceable || !address.locality || isSameName(address.locality, 'all')) return true;
  return isSameName(address.locality, name) || isSameName(address.locality, `${city.name}::${name}`);
}

/** Returns the locality of an address. The address may contain an alias of the city. */
export function localityOfAddress(countryCode: string, address: AddressParts): MapLocality | undefined {
  const inCountry = localities.filter(({ country }) => country.code === countryCode);
  const inCity = inCountry.filter(({ country, city }) =>
    [city.name, ...city.aliases, country.code === 'IN' ? city.name : country.mainCity].some((name) => isSameName(name, address.city)),
  );
  return (inCity.length ? inCity : inCountry).find((locality) => matchesAddress(locality, address));
}

type SearchResult = { placeId: string; locality: string; formattedAddress: string; countryCode: string; lat?: number; lng?: number };

const MAX_RESULTS = 10;

function placeIdOf({ country, city, name }: MapLocality): string {
  return [country.code, city.name, name]
    .join('-')
    .toLowerCase()
    .replaceAll(/[^a-z0-9]+/g, '-');
}
const landmarkIdOf = (locality: MapLocality) => `${placeIdOf(locality)}-landmark`;

function cityLineOf({ country, city, pincode }: MapLocality): string {
  return country.code === 'IN' ? `${city.name}, ${city.state} ${pincode.pincode}` : `${city.name}, ${country.area}`;
}

/**
 * Searches for localities and landmarks. The results for landmarks have no coordinates. The app requests the
 * coordinates of a landmark by its `placeId`.
 */
export function searchPlaces(text: string, countryCode: string): SearchResult[] {
  const words = text
    .toLowerCase()
    .split(/[\s,]+/)
    .filter(Boolean);
  const matches = (...names: string[]) => {
    const searchText = names.join(' ').toLowerCase();
    return words.every((word) => searchText.includes(word));
  };
  const inCountry = localities.filter(({ country }) => country.code === countryCode);
  const foundLocalities = inCountry
    .filter(({ name, city, pincode }) => matches(name, city.name, ...city.aliases, pincode.pincode))
    .map((locality) => ({
      placeId: placeIdOf(locality),
      locality: locality.name,
      formattedAddress: `${locality.name}, ${cityLineOf(locality)}`,
      countryCode,
      lat: locality.lat,
      lng: locality.lng,
    }));
  const foundLandmarks = inCountry
    .filter(({ name, landmark, road, city }) => matches(landmark, road, name, city.name))
    .map((locality) => ({
      placeId: landmarkIdOf(locality),
      locality: locality.landmark,
      formattedAddress: `${locality.road}, ${locality.name}, ${cityLineOf(locality)}`,
      countryCode,
    }));
  return [...foundLocalities, ...foundLandmarks].slice(0, MAX_RESULTS);
}

/** Returns the coordinates of a search result. */
export function coordinatesOf(placeId: string): Point | undefined {
  for (const locality of localities) {
    if (placeId === placeIdOf(locality)) return { lat: locality.lat, lng: locality.lng };
    if (placeId === landmarkIdOf(locality)) return landmarkPoint(locality);
  }
  return undefined;
}
