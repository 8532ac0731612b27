import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { AuthError, isUnanswered } from '@/core/errors';
import { asCustomer, type CustomerInfo } from '@/core/records/customer';
import { to } from '@/core/result';

export const getCustomerInfoApi = () => Api.get({ baseURL: apiEndpoints.getCustomerUrl(), endpoint: '/info', read: asCustomer });

/** A record that leaves it out says nothing of it. */
export const isGuest = ({ logged_in: isSignedIn = 1 }: CustomerInfo): boolean => !isSignedIn;

/** Whether the shop says that it knows nobody any more, as a refusal or as the record of a guest. */
export async function isSignedOut(): Promise<boolean> {
  const [error, customer] = await to(getCustomerInfoApi());
  return error ? error instanceof AuthError : isGuest(customer);
}

/** A call that ends the session has failed. When only its answer was lost, the shop knows nobody any more. */
export const isSignedOutAfter = async (error: Error): Promise<boolean> =>
  error instanceof AuthError || (isUnanswered(error) && (await isSignedOut()));
