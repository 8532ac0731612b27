import { InvalidRequest } from './requests';
import type { Place, Session } from './session';
import { countries, type City, type Country, type CountryCode, type Pincode, type Stores } from './world/places';

export function countryOf(code: CountryCode): Country {
  const country = countries.find((each) => each.code === code);
  if (!country) throw new InvalidRequest(`unknown country "${code}"`);
  return country;
}

const isServed = (city: City) => city.pincodes.some((pincode) => pincode.served);
export const servedCities = (country: Country): City[] => country.cities.filter(isServed);
export const servedPincodes = (city: City): Pincode[] => city.pincodes.filter((pincode) => pincode.served);

const same = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();

/** Returns the city of the delivery location. Without a location, returns the first city of the country that has a delivery area. */
export function cityOf({ country: code, place }: Session): City {
  const country = countryOf(code);
  const names = [place?.subcity ?? '', place?.city ?? ''].filter(Boolean);
  const found = names.flatMap((name) => country.cities.filter((city) => [city.name, ...city.aliases].some((own) => same(own, name))))[0];
  const city = found ?? servedCities(country)[0];
  if (!city) throw new Error(`no city in ${country.name}`);
  return city;
}

/** Returns the stores that deliver to the delivery location. Some pincodes are too far away for the quick stores. */
export function storesOf(session: Session): Stores {
  const { stores, pincodes, miniFactoryStandsIn } = cityOf(session);
  const isFar = pincodes.some(({ pincode, standardOnly }) => standardOnly && pincode === session.place?.pincode);
  return isFar ? { ...stores, express: undefined, miniFactory: miniFactoryStandsIn ? stores.miniFactory : undefined } : stores;
}

/** Returns the city name for the init response. In the UAE and Oman, the whole country counts as one city. */
export const mainCityOf = (session: Session): string =>
  session.country === 'IN' ? cityOf(session).name : countryOf(session.country).mainCity;

export function moveTo(session: Session, place: Place): void {
  const country = countryOf(session.country);
  const known = [country.mainCity, ...country.cities.flatMap((city) => [city.name, ...city.aliases])];
  for (const name of [place.city, place.subcity].filter(Boolean)) {
    if (!known.some((each) => same(each, name))) throw new InvalidRequest(`no city "${name}" in ${country.name}`);
  }
  session.place = place;
}

/**
 * Returns the localities of a pincode, or "all" if the whole pincode is served. In the UAE and Oman, all cities of the
 * country share one pincode, so the names include the city: "Dubai::Al Barsha".
 */
export function localityNames(country: Country, city: City, pincode: Pincode): string[] {
  if (pincode.wholeServed) return ['all'];
  return pincode.localities.map(({ name }) => (country.code === 'IN' ? name : `${city.name}::${name}`));
}
