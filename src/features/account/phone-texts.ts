import { getMobilePrefix, getPhoneNumberLength, isValidPhoneNumber } from './contact-rules';

/** The code of so many digits that stands in an SMS. */
export const findCode = (message: string, length: number): string | undefined =>
  message.match(/\d+/g)?.find((digits) => digits.length === length);

/** One of the phone's own numbers as the shop takes it. A foreign one is cut to fit, for the shopper to mend. */
export function toNationalNumber(picked: string, country: string, prefix = getMobilePrefix(country)): { number: string; isValid: boolean } {
  const national = picked.startsWith(prefix) ? picked.slice(prefix.length) : '';
  if (isValidPhoneNumber(national, country)) return { number: national, isValid: true };
  return { number: picked.replace('+', '').slice(-getPhoneNumberLength(country)), isValid: false };
}
