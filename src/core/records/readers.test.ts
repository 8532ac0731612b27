/*
 * Checks how the record, list and map readers nest: an invalid part is dropped where it is
 * optional, but makes its container undefined where it is required or nothing readable remains.
 */
import { asAmount, asListOf, asMapOf, asOneOrMore, asRecord, asText, orEmptyList } from './readers';

interface Item {
  sku: string;
  price?: number | string;
  tags?: string[];
}
/**
 * `asAmount` tests that a price parses but returns it unconverted, so '12.50' stays a string.
 */
const asItem = asRecord<Item>({ sku: asText, price: asAmount, tags: asListOf(asText) }, ['sku']);
const asItems = asListOf(asItem);

it.each([
  ['keeps additional fields', { sku: 'a', price: '12.50', colour: 'red' }, { sku: 'a', price: '12.50', colour: 'red' }],
  ['leaves out invalid optional fields', { sku: 'a', price: 'many', tags: [7, 'new'] }, { sku: 'a', tags: ['new'] }],
  ['returns undefined if a required field is invalid', { sku: 7, price: 3 }, undefined],
  ['returns undefined for the HTML of a web page', '<!doctype html>', undefined],
])('asRecord %s', (_, value, read) => expect(asItem(value)).toEqual(read));

it('distinguishes an empty list from an invalid one', () => {
  expect(asItems([])).toEqual([]);
  expect(asItems([{ sku: 'a' }, null, 7])).toEqual([{ sku: 'a' }]);
  for (const invalid of [[null], ['a'], 'none', null, undefined]) expect(asItems(invalid)).toBeUndefined();
  // For `{}`, `orEmptyList` supplies `[]` as a default, which satisfies the required field. 'none'
  // reads as undefined, so `items` is deleted and the record fails.
  const read = asRecord({ items: orEmptyList(asOneOrMore(asItem)) }, ['items']);
  expect([{}, { items: { sku: 'a' } }, { items: 'none' }].map(read)).toEqual([{ items: [] }, { items: [{ sku: 'a' }] }, undefined]);
  expect(asMapOf(asText)([])).toEqual({});
  expect(asMapOf(asText)({ a: 'x', b: 7 })).toEqual({ a: 'x' });
  expect(asMapOf(asText)({ b: 7 })).toBeUndefined();
});
