import { isRecord, recordsOf } from './server-values';

/** Carts and orders are written in XML: attributes arrive as a record of their own, and a single element is no list. */
export type Fields = Record<string, unknown>;

export const fieldsOf = (value: unknown): Fields => (isRecord(value) ? value : {});
export const attributesOf = (value: unknown): Fields => fieldsOf(fieldsOf(value)['@attributes']);

/** `mark` is a field by which a single element is told from a record of several. */
export const listOf = (value: unknown, mark: string): Fields[] =>
  isRecord(value) && mark in value ? [value] : recordsOf(value as Fields[] | undefined);
