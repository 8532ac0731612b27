import { randomBytes } from '@/platform/random';

/** A random id of version 4. */
export function randomUuid(): string {
  const bytes = Array.from(randomBytes(16), (byte, index) => {
    const value = index === 6 ? (byte & 0x0f) | 0x40 : index === 8 ? (byte & 0x3f) | 0x80 : byte;
    return value.toString(16).padStart(2, '0');
  }).join('');
  return [8, 12, 16, 20].reduceRight((text, at) => `${text.slice(0, at)}-${text.slice(at)}`, bytes);
}
