import { validateIsGCC } from './constants';
import { encodeText } from './texts';

/** Decodes a text from a link. Returns it unchanged if the encoding is invalid, because links may come from anywhere. */
export function decodeLink(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** Parses a query string. A "=" within a value must be encoded, or else the rest of the value is lost. */
export function extractParams(query: string | null | undefined): Record<string, string> {
  if (!query) return {};
  return Object.fromEntries(
    query.split('&').map((pair) => {
      const [name = '', value = ''] = pair.split('=');
      return [name, decodeLink(value)];
    }),
  );
}

/** Returns everything after the host, without the first slash. */
export function extractPathFromUrl(url: string): string {
  const rest = url.includes('://') ? url.slice(url.indexOf('://') + 3) : url;
  const slash = rest.indexOf('/');
  return slash < 0 ? '' : rest.slice(slash + 1);
}

/** Returns a query parameter of a URL, or undefined if it is missing or empty. */
export function getURLParams({ parameterName, url }: { parameterName: string; url: string }): string | undefined {
  const name = parameterName.replace(/[[\]]/g, '\\$&');
  const value = new RegExp(`[?&]${name}(?:=([^&#]*)|&|#|$)`).exec(url)?.[1];
  return value ? decodeLink(value.replaceAll('+', ' ')) : undefined;
}

/** Adds query parameters to a URL. Omits undefined values; null becomes an empty value. */
export function withQuery(url: string, params: Record<string, unknown> = {}): string {
  const query = Object.entries(params)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${encodeText(name)}=${encodeText(value ?? '')}`)
    .join('&');
  if (!query) return url;
  return `${url}${url.includes('?') ? '&' : '?'}${query}`;
}

/** Returns the URL of a page on the website. Adds the code of a GCC country, because the website assumes India by default. */
export const getWebsitePageUrl = (url: string, countryCode: string, params?: Record<string, unknown>): string =>
  withQuery(url, { ...params, _c: validateIsGCC(countryCode) ? countryCode.toLowerCase() : undefined });
