import { useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { AppStrings } from '@/core/app-strings';
import { Queries } from '@/core/constants';
import type { ReferralConfig } from '@/core/records/app-init';
import { staticFile } from '@/core/static-files';
import { getWhatsAppLink } from '@/core/texts';
import { useCustomerId, rejectIfCustomerChanged } from '@/state/customer';

const STALE_TIME_MS = 5 * 60_000;

export const referralsApi = () => Api.get<unknown>({ baseURL: apiEndpoints.getReferralUrl(), endpoint: '/referralList/' });

/** Fetches the friends that the customer has referred. */
export function useReferralsListQuery() {
  const customerId = useCustomerId();
  return useQuery({
    queryKey: [Queries.REFERRAL_LIST, customerId],
    async queryFn(): Promise<unknown[]> {
      const friends = await rejectIfCustomerChanged(referralsApi());
      return Array.isArray(friends) ? friends : [];
    },
    staleTime: STALE_TIME_MS,
  });
}
const NONE: unknown[] = [];
export const useReferralsList = (): unknown[] => useReferralsListQuery().data ?? NONE;

const DEFAULT_INVITE_URL = staticFile('invite.html');

/** Returns a WhatsApp link with an invitation, which contains the customer's phone number as a code for friends. */
export function getInvitationLink(config: ReferralConfig | null, mobile: string): string {
  // Use a function, because "$" has a special meaning in a replacement string.
  const text = (config?.invite_msg || AppStrings.Referral.INVITE_MESSAGE).replace('{mobile}', () => mobile);
  return getWhatsAppLink(`${text}\n${config?.invite_url || DEFAULT_INVITE_URL}`);
}
