import { isRecord, type Amount, type Id, type Flag } from './server-values';

/**
 * Validates external data, such as a server response or data stored on the device, where it enters the app. Most readers
 * return undefined for an invalid value, so that an invalid field counts as missing.
 */
export type Reader<Value> = (value: unknown) => Value | undefined;

export const asText: Reader<string> = (value) => (typeof value === 'string' ? value : undefined);

/** Returns an empty string if the value isn't a string, so that the field is never missing. */
export const asTextOrEmpty: Reader<string> = (value) => asText(value) ?? '';

/** Like `asTextOrEmpty`, but converts numbers to strings. The server may send a pincode or a house number as a number. */
export const asStringifiedOrEmpty: Reader<string> = (value) => (Number.isFinite(value) ? String(value) : asTextOrEmpty(value));

export const asAmount: Reader<Amount> = (value) =>
  (typeof value === 'number' || typeof value === 'string') && Number.isFinite(parseFloat(String(value))) ? value : undefined;

export const asNumber: Reader<number> = (value) => {
  const amount = asAmount(value);
  return amount === undefined ? undefined : parseFloat(String(amount));
};

/** Accepts a number, or a string that contains only a number: "500" is valid, "500 Rs" is not. */
export const asExactNumber: Reader<number> = (value) =>
  (typeof value === 'number' || (typeof value === 'string' && value.trim())) && Number.isFinite(Number(value)) ? Number(value) : undefined;

export const asId: Reader<Id> = (value) =>
  (typeof value === 'string' && value !== '') || Number.isFinite(value) ? (value as Id) : undefined;

export const asFlag: Reader<NonNullable<Flag>> = (value) =>
  ['boolean', 'number', 'string'].includes(typeof value) ? (value as NonNullable<Flag>) : undefined;

export const asBoolean: Reader<boolean> = (value) => (typeof value === 'boolean' ? value : undefined);

/** Accepts any value except null. For values that are checked where they are used. */
export const asAnything: Reader<NonNullable<unknown>> = (value) => value ?? undefined;

/** Parses a JSON string. */
export const asJson: Reader<NonNullable<unknown>> = (text) => {
  try {
    return typeof text === 'string' ? (JSON.parse(text) ?? undefined) : undefined;
  } catch {
    return undefined;
  }
};

/** Reads a list or the values of an object. Omits invalid items. If all are invalid, the whole list is invalid instead of empty. */
export const asListOf =
  <Item>(read: Reader<Item>): Reader<Item[]> =>
  (value) => {
    if (!Array.isArray(value) && !isRecord(value)) return undefined;
    const items = Object.values(value);
    const readable = items.map(read).filter((item) => item !== undefined) as Item[];
    return items.length && !readable.length ? undefined : readable;
  };

/** Reads a list, or a single item that the server sent without an array. */
export const asOneOrMore =
  <Item>(read: Reader<Item>): Reader<Item[]> =>
  (value) => {
    const one = Array.isArray(value) ? undefined : read(value);
    return one === undefined ? asListOf(read)(value) : [one];
  };

/** Reads a missing list as an empty one. An invalid list stays invalid. Use it for a required field whose list may be empty. */
export const orEmptyList =
  <Item>(read: Reader<Item[]>): Reader<Item[]> =>
  (value) =>
    value === undefined || value === null || value === '' ? [] : read(value);

/** Reads a list of IDs. A missing list becomes an empty one. Empty entries are ignored. */
export const asIds: Reader<Id[]> = (value) => orEmptyList(asListOf(asId))(Array.isArray(value) ? value.filter(Boolean) : value);

/**
 * Reads an object with any keys. Omits invalid entries, but rejects the object if all its entries are invalid. Also accepts an
 * array, because the server sends one if the object is empty or if its keys are 0, 1, 2 and so on.
 */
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

/** Rejects a record whose title isn't a string, because it couldn't be shown in a list. A missing title is allowed. */
export const withValidTitle =
  <Value>(read: Reader<Value>, title = 'title'): Reader<Value> =>
  (value) =>
    isRecord(value) && ['string', 'undefined'].includes(typeof (value[title] ?? undefined)) ? read(value) : undefined;

type Readers = Record<string, Reader<unknown>>;
type Read<From> = From extends Reader<infer Value> ? Value : never;
type ReadRecord<Fields extends Readers, RequiredField extends keyof Fields> = { [Field in RequiredField]: Read<Fields[Field]> } & {
  [Field in Exclude<keyof Fields, RequiredField>]?: Read<Fields[Field]>;
};
type ReadersOf<Value> = { [Field in keyof Value]-?: Reader<NonNullable<Value[Field]>> };

/**
 * Reads an object with the readers in `fields`. Keeps fields without a reader unchanged. Returns undefined if a `required`
 * field is missing or invalid.
 * With an explicit type, as in `asRecord<Order>(...)`, TypeScript reports each field that has no reader.
 */
export function asRecord<Fields extends Readers, RequiredField extends keyof Fields = never>(
  fields: Fields,
  required?: readonly RequiredField[],
): Reader<ReadRecord<Fields, RequiredField>>;
export function asRecord<Value extends object>(fields: ReadersOf<Value>, required?: readonly (keyof Value)[]): Reader<Value>;
export function asRecord(fields: object, required: readonly PropertyKey[] = []): Reader<object> {
  const readers = new Map(Object.entries<Reader<unknown>>(fields as Readers));
  let fieldsWithDefault: [string, Reader<unknown>][] | undefined;
  return (value) => {
    if (!isRecord(value)) return undefined;
    const record = { ...value };
    // Loops over the fields of the value, because a record usually has only a few of the possible fields.
    for (const field of Object.keys(value)) {
      const read = readers.get(field);
      const known = read?.(value[field]);
      if (known !== undefined) record[field] = known;
      else if (read) delete record[field];
    }
    fieldsWithDefault ??= [...readers].filter(([, read]) => read(undefined) !== undefined);
    for (const [field, read] of fieldsWithDefault) if (!(field in value)) record[field] = read(undefined);
    return required.every((field) => field in record) ? record : undefined;
  };
}

/** Accepts any object except an array. Doesn't check its fields. */
export const asAnyRecord = asRecord({});
/** Rejects text, because it is usually a web page that doesn't come from our servers, such as the login page of a public Wi-Fi. */
export const asAnyResponse: Reader<NonNullable<unknown>> = (value) => (typeof value === 'string' ? undefined : asAnything(value));
