import { randomBytes } from '@/platform/random';

/** Random bytes as a text, two digits for each. */
export const randomHex = (count: number): string => Array.from(randomBytes(count), (byte) => byte.toString(16).padStart(2, '0')).join('');
