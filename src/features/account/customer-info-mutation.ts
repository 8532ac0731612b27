import { mutationOptions, useMutation } from '@tanstack/react-query';

import { fetchLatestInto, store } from '@/core/atoms';
import { customerInfoReadAtom, rejectIfCustomerChanged } from '@/state/customer';

import { updateCustomer } from './logout';
import { getCustomerInfoApi, isGuest } from './sign-in-status';

export const customerInfoMutation = mutationOptions({
  mutationFn: () =>
    // A response that arrives after a logout must not sign the customer in again.
    fetchLatestInto(
      customerInfoReadAtom,
      () => rejectIfCustomerChanged(getCustomerInfoApi()),
      (response) => {
        const known = store.get(customerInfoReadAtom);
        // Keep known fields that the response leaves out, unless the response is for a guest or for another customer.
        const current = isGuest(response) || (response.id && String(response.id) !== String(known?.id)) ? null : known;
        updateCustomer({
          ...current,
          ...response,
          subscription_messages: response.subscription_messages || current?.subscription_messages,
        });
      },
    ),
});
export const useCustomerInfoMutation = () => useMutation(customerInfoMutation);
