/** Returns the decoded path segment after `name`. A segment that can't be decoded is returned as it is. */
function getSegmentAfter(url: string, name: string): string {
  const segments = url.split(/[?#]/)[0]?.split('/') ?? [];
  const index = segments.indexOf(name);
  const found = index < 0 ? '' : (segments[index + 1] ?? '');
  try {
    return decodeURIComponent(found);
  } catch {
    return found;
  }
}

/** Returns the payment ID (`sid`) from the URL that starts a payment or reports its failure. */
export const getSidFromRedirectUrl = (url: string): string => getSegmentAfter(url, 'sid');
export const getOrderIdFromSuccessUrl = (url: string): string => getSegmentAfter(url, 'order');
export const getOrderFromRedirectUrl = (url: string): string =>
  url
    .split('/')
    .find((piece) => piece.includes('_'))
    ?.split('_')[1] ?? '';

export const isSuccessUrl = (url: unknown): url is string => typeof url === 'string' && url.includes('/checkout/onepage/success/');
export const isCancelledUrl = (url: unknown): url is string => typeof url === 'string' && url.includes('checkout/onepage/cancelled/');
