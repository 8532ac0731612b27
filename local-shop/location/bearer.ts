import { bearerOf, Refusal } from '../requests';
import { sessionOfToken, type Session, type ShopContext } from '../session';

/** Guests' tokens outlive their session: a phone may still send the one of an earlier run. */
const GUEST_TOKEN = /^xd-[0-9a-f-]{36}$/;

type Caller = { session?: Session; isCustomer: boolean };

/** Who sends this bearer token; without a valid one the call is refused. */
export function callerOf(c: ShopContext): Caller {
  const token = bearerOf(c);
  const session = token ? sessionOfToken(token) : undefined;
  if (!session && !GUEST_TOKEN.test(token)) throw new Refusal('Authentication Failed');
  return { session, isCustomer: session?.shopper.customer?.token === token };
}

/** The session of a customer who asks for his own records. */
export function customerSessionOf(c: ShopContext, customerId: string): Session {
  const { session, isCustomer } = callerOf(c);
  if (!session || !isCustomer || session.shopper.customer?.id !== customerId) throw new Refusal('Authentication Failed');
  return session;
}
