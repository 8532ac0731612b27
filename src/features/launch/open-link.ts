import { store } from '@/core/atoms';
import { linkDomains } from '@/core/link-domains';
import { device } from '@/platform/device';
import { links } from '@/platform/links';
import { waitUntilLinksCanOpen } from '@/state/payment-lock';

import { canOpenHomeTabsReadAtom, waitUntilHomeTabsCanOpen } from '../location/location-state';
import { afterFirstPaint } from './first-paint';

const SCHEME = 'kelvaro://';
const ATTRIBUTION_PREFIX = `https://${linkDomains.shortLinks}/`;
const APP_PATH = '/mobile/app/';
/** Paths of links to orders, which only signed-in customers can see. */
const PROTECTED_PATHS = ['/invoiceview'];

/** Returns whether a link uses HTTPS and leads to a subdomain of the company's website, such as `www`. A slash must follow the host. */
function isOwnWebLink(link: string): boolean {
  const [, host] = /^https:\/\/([^/?#\\\s]+)\//i.exec(link) ?? [];
  return Boolean(host) && !host?.includes('@') && `${host}`.toLowerCase().endsWith(`.${linkDomains.web}`);
}

/** Converts a path such as `products/fish` to the custom URL scheme. Returns unknown paths with several segments unchanged. */
function convertAppPath(path: string): string {
  const segments = path.split('/');
  const last = segments.at(-1) ?? '';
  if (!path) return '';
  if (segments.length === 1) return `${SCHEME}app.${last}`;
  if (segments[0] === 'products') return `${SCHEME}app.products?category=${last}`;
  if (segments[0] === 'product') return `${SCHEME}app.product?url_key=${last}`;
  return path;
}

/** Converts a link to a page of the company's website to a link that opens a screen. Treats unknown pages as product categories. */
function convertPageLink(link: string): string {
  const [address = ''] = link.split('?');
  const page = link.split('/').at(-1) ?? '';
  if (!page) return '';
  if (link.includes('kelmerit')) return `${SCHEME}app.kelmerit`;
  if (link.includes('storecredit')) return `${SCHEME}app.storecredit`;
  if (link.includes('invoiceview')) return `${SCHEME}app.orders?orderId=${link.split('=')[1] ?? ''}`;
  // A blog link leads to a recipe. Keep its path and its whole query, because an `app.` link can have only one parameter.
  if (address.includes('/blog/')) return `${SCHEME}${link.slice(link.indexOf('/blog/') + 1)}`;
  if (address.endsWith('.html')) {
    return `${SCHEME}app.product?url_key=${address.slice(address.lastIndexOf('/') + 1, -'.html'.length)}`;
  }
  return `${SCHEME}app.products?category=${page}`;
}

/**
 * Converts a short link or a link to the company's website to a link with the custom URL scheme, because iOS would open the original
 * link in the browser. Returns an empty string for other websites, and for pages outside `/mobile/app/` whose URL ends with a slash,
 * such as the home page.
 */
export function convertMWebUrlToCustomUrlScheme(link: unknown): string {
  if (typeof link !== 'string') return '';
  if (link.startsWith(ATTRIBUTION_PREFIX)) return link.replace(ATTRIBUTION_PREFIX, SCHEME);
  if (!isOwnWebLink(link)) return '';
  if (!link.includes(APP_PATH)) return convertPageLink(link);
  return convertAppPath((link.split(APP_PATH).at(-1) ?? '').split('&')[0] ?? '');
}

/** Resolves when a link can open its screen: the customer has a delivery location, and no payment is running. */
export async function waitUntilLinkCanOpen(): Promise<void> {
  if (!store.get(canOpenHomeTabsReadAtom)) await waitUntilHomeTabsCanOpen().then(afterFirstPaint);
  await waitUntilLinksCanOpen();
}

/** Returns the link that started the app, or an empty string. */
export const getLaunchLink = (): Promise<string> => links.getLaunchLink().catch(() => '');

/** Opens a link as soon as its screen can open. By default, opens the link that started the app. */
export async function openDeeplinkURL(link?: string): Promise<null | void> {
  const requested = link || (await getLaunchLink());
  const converted =
    device.operatingSystem === 'ios' && requested.startsWith('https://') ? convertMWebUrlToCustomUrlScheme(requested) : requested;
  const target = converted.startsWith('app.') ? `${SCHEME}${converted}` : converted;
  if (!target) return null;
  await waitUntilLinkCanOpen();
  void links.open(target).catch(() => undefined);
}

/**
 * Opens the launch link again if it contains one of the `PROTECTED_PATHS`. Before the init response, the app may not have known
 * that the customer is signed in.
 */
export async function handleDeeplinkForProtectedPaths(): Promise<void> {
  const link = await getLaunchLink();
  if (link && PROTECTED_PATHS.some((path) => link.includes(path))) await openDeeplinkURL();
}
