// The server converts many responses from XML to JSON. Therefore, the same field may be a number in one response and a string in another.

/** A setting that is on or off. Usually, every truthy value means on, even the string "0". */
export type Flag = boolean | number | string | null;
/** A price, a quantity or another number. */
export type Amount = number | string;
export type Id = number | string;

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Returns the objects in an array or object. The server sends an empty object as an array, and any value may be missing. */
export function recordsOf<T extends object>(values: readonly T[] | Record<string, T> | null | undefined): T[] {
  return Object.values(values ?? {}).filter(isRecord) as T[];
}
