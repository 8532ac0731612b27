import { isRecord, recordsOf } from './server-values';

/** Cart and order responses are converted from XML: attributes are in a separate object, and a single element is not in an array. */
export type Fields = Record<string, unknown>;

export const fieldsOf = (value: unknown): Fields => (isRecord(value) ? value : {});
export const attributesOf = (value: unknown): Fields => fieldsOf(fieldsOf(value)['@attributes']);

/** Returns one or several elements as a list. `requiredField` is a field of each element: an object without it contains several elements. */
export const elementsOf = (value: unknown, requiredField: string): Fields[] =>
  isRecord(value) && requiredField in value ? [value] : recordsOf(value as Fields[] | undefined);
