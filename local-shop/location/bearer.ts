import { bearerTokenOf, ErrorResponse } from '../requests';
import { sessionOfToken, type Session, type ShopContext } from '../session';

/**
 * The format of cross-domain tokens. Every token in this format is valid, because a device may still send the token of a
 * deleted session.
 */
const GUEST_TOKEN = /^xd-[0-9a-f-]{36}$/;

type Caller = { session?: Session; isCustomer: boolean };

/**
 * Returns the session of the bearer token, and whether the token belongs to a customer. Only a cross-domain token may have no
 * session. Rejects invalid tokens.
 */
export function callerOf(c: ShopContext): Caller {
  const token = bearerTokenOf(c);
  const session = token ? sessionOfToken(token) : undefined;
  if (!session && !GUEST_TOKEN.test(token)) throw new ErrorResponse('Authentication Failed');
  return { session, isCustomer: session?.customer?.token === token };
}

/** Returns the session of a customer who requests their own data. Rejects everybody else. */
export function customerSessionOf(c: ShopContext, customerId: string): Session {
  const { session, isCustomer } = callerOf(c);
  if (!session || !isCustomer || session.customer?.id !== customerId) throw new ErrorResponse('Authentication Failed');
  return session;
}
