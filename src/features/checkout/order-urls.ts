/** The segment behind another one; what can't be decoded stays as it is. */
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

/** The payment that an address of a gateway belongs to. */
export const getSidFromRedirectUrl = (url: string): string => after(url, 'sid');
export const getOrderIdFromSuccessUrl = (url: string): string => after(url, 'order');
export const getOrderFromRedirectUrl = (url: string): string =>
  url
    .split('/')
    .find((piece) => piece.includes('_'))
    ?.split('_')[1] ?? '';

export const isSuccessUrl = (url: unknown): url is string => typeof url === 'string' && url.includes('/checkout/onepage/success/');
export const isCancelledUrl = (url: unknown): url is string => typeof url === 'string' && url.includes('checkout/onepage/cancelled/');
