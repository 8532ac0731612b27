/*
 * Shows the shared credit page for store credit. In GCC countries the FAQ URL from the response
 * gets the UAE parameter unless its query already starts with it; without a URL there is no FAQ
 * link.
 */
import { withQuery } from '@/core/url-params';
import { useStoreCreditTransactions } from '@/features/account/credit-transactions';
import { useIsGCC } from '@/state/location-info';

import { CreditPage } from './credit-page';

/** All GCC countries use the FAQ page of the UAE. */
const toUAEFaqUrl = (url: string): string => (url.includes('?_c=ae') ? url : withQuery(url, { _c: 'ae' }));

export function StoreCreditScreen() {
  const isGCC = useIsGCC();
  return (
    <CreditPage
      query={useStoreCreditTransactions()}
      isKelcoin={false}
      getFaqUrl={(response) => (response?.faq_url && isGCC ? toUAEFaqUrl(response.faq_url) : response?.faq_url)}
    />
  );
}
