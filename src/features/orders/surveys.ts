import { mutationOptions } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { asRecord, asText } from '@/core/records/readers';
import { rejectIfCustomerChanged } from '@/state/customer';

const submission = <Answer extends Record<string, string>>(endpoint: string) =>
  mutationOptions({
    mutationFn: (postData: Answer) =>
      rejectIfCustomerChanged(Api.post({ baseURL: apiEndpoints.getCustomerUrl(), endpoint, postData, read: asRecord({ text: asText }) })),
  });

export const setNativeInfoMutation = submission<{ language: string; place: string }>('/setNativeInfo');
export const setReferralSourceMutation = submission<{ referral_source: string }>('/setReferralSource');
export const subscribeToNewsLetterMutation = submission<{ email: string }>('/subscribeToNewsletter');
