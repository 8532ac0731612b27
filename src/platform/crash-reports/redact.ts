const SECRETS = ['utok', 'utoken', 'token', 'otp', 'password', 'confirmation', 'authorization', 'cvv'];
const REDACTED = '[redacted]';
const MOST_LEVELS = 10;

const IN_QUERY = new RegExp(`((?:^|[?&\\s])(?:${SECRETS.join('|')})=)[^&#\\s]*`, 'gi');

/** Returns a copy in which "[redacted]" replaces the values of secrets, in objects and in query strings. */
export function redact<T>(value: T, level = 0): T {
  return redactValue(value, level) as T;
}

function redactValue(value: unknown, level: number): unknown {
  if (typeof value === 'string') return value.replace(IN_QUERY, `$1${REDACTED}`);
  if (typeof value !== 'object' || value === null) return value;
  if (level > MOST_LEVELS) return REDACTED;
  if (Array.isArray(value)) return value.map((entry) => redactValue(entry, level + 1));
  // Errors and other class instances stay as they are. Only plain objects are searched.
  if (Object.getPrototypeOf(value) !== Object.prototype && Object.getPrototypeOf(value) !== null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([key, entry]) => [key, SECRETS.includes(key.toLowerCase()) ? REDACTED : redactValue(entry, level + 1)]),
  );
}
