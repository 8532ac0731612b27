import type { GatewayRecord } from './types';

type Links = Record<string, { href?: unknown } | null | undefined>;

/**
 * Checks that an order links to its payment page, with the `code` that opens it, and to its authorisation.
 * With any other order, the SDK crashes the app.
 */
export function hasPaymentLinks({ _links: links }: GatewayRecord): boolean {
  const { payment, 'payment-authorization': authorisation } = (links ?? {}) as Links;
  return /[?&]code=[^&#]/.test(String(payment?.href)) && typeof authorisation?.href === 'string';
}
