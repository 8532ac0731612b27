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

/** Thrown for an invalid request of the app. The response has status 400, and /shop/log lists the request. */
export class InvalidRequest extends Error {}

const ABSENT = new Set(['null', 'undefined']);

/** "source" is a field with any value, "source=app" one with a fixed value, "is_gift=0|1" one with several possible values. */
type NameOf<Entry extends string> = Entry extends `${infer Name}=${string}` ? Name : Entry;
type Values<Entry extends string> = Record<NameOf<Entry>, string>;

function named<Needed extends string, Optional extends string>(
  kind: string,
  given: Map<string, string>,
  needed: readonly Needed[],
  optional: readonly Optional[],
): Values<Needed | Optional> {
  const entries = [...needed, ...optional].map((entry) => entry.split('=') as [name: string, only?: string]);
  const unknown = [...given.keys()].find((name) => !entries.some(([known]) => known === name));
  if (unknown !== undefined) throw new InvalidRequest(`unknown ${kind} "${unknown}"`);
  const values = entries.map(([name, only], place) => {
    const value = given.get(name);
    if (value === undefined && place < needed.length) throw new InvalidRequest(`missing ${kind} "${name}"`);
    if (value === '' && kind === 'field' && place >= needed.length)
      throw new InvalidRequest(`field "${name}" is empty, and better left out`);
    if (value !== undefined && only && !only.split('|').includes(value))
      throw new InvalidRequest(`${kind} "${name}" is "${value}", not "${only}"`);
    return [name, value ?? ''];
  });
  return Object.fromEntries(values);
}

/**
 * Returns the fields of a form body, with empty strings for missing ones. Fields in `needed` must be sent, but may be
 * empty. Fields in `optional` may be missing, but not empty. Fields that are in neither list are an error.
 */
export async function formOf<const Needed extends string, const Optional extends string = never>(
  c: ShopContext,
  needed: readonly Needed[],
  optional: readonly Optional[] = [],
): Promise<Values<Needed | Optional>> {
  const type = c.req.header('content-type') ?? '';
  if (!type.startsWith('application/x-www-form-urlencoded')) {
    throw new InvalidRequest(`content-type "${type}" in place of a form`);
  }
  const body = await c.req.text();
  if (body.includes('+')) throw new InvalidRequest('a blank in a form body must be %20');
  const given = new Map<string, string>();
  for (const pair of body.split('&').filter(Boolean)) {
    const cut = pair.indexOf('=');
    if (cut < 0) throw new InvalidRequest(`form field without value: "${pair}"`);
    const name = decode(pair.slice(0, cut));
    const value = decode(pair.slice(cut + 1));
    if (given.has(name)) throw new InvalidRequest(`field "${name}" sent twice`);
    given.set(name, ABSENT.has(value) ? '' : value);
  }
  return named('field', given, needed, optional);
}

/** Returns the query parameters of a request. They are checked like a form, but optional ones may be empty. */
export function queryOf<const Needed extends string, const Optional extends string = never>(
  c: ShopContext,
  needed: readonly Needed[],
  optional: readonly Optional[] = [],
): Values<Needed | Optional> {
  c.set('isQueryRead', true);
  const given = new Map(Object.entries(c.req.query()).map(([name, value]) => [name, ABSENT.has(value) ? '' : value]));
  return named('query value', given, needed, optional);
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    throw new InvalidRequest(`not percent-encoded: "${text}"`);
  }
}

/** Returns the query string of a request if no route has read it. */
export const unreadQuery = (c: ShopContext): string => (c.get('isQueryRead') ? '' : new URL(c.req.url).search);

/** Reads a JSON list of strings from a single field. */
export function textsOf(json: string): string[] {
  let list: unknown;
  try {
    list = JSON.parse(json);
  } catch {
    throw new InvalidRequest(`no JSON: ${json}`);
  }
  if (!Array.isArray(list) || list.some((entry) => typeof entry !== 'string')) throw new InvalidRequest(`no list of texts: ${json}`);
  return list;
}

/** Returns the token of the header `Authorization: Bearer ...`, or an empty string. */
export function bearerOf(c: ShopContext): string {
  return /^Bearer (.*)$/.exec(c.req.header('authorization') ?? '')?.[1]?.trim() ?? '';
}
