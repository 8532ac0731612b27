const SECRETS = ['utok', 'utoken', 'token', 'otp', 'password', 'confirmation', 'authorization', 'cvv'];
const REDACTED = '[redacted]';
const MAX_DEPTH = 10;

/** Finds the `SECRETS` in query strings, and the push token, which the server expects in the URL path. */
const IN_URL = new RegExp(`((?:^|[?&\\s])(?:${SECRETS.join('|')})=|/gcmid/)[^&#\\s]*`, 'gi');

/**
 * Returns a copy in which "[redacted]" replaces the values of the `SECRETS`, in plain objects and in query strings, and the push
 * token in URLs.
 */
export function redact<T>(value: T, depth = 0): T {
  return redactValue(value, depth) as T;
}

function redactValue(value: unknown, depth: number): unknown {
  if (typeof value === 'string') return value.replace(IN_URL, `$1${REDACTED}`);
  if (typeof value !== 'object' || value === null) return value;
  if (depth > MAX_DEPTH) return REDACTED;
  if (Array.isArray(value)) return value.map((entry) => redactValue(entry, depth + 1));
  // Errors and other class instances stay as they are, without a search for secrets.
  if (Object.getPrototypeOf(value) !== Object.prototype && Object.getPrototypeOf(value) !== null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([key, entry]) => [key, SECRETS.includes(key.toLowerCase()) ? REDACTED : redactValue(entry, depth + 1)]),
  );
}
