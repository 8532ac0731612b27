import { cents } from '../money';
import type { Session } from '../session';
import { balanceOf } from '../wallet';
import { billOf } from './bill';

/** What store credit and coins take off the order. Credit is used by itself, coins when the shopper says so. */
export function walletShare(session: Session) {
  const { customer, checkout } = session.shopper;
  const { total } = billOf(session);
  const balance = (purse: 'storecredit' | 'kelmerit') => (customer ? balanceOf(customer, purse, session.country) : 0);
  const storecredit = Math.min(balance('storecredit'), total);
  const applicable = Math.min(balance('kelmerit'), cents(total - storecredit));
  return { storecredit, applicable, kelmerit: checkout.wallet ? applicable : 0, available: balance('kelmerit') };
}
