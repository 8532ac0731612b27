import { isRecord, recordsOf } from './server-values';

/**
 * The fields of an XML element. The server converts cart and order responses from XML to JSON: the attributes of an element are
 * in the field "@attributes", and a single child element is not in an array.
 */
export type Fields = Record<string, unknown>;

export const fieldsOf = (value: unknown): Fields => (isRecord(value) ? value : {});
export const attributesOf = (value: unknown): Fields => fieldsOf(fieldsOf(value)['@attributes']);

/**
 * Returns the elements in a value, which is either a single element or a list of elements. All elements have the `requiredField`, so
 * an object with this field is a single element.
 */
export const elementsOf = (value: unknown, requiredField: string): Fields[] =>
  isRecord(value) && requiredField in value ? [value] : recordsOf(value as Fields[] | undefined);
