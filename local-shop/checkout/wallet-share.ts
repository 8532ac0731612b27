import { cents } from '../money';
import type { Session } from '../session';
import { balanceOf } from '../wallet';
import { billOf } from './bill';

/**
 * Returns how much store credit and how many coins the order uses. Store credit is used
 * automatically, coins only if the customer wants to.
 */
export function walletShare(session: Session) {
  const { customer, checkout } = session.shopper;
  const { total } = billOf(session);
  const balance = (purse: 'storecredit' | 'kelmerit') => (customer ? balanceOf(customer, purse, session.country) : 0);
  const storecredit = Math.min(balance('storecredit'), total);
  const applicable = Math.min(balance('kelmerit'), cents(total - storecredit));
  return { storecredit, applicable, kelmerit: checkout.wallet ? applicable : 0, available: balance('kelmerit') };
}
