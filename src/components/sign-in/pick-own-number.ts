import { to } from '@/core/result';
import { toNationalNumber } from '@/features/account/phone-texts';
import { pickPhoneNumber } from '@/platform/phone-hint';

export const canPickNumber = Boolean(pickPhoneNumber);

/** Offers the phone's own numbers; nothing when the shopper wants none of them. */
export async function pickOwnNumber(country: string, prefix?: string) {
  const [, picked] = pickPhoneNumber ? await to(pickPhoneNumber()) : [];
  return picked ? toNationalNumber(picked, country, prefix) : undefined;
}
