import { mutationOptions } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { asRecord, asText } from '@/core/records/readers';
import { rejectIfCustomerChanged } from '@/state/customer';

const createSurveyMutation = <Answer extends Record<string, string>>(endpoint: string) =>
  mutationOptions({
    mutationFn: (postData: Answer) =>
      rejectIfCustomerChanged(Api.post({ baseURL: apiEndpoints.getCustomerUrl(), endpoint, postData, read: asRecord({ text: asText }) })),
  });

export const setNativeInfoMutation = createSurveyMutation<{ language: string; place: string }>('/setNativeInfo');
export const setReferralSourceMutation = createSurveyMutation<{ referral_source: string }>('/setReferralSource');
export const subscribeToNewsLetterMutation = createSurveyMutation<{ email: string }>('/subscribeToNewsletter');
