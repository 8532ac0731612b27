import { getOrderIdFromSuccessUrl, getSidFromRedirectUrl } from '@/features/checkout/order-urls';

type PaymentReturn = { isPaid: true; orderId: string } | { isPaid: false; sid: string };

/** What the address says that a gateway's pages ended on; null for any other page. A query may hold anything. */
export function getPaymentReturn(url: string, sid: string): PaymentReturn | null {
  const [address = ''] = url.split(/[?#]/);
  if (address.includes('/checkout/return/success/')) return { isPaid: true, orderId: getOrderIdFromSuccessUrl(address) };
  if (address.includes('/checkout/return/retry/')) return { isPaid: false, sid: getSidFromRedirectUrl(address) };
  return address.includes('/failure') ? { isPaid: false, sid } : null;
}
