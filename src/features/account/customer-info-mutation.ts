import { mutationOptions, useMutation } from '@tanstack/react-query';

import { fetchLatestInto, store } from '@/core/atoms';
import { customerInfoReadAtom, whileSameShopper } from '@/state/customer';

import { receiveCustomer } from './logout';
import { getCustomerInfoApi, isGuest } from './who-is-signed-in';

export const customerInfoMutation = mutationOptions({
  mutationFn: () =>
    // An answer that comes after a logout must not sign the customer in again.
    fetchLatestInto(
      customerInfoReadAtom,
      () => whileSameShopper(getCustomerInfoApi()),
      (answer) => {
        const known = store.get(customerInfoReadAtom);
        // What the record leaves out stays as it was, unless it is of somebody else.
        const present = isGuest(answer) || (answer.id && String(answer.id) !== String(known?.id)) ? null : known;
        receiveCustomer({
          ...present,
          ...answer,
          subscription_messages: answer.subscription_messages || present?.subscription_messages,
        });
      },
    ),
});
export const useCustomerInfoMutation = () => useMutation(customerInfoMutation);
