import type { RandomBytes } from './types';

const SUPPLY = 1024;
let supply = new Uint8Array(0);

/**
 * Generates bytes in batches of 1024. In a browser that takes as long as 4 bytes, and a screen may need 4 bytes hundreds
 * of times.
 */
export const randomBytes: RandomBytes = (count) => {
  if (supply.length < count) supply = crypto.getRandomValues(new Uint8Array(Math.max(SUPPLY, count)));
  const bytes = supply.slice(0, count);
  supply = supply.subarray(count);
  return bytes;
};
