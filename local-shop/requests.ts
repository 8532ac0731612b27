import type { ShopContext } from './session';

/** An answer that the shopper reads: "Invalid OTP". Travels with status 200, like every refusal of the shop. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly fields: Record<string, unknown> = {},
  ) {
    super(message);
  }
}

/** The app sent what it must not send: answered with status 400 and listed at /shop/log. */
export class ContractBreach extends Error {}

const ABSENT = new Set(['null', 'undefined']);

/** "source" names a value, "source=app" one that is always the same, "is_gift=0|1" one of a few. */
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
  if (unknown !== undefined) throw new ContractBreach(`unknown ${kind} "${unknown}"`);
  const values = entries.map(([name, only], place) => {
    const value = given.get(name);
    if (value === undefined && place < needed.length) throw new ContractBreach(`missing ${kind} "${name}"`);
    if (value === '' && kind === 'field' && place >= needed.length)
      throw new ContractBreach(`field "${name}" is empty, and better left out`);
    if (value !== undefined && only && !only.split('|').includes(value))
      throw new ContractBreach(`${kind} "${name}" is "${value}", not "${only}"`);
    return [name, value ?? ''];
  });
  return Object.fromEntries(values);
}

/**
 * The fields of a form body, absent ones as the empty text.
 * `needed` must be there, though perhaps empty; any name outside both lists is a breach.
 */
export async function formOf<const Needed extends string, const Optional extends string = never>(
  c: ShopContext,
  needed: readonly Needed[],
  optional: readonly Optional[] = [],
): Promise<Values<Needed | Optional>> {
  const type = c.req.header('content-type') ?? '';
  if (!type.startsWith('application/x-www-form-urlencoded')) {
    throw new ContractBreach(`content-type "${type}" in place of a form`);
  }
  const body = await c.req.text();
  if (body.includes('+')) throw new ContractBreach('a blank in a form body must be %20');
  const given = new Map<string, string>();
  for (const pair of body.split('&').filter(Boolean)) {
    const cut = pair.indexOf('=');
    if (cut < 0) throw new ContractBreach(`form field without value: "${pair}"`);
    const name = decode(pair.slice(0, cut));
    const value = decode(pair.slice(cut + 1));
    if (given.has(name)) throw new ContractBreach(`field "${name}" sent twice`);
    given.set(name, ABSENT.has(value) ? '' : value);
  }
  return named('field', given, needed, optional);
}

/** The query of a call, checked like a form. */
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
    throw new ContractBreach(`not percent-encoded: "${text}"`);
  }
}

/** What a call sends behind its "?" although nobody there reads it. */
export const unreadQuery = (c: ShopContext): string => (c.get('isQueryRead') ? '' : new URL(c.req.url).search);

/** A list of texts that came as JSON inside one field. */
export function textsOf(json: string): string[] {
  let list: unknown;
  try {
    list = JSON.parse(json);
  } catch {
    throw new ContractBreach(`no JSON: ${json}`);
  }
  if (!Array.isArray(list) || list.some((entry) => typeof entry !== 'string')) throw new ContractBreach(`no list of texts: ${json}`);
  return list;
}

/** The token of `Authorization: Bearer ...`, the empty text without one. */
export function bearerOf(c: ShopContext): string {
  return /^Bearer (.*)$/.exec(c.req.header('authorization') ?? '')?.[1]?.trim() ?? '';
}
