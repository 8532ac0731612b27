import type { Booking, CustomerData, Purse } from './data/customers';

type Owner = Pick<CustomerData, 'wallet' | 'country'>;

const DAY = 86_400_000;
const VALID_DAYS = 180;
const cents = (amount: number) => Math.round(amount * 100) / 100;

/**
 * Returns whether a transaction belongs to a wallet. Coins are valid in every
 * country, store credit only where it was given.
 */
const isIn = (booking: Booking, owner: Owner, purse: Purse, country: Booking['country']) =>
  booking.purse === purse && (purse === 'kelmerit' || (booking.country ?? owner.country) === country);

/** Calculates the balance from the transactions, so that it always matches the list that the customer sees. */
export const balanceOf = (owner: Owner, purse: Purse, country = owner.country): number =>
  cents(owner.wallet.reduce((sum, booking) => (isIn(booking, owner, purse, country) ? sum + booking.amount : sum), 0));

/** Adds a transaction. A negative amount is a deduction. */
export function book(owner: Owner, purse: Purse, amount: number, comment: string, country = owner.country): void {
  if (cents(amount) !== 0) owner.wallet.push({ purse, country, at: Date.now(), amount: cents(amount), comment });
}

const dateOf = (time: number) => new Date(time).toLocaleDateString('en-GB', { day: '2-digit', month: 'short', year: 'numeric' });

/** Returns the transactions in the format of the wallet screen. */
export const transactionsOf = (owner: Owner, purse: Purse, country: Booking['country']) =>
  owner.wallet.flatMap((booking, index) => {
    if (!isIn(booking, owner, purse, country)) return [];
    const { amount, at, comment } = booking;
    return {
      transaction_id: String(1001 + index),
      date: dateOf(at),
      comment,
      credit: Math.max(0, amount).toFixed(2),
      debit: Math.max(0, -amount).toFixed(2),
      expiry_date: amount > 0 ? dateOf(at + VALID_DAYS * DAY) : '',
    };
  });
