import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { AuthError, hasNoResponse } from '@/core/errors';
import { asCustomer, type CustomerInfo } from '@/core/records/customer';
import { to } from '@/core/result';

export const getCustomerInfoApi = () => Api.get({ baseURL: apiEndpoints.getCustomerUrl(), endpoint: '/info', read: asCustomer });

/** Returns whether the record belongs to a guest. A record without `logged_in` counts as that of a signed-in customer. */
export const isGuest = ({ logged_in: isSignedIn = 1 }: CustomerInfo): boolean => !isSignedIn;

/** Returns true if the customer is signed out: the server responds with an authentication error or with the record of a guest. */
export async function isSignedOut(): Promise<boolean> {
  const [error, customer] = await to(getCustomerInfoApi());
  return error ? error instanceof AuthError : isGuest(customer);
}

/**
 * Returns true if the customer is signed out although a logout or an account deletion has failed with `error`. Either the
 * session had already ended, or the server has processed the request, but its response was lost.
 */
export const isSignedOutAfter = async (error: Error): Promise<boolean> =>
  error instanceof AuthError || (hasNoResponse(error) && (await isSignedOut()));
