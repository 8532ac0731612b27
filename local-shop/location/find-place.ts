/*
 * Translates between coordinates, addresses and search results by scanning the shared list of
 * settlements. `placeAt` finds the settlement around a point, and its result goes to `describe`,
 * which writes the address. In the other direction, `settlementNamed` finds the settlement for an
 * address, and `search` returns place IDs that `positionOf` turns back into coordinates. Nothing
 * is cached or changed, so the functions can be called in any order, and where several settlements
 * fit, the order of the list decides.
 */
import { distance, type Point } from '../world/geometry';
import type { Country } from '../world/places';
import { isInSea } from '../world/shores';
import { doorAt, landmarkPoint, settlements, type Settlement } from '../world/streets';

/** The radius of a locality in metres. */
const LOCALITY_REACH = 4500;
/** Maximum distance in metres from a point to the nearest locality. The country of a point farther away is unknown. */
const COUNTRY_REACH = 700_000;

/**
 * `settlement` is missing if the point is in the sea or too far from a locality, and `served` is
 * then false. A settlement can also be present without being served.
 */
export type Found = { country: Country; settlement?: Settlement; served: boolean };

/**
 * Returns undefined only for an empty list. At equal distances the earlier settlement stays,
 * because the comparison is strict.
 */
function nearestTo(point: Point): { settlement: Settlement; metres: number } | undefined {
  let best: { settlement: Settlement; metres: number } | undefined;
  for (const settlement of settlements) {
    const metres = distance(point, settlement.locality);
    if (!best || metres < best.metres) best = { settlement, metres };
  }
  return best;
}

/** Returns the country at a point and, if there is one, the locality. Returns undefined if all localities are too far away. */
export function placeAt(point: Point): Found | undefined {
  const nearest = nearestTo(point);
  if (!nearest || nearest.metres > COUNTRY_REACH) return undefined;
  const { settlement, metres } = nearest;
  // The country is still known here. A point 5,000 metres from the nearest locality gets its
  // country but no settlement, and so does a point in the sea close to the shore.
  if (metres > LOCALITY_REACH || isInSea(point)) return { country: settlement.country, served: false };
  return { country: settlement.country, settlement, served: settlement.pincode.served };
}

/** Describes a point in the format of the location service. */
export function describe(point: Point, { country, settlement }: Found) {
  const base = { lat: point.lat, lng: point.lng, country_id: country.code, area: country.area };
  // Without a settlement the coordinates, rounded to four decimals, replace the address: 19.05961
  // and 72.82954 become "19.0596, 72.8295".
  if (!settlement) {
    const position = `${point.lat.toFixed(4)}, ${point.lng.toFixed(4)}`;
    return { ...base, city: '', subcity: '', locality: '', pincode: '', state: '', poi: 'Unnamed place', formattedAddress: position };
  }
  const { city, locality, pincode } = settlement;
  const { houseNumber, street } = doorAt(settlement, point);
  // True for every country except India. There, `city` holds the main city of the country and the
  // actual city is only in `subcity`, while in India both fields are the same.
  const gulf = country.code !== 'IN';
  const end = gulf ? `${city.name}, ${country.name}` : `${city.name} ${pincode.pincode}`;
  // `poi` names the landmark only if the point is less than 70 metres from it, whereas `landmark`
  // mentions it at any distance within the settlement.
  return {
    ...base,
    city: gulf ? country.mainCity : city.name,
    subcity: city.name,
    locality: locality.name,
    pincode: pincode.pincode,
    state: city.state,
    formattedAddress: `${houseNumber}, ${street}, ${locality.name}, ${end}`,
    poi: distance(point, landmarkPoint(settlement)) < 70 ? locality.landmark : '',
    houseNumber,
    houseName: '',
    street,
    landmark: `Near ${locality.landmark}`,
    subLocality: '',
    subSubLocality: '',
    village: '',
    city_alias: city.aliases[0] ?? '',
  };
}

const same = (a: string, b: string) => a.trim().toLowerCase() === b.trim().toLowerCase();

type NamedPlace = { city: string; locality: string; pincode: string };

