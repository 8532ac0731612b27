import { store } from '@/core/atoms';
import { linkDomains } from '@/core/link-domains';
import { device } from '@/platform/device';
import { links } from '@/platform/links';
import { untilLinksMayOpen } from '@/state/payment-lock';

import { isShopOpenReadAtom, untilShopIsOpen } from '../location/place-state';
import { afterFirstPaint } from './first-paint';

const SCHEME = 'kelvaro://';
const ATTRIBUTION_PREFIX = `https://${linkDomains.shortLinks}/`;
const APP_PATH = '/mobile/app/';
/** Pages that only a link can open, and only once the app is configured. */
const PROTECTED_PATHS = ['/invoiceview'];

/** Whether a link leads to the shop's own web site. */
function isOwnWebLink(link: string): boolean {
  const [, host] = /^https:\/\/([^/?#\\\s]+)\//i.exec(link) ?? [];
  return Boolean(host) && !host?.includes('@') && `${host}`.toLowerCase().endsWith(`.${linkDomains.web}`);
}

/** On iOS an app's own web links open the browser, so they are written in the app's scheme. */
export function convertMWebUrlToCustomUrlScheme(link: unknown): string {
  if (typeof link !== 'string') return '';
  if (link.startsWith(ATTRIBUTION_PREFIX)) return link.replace(ATTRIBUTION_PREFIX, SCHEME);
  if (!isOwnWebLink(link)) return '';

  if (link.includes(APP_PATH)) {
    const path = (link.split(APP_PATH).at(-1) ?? '').split('&')[0] ?? '';
    const segments = path.split('/');
    const last = segments.at(-1) ?? '';
    if (!path) return '';
    if (segments.length === 1) return `${SCHEME}app.${last}`;
    if (segments[0] === 'products') return `${SCHEME}app.products?category=${last}`;
    if (segments[0] === 'product') return `${SCHEME}app.product?url_key=${last}`;
    return path;
  }

  const [address = ''] = link.split('?');
  const page = link.split('/').at(-1) ?? '';
  if (!page) return '';
  if (link.includes('kelmerit')) return `${SCHEME}app.kelmerit`;
  if (link.includes('storecredit')) return `${SCHEME}app.storecredit`;
  if (link.includes('invoiceview')) return `${SCHEME}app.orders?orderId=${link.split('=')[1] ?? ''}`;
  // Names its recipe in the query, of which the app's own words could carry one value only.
  if (address.includes('/blog/')) return `${SCHEME}${link.slice(link.indexOf('/blog/') + 1)}`;
  if (address.endsWith('.html')) {
    return `${SCHEME}app.product?url_key=${address.slice(address.lastIndexOf('/') + 1, -'.html'.length)}`;
  }
  return `${SCHEME}app.products?category=${page}`;
}

/**
 * Settles once the page of a link has something to go back to: no payment runs, and a shopper who had to choose a
 * place first is at home.
 */
export async function untilLinkHasPlace(): Promise<void> {
  if (!store.get(isShopOpenReadAtom)) await untilShopIsOpen().then(afterFirstPaint);
  await untilLinksMayOpen();
}

/** The link that started the app. */
export const getLaunchLink = (): Promise<string> => links.getLaunchLink().catch(() => '');

/** Opens a link, or the one that started the app, and lets the system hand it back to the navigation. */
export async function openDeeplinkURL(link?: string): Promise<null | void> {
  const wanted = link || (await getLaunchLink());
  const converted = device.operatingSystem === 'ios' && wanted.startsWith('https://') ? convertMWebUrlToCustomUrlScheme(wanted) : wanted;
  const target = converted.startsWith('app.') ? `${SCHEME}${converted}` : converted;
  if (!target) return null;
  await untilLinkHasPlace();
  void links.open(target).catch(() => undefined);
}

/** The invoice page exists only after the init call, so its launch link is opened once more then. */
export async function handleDeeplinkForProtectedPaths(): Promise<void> {
  const link = await getLaunchLink();
  if (link && PROTECTED_PATHS.some((path) => link.includes(path))) await openDeeplinkURL();
}
