import type { CountryCode } from './world/places';

export const CURRENCY: Record<CountryCode, string> = { IN: 'INR', AE: 'AED', OM: 'OMR' };

/** Rounds to two decimals, so that sums stay exact. */
export const cents = (amount: number) => Math.round(amount * 100) / 100;
export const sumOf = (amounts: number[]) => cents(amounts.reduce((sum, amount) => sum + amount, 0));

/** Formats a price such as "INR848", with decimals only if there are any. */
export const priceText = (country: CountryCode, amount: number) =>
  `${CURRENCY[country]}${Number.isInteger(cents(amount)) ? cents(amount) : amount.toFixed(2)}`;

/** A price in each currency, or only in rupees. */
export type Price = number | Record<CountryCode, number>;

/**
 * How prices in rupees are converted. Converted prices in the UAE end in .50 or .90, as in many stores there. All converted
 * prices have at most one decimal, so that the price of half a kilogram has at most two.
 */
const conversion: Record<'AE' | 'OM', { rupees: number; endings: number[] }> = {
  AE: { rupees: 18, endings: [0.5, 0.9] },
  OM: { rupees: 180, endings: [0, 0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 0.7, 0.8, 0.9] },
};

/** Returns a price in the currency of a country. */
export function priceIn(country: CountryCode, price: Price): number {
  if (typeof price !== 'number') return price[country];
  if (country === 'IN') return price;
  const { rupees, endings } = conversion[country];
  const exact = price / rupees;
  const candidates = [-1, 0, 1].flatMap((step) => endings.map((ending) => cents(Math.floor(exact) + step + ending)));
  return candidates
    .filter((candidate) => candidate > 0)
    .reduce((best, candidate) => (Math.abs(candidate - exact) < Math.abs(best - exact) ? candidate : best));
}
