import type { RandomBytes } from './types';

const POOL_SIZE = 1024;
let pool = new Uint8Array(0);

/**
 * Generates bytes in batches of 1024. This takes browsers hardly longer than generating 4 bytes, and a screen may need 4 bytes
 * hundreds of times.
 */
export const randomBytes: RandomBytes = (count) => {
  if (pool.length < count) pool = crypto.getRandomValues(new Uint8Array(Math.max(POOL_SIZE, count)));
  const bytes = pool.slice(0, count);
  pool = pool.subarray(count);
  return bytes;
};
