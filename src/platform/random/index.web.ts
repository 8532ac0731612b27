import type { RandomBytes } from './types';

const POOL_SIZE = 1024;
let pool = new Uint8Array(0);

/** Generates 1024 bytes at a time to save calls: shuffling a list takes a random number for each item. */
export const randomBytes: RandomBytes = (count) => {
  if (pool.length < count) pool = crypto.getRandomValues(new Uint8Array(Math.max(POOL_SIZE, count)));
  const bytes = pool.slice(0, count);
  pool = pool.subarray(count);
  return bytes;
};
