import { ContractBreach } from './requests';
import type { Place, Session } from './session';
import { countries, type City, type Country, type CountryCode, type Pincode, type Stores } from './world/places';

export function countryOf(code: CountryCode): Country {
  const country = countries.find((each) => each.code === code);
  if (!country) throw new ContractBreach(`unknown country "${code}"`);
  return country;
}

const isServed = (city: City) => city.pincodes.some((pincode) => pincode.served);
export const servedCities = (country: Country): City[] => country.cities.filter(isServed);
export const servedPincodes = (city: City): Pincode[] => city.pincodes.filter((pincode) => pincode.served);

const same = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();

/** The city whose stores deliver to the session; a shopper without one gets the first of the country. */
export function cityOf({ country: code, place }: Session): City {
  const country = countryOf(code);
  const names = [place?.subcity ?? '', place?.city ?? ''].filter(Boolean);
  const found = names.flatMap((name) => country.cities.filter((city) => [city.name, ...city.aliases].some((own) => same(own, name))))[0];
  const city = found ?? servedCities(country)[0];
  if (!city) throw new Error(`no city in ${country.name}`);
  return city;
}

/** The stores that deliver there; some localities are too far for the quick ones. */
export function storesOf(session: Session): Stores {
  const { stores, pincodes, miniFactoryStandsIn } = cityOf(session);
  const isFar = pincodes.some(({ pincode, standardOnly }) => standardOnly && pincode === session.place?.pincode);
  return isFar ? { ...stores, express: undefined, miniFactory: miniFactoryStandsIn ? stores.miniFactory : undefined } : stores;
}

/** The name that init answers: the Gulf countries are one city to the shop. */
export const mainCityOf = (session: Session): string =>
  session.country === 'IN' ? cityOf(session).name : countryOf(session.country).mainCity;

export function moveTo(session: Session, place: Place): void {
  const country = countryOf(session.country);
  const known = [country.mainCity, ...country.cities.flatMap((city) => [city.name, ...city.aliases])];
  for (const name of [place.city, place.subcity].filter(Boolean)) {
    if (!known.some((each) => same(each, name))) throw new ContractBreach(`no city "${name}" in ${country.name}`);
  }
  session.place = place;
}

/** "Dubai::Al Barsha" in the Gulf, where localities of all cities share one pincode. */
export function localityNames(country: Country, city: City, pincode: Pincode): string[] {
  if (pincode.wholeServed) return ['all'];
  return pincode.localities.map(({ name }) => (country.code === 'IN' ? name : `${city.name}::${name}`));
}
