interface Point {
  x: number;
  y: number;
}

/** Two taps with a smaller distance count as taps on the same spot. */
const SAME_SPOT_DISTANCE = 24;

export const isNear = (one: Point, other: Point): boolean => Math.hypot(one.x - other.x, one.y - other.y) < SAME_SPOT_DISTANCE;
