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
      (answer) => {
        const known = store.get(customerInfoReadAtom);
        // Keep known fields that the response leaves out, unless it belongs to another customer.
        const present = isGuest(answer) || (answer.id && String(answer.id) !== String(known?.id)) ? null : known;
        updateCustomer({
          ...present,
          ...answer,
          subscription_messages: answer.subscription_messages || present?.subscription_messages,
        });
      },
    ),
});
export const useCustomerInfoMutation = () => useMutation(customerInfoMutation);
