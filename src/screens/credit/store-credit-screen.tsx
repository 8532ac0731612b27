import { useStoreCreditTransactions } from '@/features/account/credit-transactions';
import { useIsGCC } from '@/state/location-info';

import { CreditPage } from './credit-page';

/** One page answers for both Gulf countries. */
const GULF_PARAMETER = '_c=ae';

function inGulf(url: string): string {
  if (url.includes(`?${GULF_PARAMETER}`)) return url;
  return `${url}${url.includes('?') ? '&' : '?'}${GULF_PARAMETER}`;
}

export function StoreCreditScreen() {
  const isGulf = useIsGCC();
  return (
    <CreditPage
      query={useStoreCreditTransactions()}
      isKelcoin={false}
      getFaqUrl={(answer) => (answer?.faq_url && isGulf ? inGulf(answer.faq_url) : answer?.faq_url)}
    />
  );
}
