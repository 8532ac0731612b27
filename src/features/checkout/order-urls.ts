/** Returns the decoded path segment after `name`. A segment that can't be decoded is returned as it is. */
function after(url: string, name: string): string {
  const pieces = url.split(/[?#]/)[0]?.split('/') ?? [];
  const at = pieces.indexOf(name);
  const found = at < 0 ? '' : (pieces[at + 1] ?? '');
  try {
    return decodeURIComponent(found);
  } catch {
    return found;
  }
}

/** Returns the payment ID (`sid`) from a URL of the payment gateway. */
export const getSidFromRedirectUrl = (url: string): string => after(url, 'sid');
export const getOrderIdFromSuccessUrl = (url: string): string => after(url, 'order');
export const getOrderFromRedirectUrl = (url: string): string =>
  url
    .split('/')
    .find((piece) => piece.includes('_'))
    ?.split('_')[1] ?? '';

export const isSuccessUrl = (url: unknown): url is string => typeof url === 'string' && url.includes('/checkout/onepage/success/');
export const isCancelledUrl = (url: unknown): url is string => typeof url === 'string' && url.includes('checkout/onepage/cancelled/');
