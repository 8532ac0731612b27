/**
 * How the servers write simple values. Answers come from XML, so the same field may be a number in
 * one answer and its text in another.
 */

/** On when truthy: also the text "0" counts as on. */
export type Switch = boolean | number | string | null;
export type Amount = number | string;
export type Id = number | string;

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The records in a list or record. An empty record arrives as a list, and any value may be missing. */
export function recordsOf<T extends object>(values: readonly T[] | Record<string, T> | null | undefined): T[] {
  return Object.values(values ?? {}).filter(isRecord) as T[];
}
