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
