import { to } from '@/core/result';
import { toNationalNumber } from '@/features/account/phone-texts';
import { pickPhoneNumber } from '@/platform/phone-hint';

export const canPickNumber = Boolean(pickPhoneNumber);

/**
 * Lets the customer select a phone number of the device. Resolves to undefined if the device can't offer any. May never resolve
 * if the customer selects none.
 */
export async function pickOwnNumber(country: string, prefix?: string) {
  const [, picked] = pickPhoneNumber ? await to(pickPhoneNumber()) : [];
  return picked ? toNationalNumber(picked, country, prefix) : undefined;
}
