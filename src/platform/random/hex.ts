import { randomBytes } from '@/platform/random';

/** Returns random bytes in hexadecimal notation, two digits each. */
export const randomHex = (count: number): string => Array.from(randomBytes(count), (byte) => byte.toString(16).padStart(2, '0')).join('');
