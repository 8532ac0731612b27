import { validateIsGCC } from './constants';
import { encodeText } from './texts';

/** Links come from outside; one that is written badly is read as it stands. */
export function decodeLink(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** The pairs of a query text. */
export function extractParams(query: string | null | undefined): Record<string, string> {
  if (!query) return {};
  return Object.fromEntries(
    query.split('&').map((pair) => {
      const [name = '', value = ''] = pair.split('=');
      return [name, decodeLink(value)];
    }),
  );
}

/** What follows the host, without its first slash. */
export function extractPathFromUrl(url: string): string {
  const rest = url.includes('://') ? url.slice(url.indexOf('://') + 3) : url;
  const slash = rest.indexOf('/');
  return slash < 0 ? '' : rest.slice(slash + 1);
}

/** One parameter of an address; nothing when it is missing or empty. */
export function getURLParams({ parameterName, url }: { parameterName: string; url: string }): string | undefined {
  const name = parameterName.replace(/[[\]]/g, '\\$&');
  const value = new RegExp(`[?&]${name}(?:=([^&#]*)|&|#|$)`).exec(url)?.[1];
  return value ? decodeLink(value.replaceAll('+', ' ')) : undefined;
}

/** Absent values are left out; null is written as an empty one. */
export function withQuery(url: string, params: Record<string, unknown> = {}): string {
  const query = Object.entries(params)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${encodeText(name)}=${encodeText(value ?? '')}`)
    .join('&');
  if (!query) return url;
  return `${url}${url.includes('?') ? '&' : '?'}${query}`;
}

/** A page of the web site, which takes whoever does not say otherwise for a shopper in India. */
export const sitePage = (url: string, countryCode: string, params?: Record<string, unknown>): string =>
  withQuery(url, { ...params, _c: validateIsGCC(countryCode) ? countryCode.toLowerCase() : undefined });
