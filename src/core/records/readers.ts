import { isRecord, type Amount, type Id, type Switch } from './server-values';

/**
 * What the app takes from outside (answers of the servers, the phone's store) passes a reader once, where it comes
 * in. A reader gives nothing for a value that it can't read: an odd field counts as absent.
 */
export type Reader<Value> = (value: unknown) => Value | undefined;

export const asText: Reader<string> = (value) => (typeof value === 'string' ? value : undefined);

/** For fields that are always a text: an odd one is empty. */
export const asFilledText: Reader<string> = (value) => asText(value) ?? '';

/** The same, where numbers will do: a postcode, a phone number, a coordinate. */
export const asFilledDigits: Reader<string> = (value) => (Number.isFinite(value) ? String(value) : asFilledText(value));

export const asAmount: Reader<Amount> = (value) =>
  (typeof value === 'number' || typeof value === 'string') && Number.isFinite(parseFloat(String(value))) ? value : undefined;

export const asNumber: Reader<number> = (value) => {
  const amount = asAmount(value);
  return amount === undefined ? undefined : parseFloat(String(amount));
};

/** A number and nothing beside it: "500 Rs" is none. */
export const asExactNumber: Reader<number> = (value) =>
  (typeof value === 'number' || (typeof value === 'string' && value.trim())) && Number.isFinite(Number(value)) ? Number(value) : undefined;

export const asId: Reader<Id> = (value) =>
  (typeof value === 'string' && value !== '') || Number.isFinite(value) ? (value as Id) : undefined;

export const asSwitch: Reader<NonNullable<Switch>> = (value) =>
  ['boolean', 'number', 'string'].includes(typeof value) ? (value as NonNullable<Switch>) : undefined;

export const asBoolean: Reader<boolean> = (value) => (typeof value === 'boolean' ? value : undefined);

/** For values that whoever uses them judges. */
export const asAnything: Reader<NonNullable<unknown>> = (value) => value ?? undefined;

/** What a text holds that was written as JSON. */
export const asJson: Reader<NonNullable<unknown>> = (text) => {
  try {
    return typeof text === 'string' ? (JSON.parse(text) ?? undefined) : undefined;
  } catch {
    return undefined;
  }
};

/** Leaves out what can't be read; a list without anything readable is odd itself, and no empty one. */
export const asListOf =
  <Item>(read: Reader<Item>): Reader<Item[]> =>
  (value) => {
    if (!Array.isArray(value) && !isRecord(value)) return undefined;
    const items = Object.values(value);
    const readable = items.map(read).filter((item) => item !== undefined) as Item[];
    return items.length && !readable.length ? undefined : readable;
  };

/** What may be several comes as a list, or alone. */
export const asOneOrMore =
  <Item>(read: Reader<Item>): Reader<Item[]> =>
  (value) => {
    const one = Array.isArray(value) ? undefined : read(value);
    return one === undefined ? asListOf(read)(value) : [one];
  };

/** For a list that may be empty, however the shop writes that: needed all the same, an odd one makes its record unreadable. */
export const orNone =
  <Item>(read: Reader<Item[]>): Reader<Item[]> =>
  (value) =>
    value === undefined || value === null || value === '' ? [] : read(value);

/** Ids, of which there may be none: an empty entry names nothing, and is no odd one. */
export const asIds: Reader<Id[]> = (value) => orNone(asListOf(asId))(Array.isArray(value) ? value.filter(Boolean) : value);

/** Values by their keys. Where these are 0, 1, 2, or there is none, the record arrives as a list. */
export const asMapOf =
  <Item>(read: Reader<Item>): Reader<Record<string, Item>> =>
  (value) => {
    if (!Array.isArray(value) && !isRecord(value)) return undefined;
    const entries = Object.entries(value);
    const readable = entries.flatMap(([key, item]): [string, Item][] => {
      const known = read(item);
      return known === undefined ? [] : [[key, known]];
    });
    return entries.length && !readable.length ? undefined : Object.fromEntries(readable);
  };

/** For what is shown by its title: it may have none, but a title that is no text tells of an odd record. */
export const asTitled =
  <Value>(read: Reader<Value>, title = 'title'): Reader<Value> =>
  (value) =>
    isRecord(value) && ['string', 'undefined'].includes(typeof (value[title] ?? undefined)) ? read(value) : undefined;

type Readers = Record<string, Reader<unknown>>;
type Read<From> = From extends Reader<infer Value> ? Value : never;
type ReadRecord<Fields extends Readers, Needed extends keyof Fields> = { [Field in Needed]: Read<Fields[Field]> } & {
  [Field in Exclude<keyof Fields, Needed>]?: Read<Fields[Field]>;
};
type ReadersOf<Value> = { [Field in keyof Value]-?: Reader<NonNullable<Value[Field]>> };

/**
 * A record by the readers of its fields; without the `needed` ones it can't be used. Fields unknown here stay as they
 * came. Naming its type, as in `asRecord<Order>(...)`, makes sure that no field lacks its reader.
 */
export function asRecord<Fields extends Readers, Needed extends keyof Fields = never>(
  fields: Fields,
  needed?: readonly Needed[],
): Reader<ReadRecord<Fields, Needed>>;
export function asRecord<Value extends object>(fields: ReadersOf<Value>, needed?: readonly (keyof Value)[]): Reader<Value>;
export function asRecord(fields: object, needed: readonly PropertyKey[] = []): Reader<object> {
  const readers = new Map(Object.entries<Reader<unknown>>(fields as Readers));
  let standards: [string, Reader<unknown>][] | undefined;
  return (value) => {
    if (!isRecord(value)) return undefined;
    const record = { ...value };
    // A record has few of the fields that it may have, so those decide what is read.
    for (const field of Object.keys(value)) {
      const read = readers.get(field);
      const known = read?.(value[field]);
      if (known !== undefined) record[field] = known;
      else if (read) delete record[field];
    }
    standards ??= [...readers].filter(([, read]) => read(undefined) !== undefined);
    for (const [field, read] of standards) if (!(field in value)) record[field] = read(undefined);
    return needed.every((field) => field in record) ? record : undefined;
  };
}

/** For an answer of which nobody reads more than that it is one. */
export const asAnyRecord = asRecord({});
/** The same where it may be anything but a text, which is what a page of somebody else's comes as. */
export const asAnyAnswer: Reader<NonNullable<unknown>> = (value) => (typeof value === 'string' ? undefined : asAnything(value));
