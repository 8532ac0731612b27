import type { CountryCode } from './world/places';

export const CURRENCY: Record<CountryCode, string> = { IN: 'INR', AE: 'AED', OM: 'OMR' };

/** Sums of prices stay exact to the cent. */
export const cents = (amount: number) => Math.round(amount * 100) / 100;
export const sumOf = (amounts: number[]) => cents(amounts.reduce((sum, amount) => sum + amount, 0));

/** "INR848", with a fraction only where there is one. */
export const priceText = (country: CountryCode, amount: number) =>
  `${CURRENCY[country]}${Number.isInteger(cents(amount)) ? cents(amount) : amount.toFixed(2)}`;
