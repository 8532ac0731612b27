import type { CustomerData, Purse } from './data/customers';

type Owner = Pick<CustomerData, 'wallet'>;

const DAY = 86_400_000;
const VALID_DAYS = 180;
const cents = (amount: number) => Math.round(amount * 100) / 100;

/** Nothing else holds a balance, so it always matches the list that the shopper sees. */
export const balanceOf = ({ wallet }: Owner, purse: Purse): number =>
  cents(wallet.reduce((sum, booking) => (booking.purse === purse ? sum + booking.amount : sum), 0));

/** Gives with an amount above zero, takes with one below. */
export function book(owner: Owner, purse: Purse, amount: number, comment: string): void {
  if (cents(amount) !== 0) owner.wallet.push({ purse, at: Date.now(), amount: cents(amount), comment });
}

const dateOf = (time: number) => new Date(time).toLocaleDateString('en-GB', { day: '2-digit', month: 'short', year: 'numeric' });

/** The bookings as the wallet page lists them. */
export const transactionsOf = ({ wallet }: Owner, purse: Purse) =>
  wallet.flatMap((booking, index) => {
    if (booking.purse !== purse) return [];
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
