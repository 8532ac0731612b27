interface Point {
  x: number;
  y: number;
}

/** Taps that are closer than this count as taps on the same spot. It is about half the width of a finger. */
const SAME_PLACE = 24;

export const isNear = (one: Point, other: Point): boolean => Math.hypot(one.x - other.x, one.y - other.y) < SAME_PLACE;
