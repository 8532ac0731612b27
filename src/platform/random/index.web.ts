import type { RandomBytes } from './types';

const SUPPLY = 1024;
let supply = new Uint8Array(0);

/** A browser takes as long for four bytes as for a thousand, and a page asks hundreds of times for four. */
export const randomBytes: RandomBytes = (count) => {
  if (supply.length < count) supply = crypto.getRandomValues(new Uint8Array(Math.max(SUPPLY, count)));
  const bytes = supply.slice(0, count);
  supply = supply.subarray(count);
  return bytes;
};
