import { isUnanswered } from '@/core/errors';
import type { CustomerInfo } from '@/core/records/customer';
import { to, withinTime } from '@/core/result';

import { getCustomerInfoApi } from './who-is-signed-in';

/** Whoever has mistyped the code wants to read so. */
const AFTER_REFUSAL_MS = 3_000;

/**
 * A code serves only once: when the answer to it is lost, the shop tells whether it has signed the shopper in.
 * It does so after a refusal, too: a browser that gets no answer sends the same code again by itself.
 */
export async function findSignIn<Answer extends CustomerInfo>(mobile: string, call: Promise<Answer>): Promise<Answer | CustomerInfo> {
  const [error, answer] = await to(call);
  if (!error) return answer;
  const found = getCustomerInfoApi();
  const [, customer] = await to(isUnanswered(error) ? found : withinTime(AFTER_REFUSAL_MS, found));
  if (customer?.logged_in && customer.mobile === mobile) return customer;
  throw error;
}
