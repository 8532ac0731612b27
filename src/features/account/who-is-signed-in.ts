import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { AuthError, isUnanswered } from '@/core/errors';
import { asCustomer } from '@/core/records/customer';
import { to } from '@/core/result';

export const getCustomerInfoApi = () =>
  Api.get({ baseURL: apiEndpoints.getCustomerUrl(), endpoint: '/info', read: asCustomer });

/** A call that ends the session has failed. When only its answer was lost, the shop knows nobody any more. */
export async function isSignedOutAfter(error: Error): Promise<boolean> {
  const [reason] = await to(isUnanswered(error) ? getCustomerInfoApi() : Promise.reject(error));
  return reason instanceof AuthError;
}
