import { useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries, type StoreTypes } from '@/core/constants';
import { asTextOrEmpty, asListOf, asRecord, asText } from '@/core/records/readers';
import { useMainStoreId } from '@/state/delivery-time';

const STALE_TIME_MS = 5 * 60_000;

/** Fetches an information text, such as the terms. Each main store may have its own texts. */
function usePageQuery<Data extends object>(
  key: string,
  endpoint: string,
  read: (response: Data) => Data,
  params: Record<string, string> = {},
) {
  const storeId = useMainStoreId();
  return useQuery({
    queryKey: [key, storeId, ...Object.values(params)],
    queryFn: async () =>
      read(await Api.get<Data>({ baseURL: apiEndpoints.getUtilsUrl(), endpoint, params: { store_id: storeId, ...params } })),
    staleTime: STALE_TIME_MS,
  });
}

export interface Question {
  title: string;
  body: string;
}

const asQuestions = asListOf(asRecord<Question>({ title: asText, body: asTextOrEmpty }, ['title']));
const readHtml = ({ data }: { data?: string }) => ({ data: asText(data) });

export const useFaqQuery = () => usePageQuery<{ faq?: Question[] }>(Queries.FAQ, '/getFAQ', ({ faq }) => ({ faq: asQuestions(faq) }));
export const useTermsQuery = (type: (typeof StoreTypes)[keyof typeof StoreTypes]) =>
  usePageQuery<{ terms?: string }>(Queries.TERMS, '/getTerms', ({ terms }) => ({ terms: asText(terms) }), { type });
export const usePrivacyPolicyQuery = () => usePageQuery(Queries.PRIVACY_POLICY, '/getPrivacy', readHtml);
export const useSellerInfoQuery = () => usePageQuery(Queries.SELLER_INFO, '/getSellers', readHtml);
