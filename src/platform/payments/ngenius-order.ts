import type { GatewayRecord } from './types';

type Links = Record<string, { href?: unknown } | null | undefined>;

/** Whether an order names its page, with the code that opens it, and who takes the money. Over another one the kit closes the whole app. */
export function hasWayToPay({ _links: links }: GatewayRecord): boolean {
  const { payment, 'payment-authorization': authorisation } = (links ?? {}) as Links;
  return /[?&]code=[^&#]/.test(String(payment?.href)) && typeof authorisation?.href === 'string';
}
