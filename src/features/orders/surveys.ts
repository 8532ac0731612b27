import { mutationOptions } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { asRecord, asText } from '@/core/records/readers';
import { to } from '@/core/result';
import { customerInfoSync } from '@/features/account/customer-info-sync';
import { whileSameShopper } from '@/state/customer';
import { runQuietly } from '@/state/query-client';

/** The shop keeps the answer with the customer; until his record is here again, he would be asked once more. */
const submission = <Answer extends Record<string, string>>(endpoint: string) =>
  mutationOptions({
    mutationFn: (postData: Answer) =>
      whileSameShopper(Api.post({ baseURL: apiEndpoints.getCustomerUrl(), endpoint, postData, read: asRecord({ text: asText }) })),
    onSuccess: () => void to(runQuietly(customerInfoSync, undefined)),
  });

export const setNativeInfoMutation = submission<{ language: string; place: string }>('/setNativeInfo');
export const setReferralSourceMutation = submission<{ referral_source: string }>('/setReferralSource');
export const subscribeToNewsLetterMutation = submission<{ email: string }>('/subscribeToNewsletter');
