import type { CountryCode } from './world/places';

export const CURRENCY: Record<CountryCode, string> = { IN: 'INR', AE: 'AED', OM: 'OMR' };

/** Rounds to two decimals, so that sums stay exact. */
export const cents = (amount: number) => Math.round(amount * 100) / 100;
export const sumOf = (amounts: number[]) => cents(amounts.reduce((sum, amount) => sum + amount, 0));

/** Formats a price such as "INR848", with decimals only if there are any. */
export const priceText = (country: CountryCode, amount: number) =>
  `${CURRENCY[country]}${Number.isInteger(cents(amount)) ? cents(amount) : amount.toFixed(2)}`;

/** Exchange rates, and the steps to which prices are rounded. Half a kilogram still has a price with at most two decimals. */
const exchange: Record<CountryCode, { perRupee: number; step: number }> = {
  IN: { perRupee: 1, step: 1 },
  AE: { perRupee: 1 / 18, step: 0.5 },
  OM: { perRupee: 1 / 180, step: 0.1 },
};

/** Converts a price from rupees to the currency of a country. */
export function priceIn(country: CountryCode, rupees: number): string {
  const { perRupee, step } = exchange[country];
  return (Math.max(1, Math.round((rupees * perRupee) / step)) * step).toFixed(2);
}
