interface Point {
  x: number;
  y: number;
}

/** Two taps count as taps on the same spot if the distance between them is less than this, about half a finger. */
const SAME_PLACE = 24;

export const isNear = (one: Point, other: Point): boolean => Math.hypot(one.x - other.x, one.y - other.y) < SAME_PLACE;
