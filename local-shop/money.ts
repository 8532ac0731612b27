import type { CountryCode } from './world/places';

export const CURRENCY: Record<CountryCode, string> = { IN: 'INR', AE: 'AED', OM: 'OMR' };

/** Rounds to two decimals, so that sums stay exact. */
export const cents = (amount: number) => Math.round(amount * 100) / 100;
export const sumOf = (amounts: number[]) => cents(amounts.reduce((sum, amount) => sum + amount, 0));

/** Formats a price such as "INR848", with decimals only if there are any. */
export const priceText = (country: CountryCode, amount: number) =>
  `${CURRENCY[country]}${Number.isInteger(cents(amount)) ? cents(amount) : amount.toFixed(2)}`;
