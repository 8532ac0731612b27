import type { GatewayRecord } from './types';

type Links = Record<string, { href?: unknown } | null | undefined>;

/**
 * Returns true if an order has the links that the SDK needs: to the payment page, with a `code` in the query, and to the
 * authorisation. Without them, the Android SDK would crash the app.
 */
export function hasPaymentLinks({ _links: links }: GatewayRecord): boolean {
  const { payment, 'payment-authorization': authorisation } = (links ?? {}) as Links;
  return /[?&]code=[^&#]/.test(String(payment?.href)) && typeof authorisation?.href === 'string';
}
