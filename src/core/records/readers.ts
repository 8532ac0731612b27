import { isRecord, type Amount, type Id, type Switch } from './server-values';

/**
 * What the app takes from outside (answers of the servers, the phone's store) passes a reader once, where it comes
 * in. A reader gives nothing for a value that it can't read: an odd field counts as absent.
 */
export type Reader<Value> = (value: unknown) => Value | undefined;

export const asText: Reader<string> = (value) => (typeof value === 'string' ? value : undefined);

export const asAmount: Reader<Amount> = (value) =>
  (typeof value === 'number' || typeof value === 'string') && Number.isFinite(parseFloat(String(value))) ? value : undefined;

export const asNumber: Reader<number> = (value) => {
  const amount = asAmount(value);
  return amount === undefined ? undefined : parseFloat(String(amount));
};

export const asId: Reader<Id> = (value) =>
  (typeof value === 'string' && value !== '') || Number.isFinite(value) ? (value as Id) : undefined;

export const asSwitch: Reader<Switch> = (value) =>
  ['boolean', 'number', 'string'].includes(typeof value) ? (value as Switch) : undefined;

/** For fields whose reader judges them by itself. */
export const asAnything: Reader<unknown> = (value) => value ?? undefined;

/** Leaves out what can't be read; a list without anything readable is odd itself, and no empty one. */
export const asListOf =
  <Item>(read: Reader<Item>): Reader<Item[]> =>
  (value) => {
    if (!Array.isArray(value) && !isRecord(value)) return undefined;
    const items = Object.values(value);
    const readable = items.map(read).filter((item) => item !== undefined) as Item[];
    return items.length && !readable.length ? undefined : readable;
  };

/** Records by a key. An empty one arrives as a list. */
export const asMapOf =
  <Item>(read: Reader<Item>): Reader<Record<string, Item>> =>
  (value) => {
    if (Array.isArray(value) && !value.length) return {};
    if (!isRecord(value)) return undefined;
    const entries = Object.entries(value);
    const readable = entries.flatMap(([key, item]): [string, Item][] => {
      const known = read(item);
      return known === undefined ? [] : [[key, known]];
    });
    return entries.length && !readable.length ? undefined : Object.fromEntries(readable);
  };

type Fields<Value> = { [Field in keyof Value]-?: Reader<NonNullable<Value[Field]>> };

/** A record with all its fields. Without the `needed` ones it can't be used; fields unknown here stay as they came. */
export const asRecord =
  <Value extends object>(fields: Fields<Value>, needed: readonly (keyof Value)[] = []): Reader<Value> =>
  (value) => {
    if (!isRecord(value)) return undefined;
    const record = { ...value };
    for (const [field, read] of Object.entries<Reader<unknown>>(fields)) {
      const known = read(value[field]);
      if (known === undefined) delete record[field];
      else record[field] = known;
    }
    return needed.every((field) => field in record) ? (record as Value) : undefined;
  };
