import { getMobilePrefix, getPhoneNumberLength, isValidPhoneNumber } from './contact-rules';

/** The code of so many digits that stands in an SMS. */
export const findCode = (message: string, length: number): string | undefined =>
  message.match(/\d+/g)?.find((digits) => digits.length === length);

/** A whole number as people write it down, in groups and behind a prefix, in the shop's writing; any other text as it is. */
export function readNumber(text: string, country: string): string {
  // Behind a plus stands a country: without it, a foreign number could be somebody's here.
  const written = new RegExp(`^(?:0|\\+?${getMobilePrefix(country).slice(1)})?(\\d{${getPhoneNumberLength(country)}})$`);
  return written.exec(text.replace(/[^\d+]/g, ''))?.[1] ?? text;
}

/** One of the phone's own numbers as the shop takes it. A foreign one is cut to fit, for the shopper to mend. */
export function toNationalNumber(picked: string, country: string, prefix = getMobilePrefix(country)): { number: string; isValid: boolean } {
  const national = picked.startsWith(prefix) ? picked.slice(prefix.length) : '';
  if (isValidPhoneNumber(national, country)) return { number: national, isValid: true };
  return { number: picked.replace('+', '').slice(-getPhoneNumberLength(country)), isValid: false };
}
