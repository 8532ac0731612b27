import { randomBytes } from '@/platform/random';

/** Returns a random integer from 0 to `limit` - 1, all equally likely. */
export function randomBelow(limit: number): number {
  const range = 2 ** 32;
  // Skip the numbers from `fairRange` on, because they would make small results more likely.
  const fairRange = range - (range % limit);
  for (;;) {
    const [a = 0, b = 0, c = 0, d = 0] = randomBytes(4);
    const random = ((a << 24) | (b << 16) | (c << 8) | d) >>> 0;
    if (random < fairRange) return random % limit;
  }
}