/** Returns whether the pincode and the locality name of an address match a locality. */
export function isNamed({ city, locality, pincode }: Settlement, named: NamedPlace): boolean {
  // An empty pincode matches every settlement, so the decision is then left to the checks below.
  if (named.pincode && named.pincode !== pincode.pincode) return false;
  // Any locality name is accepted if the whole pincode is served. An empty name or "all" also
  // matches.
  if (pincode.wholeServed || !named.locality || same(named.locality, 'all')) return true;
  // The name may carry the city as a prefix, as in "Dubai::Al Barsha".
  return same(named.locality, locality.name) || same(named.locality, `${city.name}::${locality.name}`);
}

/** Returns the locality that an address names. Accepts the aliases of the city. */
export function settlementNamed(countryCode: string, named: NamedPlace): Settlement | undefined {
  const here = settlements.filter(({ country }) => country.code === countryCode);
  // Outside India, an address may give the main city, such as "UAE", in place of the actual one.
  // That name matches all settlements of the country, so the pincode and locality have to narrow
  // them down.
  const inCity = here.filter(({ country, city }) =>
    [city.name, ...city.aliases, country.code === 'IN' ? city.name : country.mainCity].some((name) => same(name, named.city)),
  );
  // If the city is unknown, the search falls back to the whole country, so a misspelled city can
  // still be found by its pincode.
  return (inCity.length ? inCity : here).find((settlement) => isNamed(settlement, named));
}

type SearchResult = { placeId: string; locality: string; formattedAddress: string; countryCode: string; lat?: number; lng?: number };

const MOST_RESULTS = 10;

/**
 * Builds the place ID, for example "in-mumbai-bandra-west". Each run of other characters becomes a
 * single hyphen. `search` and `positionOf` must both use this function, or the IDs no longer
 * match.
 */
function slugOf({ country, city, locality }: Settlement): string {
  return [country.code, city.name, locality.name]
    .join('-')
    .toLowerCase()
    .replaceAll(/[^a-z0-9]+/g, '-');
}

function endOf({ country, city, pincode }: Settlement): string {
  return country.code === 'IN' ? `${city.name}, ${city.state} ${pincode.pincode}` : `${city.name}, ${country.area}`;
}

/**
 * Searches for localities and landmarks. The results for landmarks have no coordinates, so that the app has to request
 * these by `placeId`.
 */
export function search(text: string, countryCode: string): SearchResult[] {
  const words = text
    .toLowerCase()
    .split(/[\s,]+/)
    .filter(Boolean);
  // Each word may be anywhere in the joined texts, in any order and also as part of a word: "mum
  // bandra" finds Bandra West in Mumbai. Text without any words matches everything in the country.
  const fits = (...texts: string[]) => {
    const whole = texts.join(' ').toLowerCase();
    return words.every((word) => whole.includes(word));
  };
  // Separate lists put all localities before the landmarks. With ten or more matching localities,
  // the final cut leaves no landmarks.
  const localities: SearchResult[] = [];
  const landmarks: SearchResult[] = [];
  for (const settlement of settlements) {
    const { country, city, locality, pincode } = settlement;
    if (country.code !== countryCode) continue;
    const placeId = slugOf(settlement);
    if (fits(locality.name, city.name, ...city.aliases, pincode.pincode)) {
      localities.push({
        placeId,
        locality: locality.name,
        formattedAddress: `${locality.name}, ${endOf(settlement)}`,
        countryCode,
        lat: locality.lat,
        lng: locality.lng,
      });
    }
    // One settlement can appear in both lists. Pincodes and city aliases aren't compared here, so
    // they only lead to localities.
    if (fits(locality.landmark, locality.road, locality.name, city.name)) {
      landmarks.push({
        placeId: `${placeId}-landmark`,
        locality: locality.landmark,
        formattedAddress: `${locality.road}, ${locality.name}, ${endOf(settlement)}`,
        countryCode,
      });
    }
  }
  return [...localities, ...landmarks].slice(0, MOST_RESULTS);
}

/**
 * Recomputes the ID of each settlement until one matches, and returns undefined for an unknown ID.
 * The suffix "-landmark" selects the landmark's own position instead of the locality's.
 */
export function positionOf(placeId: string): Point | undefined {
  for (const settlement of settlements) {
    const slug = slugOf(settlement);
    if (placeId === slug) return { lat: settlement.locality.lat, lng: settlement.locality.lng };
    if (placeId === `${slug}-landmark`) return landmarkPoint(settlement);
  }
  return undefined;
}
