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

function named<Needed extends string, Optional extends string>(
  kind: string,
  given: Map<string, string>,
  needed: readonly Needed[],
  optional: readonly Optional[],
): Record<Needed | Optional, string> {
  const allowed = new Set<string>([...needed, ...optional]);
  for (const name of given.keys()) {
    if (!allowed.has(name)) throw new ContractBreach(`unknown ${kind} "${name}"`);
  }
  for (const name of needed) {
    if (!given.has(name)) throw new ContractBreach(`missing ${kind} "${name}"`);
  }
  const values = {} as Record<Needed | Optional, string>;
  for (const name of [...needed, ...optional]) values[name] = given.get(name) ?? '';
  return values;
}

/**
 * The fields of a form body, absent ones as the empty text.
 * `needed` must be there, though perhaps empty; any name outside both lists is a breach.
 */
export async function formOf<const Needed extends string, const Optional extends string = never>(
  c: ShopContext,
  needed: readonly Needed[],
  optional: readonly Optional[] = [],
): Promise<Record<Needed | Optional, string>> {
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
): Record<Needed | Optional, string> {
  const given = new Map(
    Object.entries(c.req.query()).map(([name, value]) => [name, ABSENT.has(value) ? '' : value]),
  );
  return named('query value', given, needed, optional);
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    throw new ContractBreach(`not percent-encoded: "${text}"`);
  }
}

/** The token of `Authorization: Bearer ...`, the empty text without one. */
export function bearerOf(c: ShopContext): string {
  return /^Bearer (.*)$/.exec(c.req.header('authorization') ?? '')?.[1]?.trim() ?? '';
}
