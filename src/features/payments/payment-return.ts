import { getOrderIdFromSuccessUrl, getSidFromRedirectUrl } from '@/features/checkout/order-urls';

type PaymentReturn = { isPaid: true; orderId: string } | { isPaid: false; sid: string };

/**
 * Returns the payment result from the URL that the gateway's web pages ended on, or null for any other page. Ignores
 * the query, which may contain a result URL for later.
 */
export function getPaymentReturn(url: string, sid: string): PaymentReturn | null {
  const [address = ''] = url.split(/[?#]/);
  if (address.includes('/checkout/return/success/')) return { isPaid: true, orderId: getOrderIdFromSuccessUrl(address) };
  if (address.includes('/checkout/return/retry/')) return { isPaid: false, sid: getSidFromRedirectUrl(address) };
  return address.includes('/failure') ? { isPaid: false, sid } : null;
}
