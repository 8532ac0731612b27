import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { store } from '@/core/atoms';
import { customerInfoWriteAtom, getSignedInCustomer } from '@/state/customer';

interface SmsChoice {
  isSubscribed: '1' | '0';
}

const smsSubscriptionMutation = mutationOptions({
  mutationFn: ({ isSubscribed }: SmsChoice) =>
    Api.post<{ message?: string }>({
      baseURL: apiEndpoints.getCustomerUrl(),
      endpoint: '/sms',
      params: { no_app_code: true },
      postData: { is_subscribed: isSubscribed },
    }),
  onSuccess(_response, { isSubscribed }) {
    const customer = getSignedInCustomer();
    if (customer) store.set(customerInfoWriteAtom, { ...customer, sms_subscription_status: isSubscribed });
  },
});
export const useSmsSubscriptionMutation = () => useMutation(smsSubscriptionMutation);
