/**
 * How the servers write simple values. Answers come from XML, so the same field may be a number in
 * one answer and its text in another.
 */

/** On when truthy: also the text "0" counts as on. */
export type Switch = boolean | number | string | null;
export type Amount = number | string;
export type Id = number | string;
