import { useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries } from '@/core/constants';
import { asStringifiedOrEmpty, asListOf, asRecord, asText } from '@/core/records/readers';
import { useCity } from '@/state/app-init';

export interface StoreInfo {
  phone: string;
  email: string;
  whatsapp: string;
  marketed_by: string;
  addresses?: string[];
}
const asStoreInfo = asRecord<StoreInfo>({
  phone: asStringifiedOrEmpty,
  email: asStringifiedOrEmpty,
  whatsapp: asStringifiedOrEmpty,
  marketed_by: asStringifiedOrEmpty,
  addresses: asListOf(asText),
});

export const getStoreInfoApi = ({ city }: { city: string }) =>
  Api.get({
    baseURL: apiEndpoints.getUtilsUrl(),
    endpoint: '/store',
    params: { city },
    read: asRecord<{ data: StoreInfo }>({ data: asStoreInfo }, ['data']),
  });

export const getStoreInfoQueryKey = ({ city }: { city: string }) => [Queries.STORE_INFO, city] as const;

/** Fetches the company's contact details for the current city. */
export function useStoreInfoQuery() {
  const city = useCity();
  return useQuery({
    queryKey: getStoreInfoQueryKey({ city }),
    queryFn: () => getStoreInfoApi({ city }),
    staleTime: Infinity,
    gcTime: Infinity,
  });
}
