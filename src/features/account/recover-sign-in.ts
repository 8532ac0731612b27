import { hasNoResponse } from '@/core/errors';
import type { CustomerInfo } from '@/core/records/customer';
import { to } from '@/core/result';

import { getCustomerInfoApi } from './sign-in-status';

/**
 * Checks with the server whether the customer is signed in after all if `call` fails: a code works only once, and its
 * response may have been lost.
 * This includes error responses, because a browser without a response sends the same code again by itself.
 * `onErrorResponse` shows such an error right away, in case the customer has mistyped the code.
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
