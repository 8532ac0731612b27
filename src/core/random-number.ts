import { randomBytes } from '@/platform/random';

/** A whole number from 0 up to, not including, `limit`, each equally likely. */
export function randomBelow(limit: number): number {
  const range = 2 ** 32;
  // Numbers past the last full multiple would favour the small results.
  const fair = range - (range % limit);
  for (;;) {
    const [a = 0, b = 0, c = 0, d = 0] = randomBytes(4);
    const drawn = ((a << 24) | (b << 16) | (c << 8) | d) >>> 0;
    if (drawn < fair) return drawn % limit;
  }
}
