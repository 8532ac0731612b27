import { randomBelow } from './random-number';

type Row = Record<string, unknown>;
type Primitive = number | string | boolean | null | undefined;

/** Returns the items of the second list whose `field` has the same value as in an item of the first list. */
export function intersectionBy<T extends object>(first: readonly object[], second: readonly T[], field: string): T[] {
  const values = new Set(first.map((item) => (item as Row)[field]));
  return second.filter((item) => values.has((item as Row)[field]));
}

/** Converts a text to a list item. The key contains the position, because the same text may occur twice. */
export function mapStringToKeyValue(text: string, position: number): { key: string; value: string } {
  return { key: `${text}${position}`, value: text };
}

export function moveToFront<T extends object>(items: readonly T[], value: unknown, field: string): T[] {
  const match = items.findIndex((item) => (item as Row)[field] === value);
  if (match <= 0) return [...items];
  return [items[match] as T, ...items.slice(0, match), ...items.slice(match + 1)];
}

export function removeDuplicatesBy<T extends object>(items: readonly T[], field: string): T[] {
  const seen = new Set<unknown>();
  return items.filter((item) => {
    const value = (item as Row)[field];
    return seen.has(value) ? false : seen.add(value);
  });
}

export function shuffleArray<T>(items: readonly T[]): T[] {
  const shuffled = [...items];
  for (let i = shuffled.length - 1; i > 0; i -= 1) {
    const j = randomBelow(i + 1);
    [shuffled[i], shuffled[j]] = [shuffled[j] as T, shuffled[i] as T];
  }
  return shuffled;
}

/** Sorts numbers by value, booleans with false first, and everything else as text. Cache keys need a stable order. */
export function sortArrayOfPrimitives<T extends Primitive>(items: readonly T[]): T[] {
  return [...items].sort((a, b) => {
    if (typeof a === 'number' && typeof b === 'number') return a - b;
    if (typeof a === 'boolean' && typeof b === 'boolean') return Number(a) - Number(b);
    const [left, right] = [String(a), String(b)];
    return left < right ? -1 : left > right ? 1 : 0;
  });
}

/** Indexes objects by `preferredKey` if they have it, otherwise by `key`. Later objects replace earlier ones. */
export function transformArrayToObject<T extends object>({
  array,
  key,
  preferredKey,
}: {
  array: readonly T[];
  key: string;
  preferredKey?: string;
}): Record<string, T> {
  const entries = array.flatMap((item): [string, T][] => {
    const row = item as Row;
    const preferred = preferredKey === undefined ? undefined : row[preferredKey];
    const index = preferred === undefined || preferred === null || preferred === '' ? row[key] : preferred;
    return typeof index === 'string' || typeof index === 'number' ? [[String(index), item]] : [];
  });
  return Object.fromEntries(entries);
}
