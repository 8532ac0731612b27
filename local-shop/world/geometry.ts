export type Point = { lat: number; lng: number };

/** Distance from a point in metres, to the east (x) and to the south (y). */
export type Offset = { x: number; y: number };

const METRES_PER_DEGREE = 111_320;
const radians = (degrees: number) => (degrees * Math.PI) / 180;

/** Returns the offset of `to` from `from`. Ignores the curvature of the earth, which is accurate enough within a city. */
export function offsetBetween(from: Point, to: Point): Offset {
  return {
    x: (to.lng - from.lng) * METRES_PER_DEGREE * Math.cos(radians(from.lat)),
    y: (from.lat - to.lat) * METRES_PER_DEGREE,
  };
}

export function pointAt(from: Point, { x, y }: Offset): Point {
  return {
    lat: from.lat - y / METRES_PER_DEGREE,
    lng: from.lng + x / (METRES_PER_DEGREE * Math.cos(radians(from.lat))),
  };
}

export function distance(from: Point, to: Point): number {
  const { x, y } = offsetBetween(from, to);
  return Math.hypot(x, y);
}

export function rotate({ x, y }: Offset, angle: number): Offset {
  const cos = Math.cos(angle);
  const sin = Math.sin(angle);
  return { x: x * cos - y * sin, y: x * sin + y * cos };
}

/** Returns a pseudo-random number from 0 to 1, always the same for the same text. */
export function pseudoRandom(seed: string): number {
  let hash = 2166136261;
  for (let index = 0; index < seed.length; index += 1) hash = Math.imul(hash ^ seed.charCodeAt(index), 16777619);
  hash = Math.imul(hash ^ (hash >>> 15), 2246822507);
  return ((hash ^ (hash >>> 13)) >>> 0) / 2 ** 32;
}
