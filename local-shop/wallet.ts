import type { CustomerData, Transaction, WalletType } from './data/customers';
import { cents } from './money';

type Owner = Pick<CustomerData, 'transactions' | 'country'>;

const DAY = 86_400_000;
const VALID_DAYS = 180;

/**
 * Returns whether a transaction belongs to a wallet. Coins are valid in every country, store credit only in the country
 * where it was given.
 */
const belongsTo = (transaction: Transaction, owner: Owner, wallet: WalletType, country: Transaction['country']) =>
  transaction.wallet === wallet && (wallet === 'kelmerit' || (transaction.country ?? owner.country) === country);

/** Formats a number of coins, such as "1 Kelcoin" or "100.5 Kelcoins". */
export const coinsText = (coins: number) => `${coins} ${coins === 1 ? 'Kelcoin' : 'Kelcoins'}`;

/** Calculates the balance from the transactions, so that it always matches the list that the customer sees. */
export const balanceOf = (owner: Owner, wallet: WalletType, country = owner.country): number =>
  cents(owner.transactions.reduce((sum, each) => (belongsTo(each, owner, wallet, country) ? sum + each.amount : sum), 0));

/** Adds a transaction. A negative amount is a deduction. */
export function addTransaction(owner: Owner, wallet: WalletType, amount: number, comment: string, country = owner.country): void {
  if (cents(amount) !== 0) owner.transactions.push({ wallet, country, at: Date.now(), amount: cents(amount), comment });
}

const dateText = (time: number) => new Date(time).toLocaleDateString('en-GB', { day: '2-digit', month: 'short', year: 'numeric' });

/** Returns the transactions of a wallet in the format of the API, without store credit from other countries. */
export const transactionRecords = (owner: Owner, wallet: WalletType, country: Transaction['country']) =>
  owner.transactions.flatMap((transaction, index) => {
    if (!belongsTo(transaction, owner, wallet, country)) return [];
    const { amount, at, comment } = transaction;
    return {
      transaction_id: String(1001 + index),
      date: dateText(at),
      comment,
      credit: Math.max(0, amount).toFixed(2),
      debit: Math.max(0, -amount).toFixed(2),
      expiry_date: amount > 0 ? dateText(at + VALID_DAYS * DAY) : '',
    };
  });
