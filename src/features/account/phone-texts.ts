import { getMobilePrefix, getPhoneNumberLength, isValidPhoneNumber } from './contact-rules';

/** Returns the first number with `length` digits in an SMS. */
export const findOtp = (message: string, length: number): string | undefined =>
  message.match(/\d+/g)?.find((digits) => digits.length === length);

/** Returns the digits of a phone number of the given country, without the prefix. Returns any other text unchanged. */
export function readNumber(text: string, country: string): string {
  // Keep the "+", which marks a country prefix. Without it, a foreign number could look like a local one.
  const numberPattern = new RegExp(`^(?:0|\\+?${getMobilePrefix(country).slice(1)})?(\\d{${getPhoneNumberLength(country)}})$`);
  return numberPattern.exec(text.replace(/[^\d+]/g, ''))?.[1] ?? text;
}

/**
 * Returns the national number for one of the device's own phone numbers. If the number is invalid or lacks the prefix of this
 * country, returns its last digits, so that the customer can correct them.
 */
export function toNationalNumber(picked: string, country: string, prefix = getMobilePrefix(country)): { number: string; isValid: boolean } {
  const national = picked.startsWith(prefix) ? picked.slice(prefix.length) : '';
  if (isValidPhoneNumber(national, country)) return { number: national, isValid: true };
  return { number: picked.replace('+', '').slice(-getPhoneNumberLength(country)), isValid: false };
}
