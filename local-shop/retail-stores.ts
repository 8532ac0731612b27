import type { City } from './world/places';

/** Returns the retail stores that customers can visit: one in each of the first three localities with delivery. */
export const retailStoresOf = ({ name, pincodes }: City) =>
  pincodes
    .flatMap(({ isServiceable, localities }) => (isServiceable ? localities : []))
    .slice(0, 3)
    .map((locality, index) => ({
      name: `Kelvaro ${locality.name}`,
      address: `${14 + index * 23}, ${locality.road}, ${locality.name}, ${name}`,
      latlong: { lat: locality.lat, long: locality.lng },
    }));
