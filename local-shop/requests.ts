import type { ShopContext } from './session';

/**
 * An error message for the customer, such as "Invalid OTP". The response has status 200, because with most other statuses
 * the app would show "Something went wrong" instead.
 */
export class ErrorResponse extends Error {
  constructor(
    message: string,
    readonly fields: Record<string, unknown> = {},
  ) {
    super(message);
  }
}

/** Thrown for an invalid request, such as one with an unknown field. The response has status 400, and /shop/log lists the request. */
export class InvalidRequest extends Error {}

/** The app sends `null` and `undefined` as these texts. */
const MISSING_VALUES = new Set(['null', 'undefined']);

/** A rule is the name of a field, with the allowed values if these are limited: "source", "source=app" or "is_gift=0|1". */
type NameOf<Rule extends string> = Rule extends `${infer Name}=${string}` ? Name : Rule;
type Values<Rule extends string> = Record<NameOf<Rule>, string>;

/** Checks the received fields or query parameters against the rules, and returns their values by name. */
function validate<Required extends string, Optional extends string>(
  kind: 'field' | 'query parameter',
  received: Map<string, string>,
  required: readonly Required[],
  optional: readonly Optional[],
): Values<Required | Optional> {
  const rules = [...required, ...optional].map((rule, index) => {
    const [name = '', allowed] = rule.split('=');
    return { name, allowed, isRequired: index < required.length };
  });
  const unknown = [...received.keys()].find((name) => !rules.some((rule) => rule.name === name));
  if (unknown !== undefined) throw new InvalidRequest(`unknown ${kind} "${unknown}"`);
  const values = rules.map(({ name, allowed, isRequired }) => {
    const value = received.get(name);
    if (value === undefined && isRequired) throw new InvalidRequest(`missing ${kind} "${name}"`);
    if (value === '' && kind === 'field' && !isRequired) throw new InvalidRequest(`optional field "${name}" is empty`);
    if (value !== undefined && allowed && !allowed.split('|').includes(value))
      throw new InvalidRequest(`${kind} "${name}" is "${value}", not "${allowed}"`);
    return [name, value ?? ''];
  });
  return Object.fromEntries(values);
}

/**
 * Returns the fields of a form body, with empty strings for missing ones. Fields in `required` must be sent, even if they
 * are empty. Fields in `optional` may be missing, but not empty. Fields that are in neither list are an error.
 */
export async function formOf<const Required extends string, const Optional extends string = never>(
  c: ShopContext,
  required: readonly Required[],
  optional: readonly Optional[] = [],
): Promise<Values<Required | Optional>> {
  const type = c.req.header('content-type') ?? '';
  if (!type.startsWith('application/x-www-form-urlencoded')) throw new InvalidRequest(`content-type "${type}" instead of a form`);
  const body = await c.req.text();
  if (body.includes('+')) throw new InvalidRequest('a space in a form body must be encoded as %20');
  const received = new Map<string, string>();
  for (const pair of body.split('&').filter(Boolean)) {
    const separator = pair.indexOf('=');
    if (separator < 0) throw new InvalidRequest(`form field without value: "${pair}"`);
    const name = decode(pair.slice(0, separator));
    const value = decode(pair.slice(separator + 1));
    if (received.has(name)) throw new InvalidRequest(`field "${name}" was sent twice`);
    received.set(name, MISSING_VALUES.has(value) ? '' : value);
  }
  return validate('field', received, required, optional);
}

/** Returns the query parameters of a request. The lists work as in `formOf()`, but optional parameters may be empty. */
export function queryOf<const Required extends string, const Optional extends string = never>(
  c: ShopContext,
  required: readonly Required[],
  optional: readonly Optional[] = [],
): Values<Required | Optional> {
  c.set('isQueryRead', true);
  const received = new Map(Object.entries(c.req.query()).map(([name, value]) => [name, MISSING_VALUES.has(value) ? '' : value]));
  return validate('query parameter', received, required, optional);
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    throw new InvalidRequest(`invalid percent-encoding: "${text}"`);
  }
}

/** Returns the query string of a request, unless `queryOf()` has read it. */
export const unreadQuery = (c: ShopContext): string => (c.get('isQueryRead') ? '' : new URL(c.req.url).search);

/** Parses the JSON text of a form field. */
export function parseJson(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    throw new InvalidRequest(`invalid JSON: ${json}`);
  }
}

export function parseStringList(json: string): string[] {
  const list = parseJson(json);
  if (!Array.isArray(list) || list.some((entry) => typeof entry !== 'string')) throw new InvalidRequest(`not a list of strings: ${json}`);
  return list;
}

/** Returns the token of the header `Authorization: Bearer ...`, or an empty string. */
export function bearerTokenOf(c: ShopContext): string {
  return /^Bearer (.*)$/.exec(c.req.header('authorization') ?? '')?.[1]?.trim() ?? '';
}
