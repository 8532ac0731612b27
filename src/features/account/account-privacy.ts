/*
 * Loads the privacy policy with the reasons for deleting an account, and sends the deletion
 * request. The mutation treats a failed request as a success if the customer turns out to be
 * signed out afterwards. Both outcomes lead to `clearCustomer`, while any other error reaches the
 * caller.
 */
import { mutationOptions, useMutation, useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries } from '@/core/constants';
import { asId, asListOf, asRecord, asText, orEmptyList } from '@/core/records/readers';
import type { Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { useDeleteAccountConfig } from '@/state/app-init';
import { rejectIfCustomerChanged } from '@/state/customer';

import { clearCustomer } from './logout';
import { isSignedOutAfter } from './sign-in-status';

interface DeleteReason {
  id: Id;
  reason: string;
}

const asPrivacyConfig = asRecord(
  { privacy_policy: asText, delete_reasons: orEmptyList(asListOf(asRecord<DeleteReason>({ id: asId, reason: asText }, ['id', 'reason']))) },
  ['delete_reasons'],
);

export const accountPrivacyConfigApi = () =>
  Api.get({ baseURL: apiEndpoints.getCustomerUrl(), endpoint: '/accountPrivacyConfig', read: asPrivacyConfig });
export const deleteAccountApi = (request: { feedback: string; reasonId: Id }) =>
  Api.post({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: '/initiateDeletion',
    postData: request,
    read: asRecord({ text: asText }),
  });

export const DELETE_REASONS_QUERY_KEY = [Queries.DELETE_REASONS] as const;

export const useAccountPrivacyConfigQuery = () =>
  useQuery({
    queryKey: DELETE_REASONS_QUERY_KEY,
    async queryFn() {
      // The default applies only to a missing policy, so that screens get a string in any case.
      const { privacy_policy: privacyPolicy = '', delete_reasons: deleteReasons } =
        await rejectIfCustomerChanged(accountPrivacyConfigApi());
      return { privacyPolicy, deleteReasons };
    },
    staleTime: Infinity,
    gcTime: Infinity,
  });

const deleteAccountMutation = mutationOptions({
  // `to` gives the error back as a value instead of throwing it, which leaves room for the check
  // before the mutation fails.
  async mutationFn(request: Parameters<typeof deleteAccountApi>[0]) {
    const [error, response] = await to(deleteAccountApi(request));
    if (!error) return response;
    // If the response was lost, find out whether the server has accepted the deletion: it then signs the customer out.
    if (await isSignedOutAfter(error)) return null;
    throw error;
  },
  onSuccess: clearCustomer,
});
export const useDeleteAccountMutation = () => useMutation(deleteAccountMutation);

/**
 * Compares with the number 1, so a config that hasn't loaded or has no `allow` counts as not
 * allowed.
 */
export const useCanDeleteAccount = (): boolean => useDeleteAccountConfig()?.allow === 1;

/** Returns true for the reason "Other", which the customer has to describe. */
export const isFreeTextReason = ({ reason }: DeleteReason): boolean => reason.toLowerCase() === 'other';
/**
 * Removes the first such suffix in any case, along with the space before it: 'Comments (Optional)'
 * becomes 'Comments'.
 */
export const removeOptional = (text: string | undefined): string => (text ?? '').replace(/ \(optional\)/i, '');
