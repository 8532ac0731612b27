import { hasNoResponse } from '@/core/errors';
import type { CustomerInfo } from '@/core/records/customer';
import { to } from '@/core/result';

import { getCustomerInfoApi } from './sign-in-status';

/**
 * If `call` fails, checks with the server whether the customer is signed in anyway. A code works only once, and the
 * response to it may have been lost.
 * An error response is checked too: a browser that gets no response may send the same code again by itself, and the server
 * then rejects the second request.
 * `onErrorResponse` shows an error response right away, in case the customer has mistyped the code.
 */
export async function recoverSignIn<Data extends CustomerInfo>(
  mobile: string,
  call: Promise<Data>,
  onErrorResponse: (error: Error) => void,
): Promise<Data | CustomerInfo> {
  const [error, response] = await to(call);
  if (!error) return response;
  if (!hasNoResponse(error)) onErrorResponse(error);
  const [, customer] = await to(getCustomerInfoApi());
  if (customer?.logged_in && customer.mobile === mobile) return customer;
  throw error;
}
