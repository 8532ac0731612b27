import { hasNoResponse } from '@/core/errors';
import type { CustomerInfo } from '@/core/records/customer';
import { to } from '@/core/result';

import { getCustomerInfoApi } from './sign-in-status';

/**
 * Returns the response to `call`, a sign-in or registration request. If the request fails, checks whether the customer is
 * signed in anyway: the response may have been lost. The browser may also have repeated the request by itself, and the server
 * rejects a code that was already used.
 * Calls `onErrorResponse` before the check, so that a customer who has mistyped the code sees the error right away.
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
