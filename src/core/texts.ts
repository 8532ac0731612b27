import { device } from '@/platform/device';

import { randomBelow } from './random-number';

const ID_ALPHABET = '0123456789abcdefghijklmnopqrstuvwxyz';

/** Returns a random string. It is also used for passwords, so the random numbers must be cryptographically secure. */
export function generateRandomString(length: number): string {
  return Array.from({ length: Math.max(0, length) }, () => ID_ALPHABET[randomBelow(ID_ALPHABET.length)]).join('');
}

export function getPlatform(): 'Android' | 'iOS' {
  return device.operatingSystem === 'ios' ? 'iOS' : 'Android';
}

/** Parses the route of the rider, which the server sends as a JSON string. */
export function getRoutePath(text: string | null | undefined): unknown {
  if (!text) return null;
  try {
    return JSON.parse(text);
  } catch {
    return '';
  }
}

/** Despite its name, returns true if a text contains anything other than digits. Only such a house name is useful as an address label. */
export function isDigits(text: string | null | undefined): boolean {
  return Boolean(text) && !/^[0-9]+$/.test(text as string);
}

export function isNewerVersion(current: string, candidate: string): boolean {
  const currentParts = current.split('.').map(Number);
  for (const [position, part] of candidate.split('.').map(Number).entries()) {
    const known = currentParts[position] ?? NaN;
    if (part > known) return true;
    if (part < known) return false;
  }
  return false;
}

export function isVideoLink(text: string | null | undefined): boolean {
  return /\.(mp4|webm|ogg)$/.test(text ?? '');
}

export function nullSafeString<T>(value: T): T | '' {
  return value || '';
}

export function nullSafeToString(value: unknown): string {
  return value ? String(value) : '';
}

export function removeCurrency({ amount, currency }: { amount: string; currency: string }): string {
  const at = amount.indexOf(currency);
  return at < 0 ? amount : amount.slice(0, at) + amount.slice(at + currency.length);
}

export function splitFullName(fullName: string | null | undefined): { firstname: string; lastname: string } {
  const [firstname = '', ...rest] = (fullName ?? '').split(' ');
  return { firstname, lastname: rest.join(' ') };
}

/** Parses the number at the start of a string. Returns other values unchanged. */
export function toNumber<T>(value: T): T extends string ? number : T;
export function toNumber(value: unknown): unknown {
  return typeof value === 'string' ? parseFloat(value) : value;
}

export function toStringSafe(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
}

export function toTitleCase(text: string): string {
  return text.replace(/\w\S*/g, (word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase());
}

/** Like `encodeURIComponent`, but doesn't throw if a text was cut in the middle of an emoji. The remaining half is removed. */
export const encodeText = (value: unknown): string =>
  encodeURIComponent(String(value).replace(/[\uD800-\uDBFF](?![\uDC00-\uDFFF])|(?<![\uD800-\uDBFF])[\uDC00-\uDFFF]/g, ''));

/** Returns a link that opens WhatsApp with a text to send. */
export const getWhatsAppLink = (text: string): string => `whatsapp://send?text=${encodeText(text)}`;
