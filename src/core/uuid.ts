import { randomHex } from '@/platform/random/hex';

/** Returns a random UUID (version 4). */
export function randomUuid(): string {
  const digits = randomHex(16);
  const variant = '89ab'[parseInt(digits.charAt(16), 16) % 4];
  return `${digits.slice(0, 8)}-${digits.slice(8, 12)}-4${digits.slice(13, 16)}-${variant}${digits.slice(17, 20)}-${digits.slice(20)}`;
}
