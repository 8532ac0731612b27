import { InvalidRequest } from './requests';
import type { DeliveryLocation, Session } from './session';
import { countries, type City, type Country, type CountryCode, type Pincode, type Stores } from './world/places';

export const countryList = countries.map(({ code, name }) => ({ code, name }));

export function countryOf(code: CountryCode): Country {
  const country = countries.find((each) => each.code === code);
  if (!country) throw new InvalidRequest(`unknown country "${code}"`);
  return country;
}

export const serviceablePincodes = (city: City): Pincode[] => city.pincodes.filter((pincode) => pincode.isServiceable);
export const serviceableCities = (country: Country): City[] => country.cities.filter((city) => serviceablePincodes(city).length > 0);

const isSameName = (a: string, b: string) => a.toLowerCase() === b.toLowerCase();

/** Returns the city of the delivery location. If the city is missing or unknown, returns the first serviceable city of the country. */
export function cityOf({ country: code, location }: Session): City {
  const country = countryOf(code);
  const names = [location?.subcity ?? '', location?.city ?? ''].filter(Boolean);
  const found = names.flatMap((name) =>
    country.cities.filter((city) => [city.name, ...city.aliases].some((each) => isSameName(each, name))),
  );
  const city = found[0] ?? serviceableCities(country)[0];
  if (!city) throw new Error(`No serviceable city in ${country.name}`);
  return city;
}

/** Returns the stores of the city, without those for immediate delivery if the pincode is too far away. */
export function storesOf(session: Session): Stores {
  const { stores, pincodes, miniFactoryAsFactory } = cityOf(session);
  const hasOnlyScheduled = pincodes.some(({ pincode, isScheduledOnly }) => isScheduledOnly && pincode === session.location?.pincode);
  return hasOnlyScheduled ? { ...stores, express: undefined, miniFactory: miniFactoryAsFactory ? stores.miniFactory : undefined } : stores;
}

/** Returns the city name for the init response. In GCC countries, this is the name of the country. */
export const mainCityOf = (session: Session): string =>
  session.country === 'IN' ? cityOf(session).name : countryOf(session.country).mainCity;

/** Changes the delivery location, which determines the stores. Rejects cities that are not in the country of the session. */
export function moveTo(session: Session, location: DeliveryLocation): void {
  const country = countryOf(session.country);
  const cityNames = [country.mainCity, ...country.cities.flatMap((city) => [city.name, ...city.aliases])];
  for (const name of [location.city, location.subcity].filter(Boolean)) {
    if (!cityNames.some((each) => isSameName(each, name))) throw new InvalidRequest(`unknown city "${name}" in ${country.name}`);
  }
  session.location = location;
}

/**
 * Returns the localities of a pincode, or "all" if stores deliver to the whole pincode. In GCC countries, all cities of the
 * country share one pincode, so the names include the city: "Dubai::Al Barsha".
 */
export function localityNames(country: Country, city: City, pincode: Pincode): string[] {
  if (pincode.isFullyServiceable) return ['all'];
  return pincode.localities.map(({ name }) => (country.code === 'IN' ? name : `${city.name}::${name}`));
}

/** Returns the serviceable localities, by pincode. */
export const localitiesByPincode = (country: Country, cities = serviceableCities(country)) => {
  const names: Record<string, string[]> = {};
  for (const city of cities) {
    for (const pincode of serviceablePincodes(city)) {
      (names[pincode.pincode] ??= []).push(...localityNames(country, city, pincode));
    }
  }
  return names;
};
