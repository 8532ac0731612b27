import { distance, offsetBetween, pointAt, pseudoRandom, rotate, type Offset, type Point } from './geometry';
import { countries, type City, type Country, type Locality, type Pincode } from './places';

/**
 * A locality on the map. Its streets form a grid around its middle. The map and the addresses use the same street names, so
 * that an address matches the map below its pin.
 */
export type MapLocality = Locality & {
  country: Country;
  city: City;
  pincode: Pincode;
  /** The angle of the streets. The main road leads to the nearest locality, if that is less than 9 km away. */
  angle: number;
};

/** Metres between two main roads, and between two cross streets. */
export const MAIN_GAP = 96;
export const CROSS_GAP = 190;

const localityData = countries.flatMap((country) =>
  country.cities.flatMap((city) => city.pincodes.flatMap((pincode) => pincode.localities.map((locality) => ({ country, city, pincode, locality })))),
);

/** All localities, in all countries. */
export const localities: MapLocality[] = localityData.map(({ locality, ...parents }) => ({ ...locality, ...parents, angle: streetAngle(locality) }));

function streetAngle(locality: Locality): number {
  const [first, ...rest] = localityData.map((each) => each.locality).filter((other) => other !== locality);
  if (!first) return 0;
  const nearest = rest.reduce((best, other) => (distance(locality, other) < distance(locality, best) ? other : best), first);
  const { x, y } = offsetBetween(locality, nearest);
  return distance(locality, nearest) < 9000 ? Math.atan2(y, x) : (pseudoRandom(locality.name) - 0.5) * 0.6;
}

/** Returns the position of a point in the street grid of a locality, in metres: `x` along the main road, `y` across it. */
export function toGrid(locality: MapLocality, point: Point): Offset {
  return rotate(offsetBetween(locality, point), -locality.angle);
}

/** Returns the point at a position in the street grid. */
export function fromGrid(locality: MapLocality, position: Offset): Point {
  return pointAt(locality, rotate(position, locality.angle));
}

export function landmarkPoint(locality: MapLocality): Point {
  return fromGrid(locality, { x: CROSS_GAP / 2, y: MAIN_GAP / 2 });
}

function ordinal(count: number): string {
  const teen = count % 100 > 10 && count % 100 < 14;
  return `${count}${(teen ? undefined : ['th', 'st', 'nd', 'rd'][count % 10]) ?? 'th'}`;
}

/** Returns the number of a street, counted from the middle to both sides in turn: the indexes 1, -1, 2, -2 become 1, 2, 3, 4. */
const countFromMiddle = (index: number) => (index > 0 ? index * 2 - 1 : index * -2);

export function mainRoadName({ country, road }: MapLocality, index: number): string {
  if (index === 0) return road;
  const count = countFromMiddle(index);
  return country.code === 'IN' ? `${ordinal(count)} Main` : `Street ${count * 2}`;
}

export function crossStreetName({ country }: MapLocality, index: number): string {
  const count = countFromMiddle(index) + 1;
  return country.code === 'IN' ? `${ordinal(count)} Cross` : `Street ${count * 2 + 1}A`;
}

/** Returns the nearest street to a point, and a house number there. */
export function houseAt(locality: MapLocality, point: Point): { houseNumber: string; street: string } {
  const { x, y } = toGrid(locality, point);
  const mainIndex = Math.round(y / MAIN_GAP);
  const crossIndex = Math.round(x / CROSS_GAP);
  const isOnCrossStreet = Math.abs(x - crossIndex * CROSS_GAP) < Math.abs(y - mainIndex * MAIN_GAP);
  const metresAlong = isOnCrossStreet ? y : x;
  return {
    houseNumber: String(1 + (Math.abs(Math.round(metresAlong / 12)) % 180)),
    street: isOnCrossStreet ? crossStreetName(locality, crossIndex) : mainRoadName(locality, mainIndex),
  };
}
