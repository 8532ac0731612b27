import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { store } from '@/core/cells';
import { asCustomer } from '@/core/records/customer';
import { customerInfoReadAtom, whileSameShopper } from '@/state/customer';

import { receiveCustomer } from './logout';

export const getCustomerInfoApi = () =>
  Api.get({ baseURL: apiEndpoints.getCustomerUrl(), endpoint: '/info', read: asCustomer });

export const customerInfoSync = mutationOptions({
  async mutationFn() {
    // An answer that comes after a logout must not sign the customer in again.
    const answer = await whileSameShopper(getCustomerInfoApi());
    const present = store.get(customerInfoReadAtom);
    receiveCustomer({
      ...present,
      ...answer,
      subscription_messages: answer.subscription_messages || present?.subscription_messages,
    });
    return answer;
  },
});
export const useCustomerInfoMutation = () => useMutation(customerInfoSync);
