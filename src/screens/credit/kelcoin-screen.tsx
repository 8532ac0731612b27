/*
 * Shows the shared credit page for the Kelcoin wallet, with a static FAQ page if the response
 * names none.
 */
import { staticFile } from '@/core/static-files';
import { useKelcoinTransactions } from '@/features/account/credit-transactions';

import { CreditPage } from './credit-page';

const FAQ_URL = staticFile('wallet-faq.html');

export const KelcoinScreen = () => (
  <CreditPage query={useKelcoinTransactions()} isKelcoin getFaqUrl={(response) => response?.faq_url || FAQ_URL} />
);
