import { mutationOptions, useMutation, useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries, STATUS } from '@/core/constants';
import { asId, asListOf, asRecord, asText, orEmptyList } from '@/core/records/readers';
import type { Id } from '@/core/records/server-values';
import { useIsLoggedIn, rejectIfCustomerChanged } from '@/state/customer';
import { queryClient, updateCachedData } from '@/state/query-client';

export interface SavedCard {
  card_id: Id;
  scheme?: string;
  card_no?: string;
  expiry?: string;
}

const asSavedCard = asRecord<SavedCard>({ card_id: asId, scheme: asText, card_no: asText, expiry: asText }, ['card_id', 'card_no']);

export const savedCardsApi = () =>
  Api.get({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: '/getSavedCards',
    read: asRecord<{ data: SavedCard[] }>({ data: orEmptyList(asListOf(asSavedCard)) }, ['data']),
  });
export const deleteSavedCardsApi = ({ cardId }: { cardId: Id }) =>
  Api.post<{ status?: string; message?: string }>({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: '/deleteSavedCard',
    postData: { card_id: cardId },
  });

export const SAVED_CARDS_QUERY_KEY = [Queries.SAVED_CARDS] as const;

export const useSavedCardsQuery = () =>
  useQuery({
    queryKey: SAVED_CARDS_QUERY_KEY,
    queryFn: async () => (await rejectIfCustomerChanged(savedCardsApi())).data,
    enabled: useIsLoggedIn(),
    gcTime: Infinity,
  });

const deleteSavedCardsMutation = mutationOptions({
  mutationFn: (card: { cardId: Id }) => rejectIfCustomerChanged(deleteSavedCardsApi(card)),
  async onSuccess({ status }, { cardId }) {
    // Without the status "success", the server still has the card, so keep it in the list.
    if (status !== STATUS.SUCCESS) return;
    await updateCachedData<SavedCard[]>(SAVED_CARDS_QUERY_KEY, (cards) => cards.filter((card) => card.card_id !== cardId));
  },
  onSettled(_response, error) {
    // The server may have deleted the card despite the error, so refetch the list.
    if (error) void queryClient.invalidateQueries({ queryKey: SAVED_CARDS_QUERY_KEY });
  },
});
export const useDeleteSavedCardsMutation = () => useMutation(deleteSavedCardsMutation);
