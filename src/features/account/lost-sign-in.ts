import { isUnanswered } from '@/core/errors';
import type { CustomerInfo } from '@/core/records/customer';
import { to } from '@/core/result';

import { getCustomerInfoApi } from './who-is-signed-in';

/**
 * Checks with the server whether the customer is signed in after all if `call` fails: a code works only once, and its
 * response may have been lost.
 * This includes error responses, because a browser without a response sends the same code again by itself.
 * `tellRefusal` shows such an error right away, in case the customer has mistyped the code.
 */
export async function findSignIn<Answer extends CustomerInfo>(
  mobile: string,
  call: Promise<Answer>,
  tellRefusal: (error: Error) => void,
): Promise<Answer | CustomerInfo> {
  const [error, answer] = await to(call);
  if (!error) return answer;
  if (!isUnanswered(error)) tellRefusal(error);
  const [, customer] = await to(getCustomerInfoApi());
  if (customer?.logged_in && customer.mobile === mobile) return customer;
  throw error;
}
