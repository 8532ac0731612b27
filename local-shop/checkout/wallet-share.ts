import type { WalletType } from '../data/customers';
import { cents } from '../money';
import type { Session } from '../session';
import { balanceOf } from '../wallet';
import { billOf } from './bill';

/**
 * Returns how much store credit and how many coins the order uses. Store credit is used automatically, coins only if the
 * customer has selected them.
 */
export function walletShare(session: Session) {
  const { customer, checkout, country } = session;
  const { total } = billOf(session);
  const balance = (wallet: WalletType) => (customer ? balanceOf(customer, wallet, country) : 0);
  const storecredit = Math.min(balance('storecredit'), total);
  const applicable = Math.min(balance('kelmerit'), cents(total - storecredit));
  return { storecredit, applicable, kelmerit: checkout.usesCoins ? applicable : 0, available: balance('kelmerit') };
}
