import { getOrderIdFromSuccessUrl, getSidFromRedirectUrl } from '@/features/checkout/order-urls';

type PaymentReturn = { isPaid: true; orderId: string } | { isPaid: false; sid: string };

/**
 * Returns the payment result if the URL is that of a result page, to which the gateway redirects after the payment. Returns
 * null for all other pages. Ignores the query: on the gateway's own pages, it may contain the URL of a result page.
 */
export function getPaymentReturn(url: string, sid: string): PaymentReturn | null {
  const [address = ''] = url.split(/[?#]/);
  if (address.includes('/checkout/return/success/')) return { isPaid: true, orderId: getOrderIdFromSuccessUrl(address) };
  if (address.includes('/checkout/return/retry/')) return { isPaid: false, sid: getSidFromRedirectUrl(address) };
  return address.includes('/failure') ? { isPaid: false, sid } : null;
}
