import { isUnanswered } from '@/core/errors';
import type { CustomerInfo } from '@/core/records/customer';
import { to } from '@/core/result';

import { getCustomerInfoApi } from './who-is-signed-in';

/**
 * A code serves only once: when the answer to it is lost, the shop tells whether it has signed the shopper in. It does so
 * after a refusal, too, since a browser that gets no answer sends the same code again by itself. Whoever has mistyped the
 * code reads so meanwhile.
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
