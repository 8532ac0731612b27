interface Point {
  x: number;
  y: number;
}

/** Two presses further apart than half a finger are meant for two controls. */
const SAME_PLACE = 24;

export const isNear = (one: Point, other: Point): boolean => Math.hypot(one.x - other.x, one.y - other.y) < SAME_PLACE;
