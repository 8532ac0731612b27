import { chance, distance, offsetBetween, pointAt, rotate, type Offset, type Point } from './geometry';
import { countries, type City, type Country, type Locality, type Pincode } from './places';

/**
 * A locality with its streets, which form a grid around its middle. The map and the addresses use the same street names, so
 * that an address matches the map below its pin.
 */
export type Settlement = {
  country: Country;
  city: City;
  pincode: Pincode;
  locality: Locality;
  /** The angle of the streets. The main road leads to the nearest locality, if that is less than 9 km away. */
  angle: number;
};

/** Metres between two main roads, and between two cross streets. */
export const MAIN_GAP = 96;
export const CROSS_GAP = 190;

const all = countries.flatMap((country) =>
  country.cities.flatMap((city) =>
    city.pincodes.flatMap((pincode) => pincode.localities.map((locality) => ({ country, city, pincode, locality }))),
  ),
);

export const settlements: Settlement[] = all.map((place) => ({ ...place, angle: roadAngle(place.locality) }));

function roadAngle(locality: Locality): number {
  const others = all.map((place) => place.locality).filter((other) => other !== locality);
  const [first, ...rest] = others;
  if (!first) return 0;
  const next = rest.reduce((best, other) => (distance(locality, other) < distance(locality, best) ? other : best), first);
  const { x, y } = offsetBetween(locality, next);
  return distance(locality, next) < 9000 ? Math.atan2(y, x) : (chance(locality.name) - 0.5) * 0.6;
}

/** Returns the position of a point in metres, along the main road and across it. */
export function inGrid(settlement: Settlement, point: Point): Offset {
  return rotate(offsetBetween(settlement.locality, point), -settlement.angle);
}

export function outOfGrid(settlement: Settlement, offset: Offset): Point {
  return pointAt(settlement.locality, rotate(offset, settlement.angle));
}

export function landmarkPoint(settlement: Settlement): Point {
  return outOfGrid(settlement, { x: CROSS_GAP / 2, y: MAIN_GAP / 2 });
}

function ordinal(count: number): string {
  const teen = count % 100 > 10 && count % 100 < 14;
  return `${count}${(teen ? undefined : ['th', 'st', 'nd', 'rd'][count % 10]) ?? 'th'}`;
}

/** Returns the number of a street, counted from the middle to both sides in turn: the indexes 1, -1, 2, -2 become 1, 2, 3, 4. */
const countFromMiddle = (index: number) => (index > 0 ? index * 2 - 1 : index * -2);

export function mainRoadName({ country, locality }: Settlement, index: number): string {
  if (index === 0) return locality.road;
  const count = countFromMiddle(index);
  return country.code === 'IN' ? `${ordinal(count)} Main` : `Street ${count * 2}`;
}

export function crossStreetName({ country }: Settlement, index: number): string {
  const count = countFromMiddle(index) + 1;
  return country.code === 'IN' ? `${ordinal(count)} Cross` : `Street ${count * 2 + 1}A`;
}

/** Returns the street and the house number of a point. */
export function doorAt(settlement: Settlement, point: Point): { houseNumber: string; street: string } {
  const { x, y } = inGrid(settlement, point);
  const main = Math.round(y / MAIN_GAP);
  const cross = Math.round(x / CROSS_GAP);
  const onCross = Math.abs(x - cross * CROSS_GAP) < Math.abs(y - main * MAIN_GAP);
  const along = onCross ? y : x;
  return {
    houseNumber: String(1 + (Math.abs(Math.round(along / 12)) % 180)),
    street: onCross ? crossStreetName(settlement, cross) : mainRoadName(settlement, main),
  };
}
