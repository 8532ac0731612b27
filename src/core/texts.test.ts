/*
 * Checks the text helpers with small examples, most of them edge cases: missing input, uneven
 * version numbers, repeated spaces and a currency that occurs twice.
 */
import { htmlToText } from './html-to-text';
import { generateRandomString, isDigits, isNewerVersion, removeCurrency, splitFullName, toNumber, toTitleCase } from './texts';

// The code point 110000 in hexadecimal is one above the highest in Unicode, so this entity must
// stay as it is instead of causing an error.
test.each([
  ['<p>Fresh fish</p><p>Cut today</p>', 'Fresh fish\nCut today'],
  ['one<br/>two<BR >three<br />four', 'one\ntwo\nthree\nfour'],
  ['Prawns&nbsp;&amp; crab', 'Prawns & crab'],
  ['a &amp;lt; b', 'a < b'],
  ['&#8377;100 or &#x20B9;100', '&#8377;100 or ₹100'],
  ['&#x110000;', '&#x110000;'],
  ['&nbsp;', ' '],
  [undefined, ''],
  [5, ''],
])('converts the HTML %j to %j', (html, text) => {
  expect(htmlToText(html)).toBe(text);
});

// With 5000 characters, the chance that one of the 36 is missing is negligible, so the size check
// is reliable.
test('a random string can contain every digit and lower-case letter, and nothing else', () => {
  const text = generateRandomString(5000);
  expect(text).toMatch(/^[0-9a-z]{5000}$/);
  expect(new Set(text).size).toBe(36);
  expect(generateRandomString(-1)).toBe('');
});

// Parts are compared as numbers, so 10 is newer than 2.
test.each([
  ['1.2', '1.2.1', false],
  ['1.2.0', '1.10', true],
  ['2.0', '1.9', false],
  ['1.2', '1.2', false],
])('isNewerVersion(%j, %j) returns %j', (current, candidate, newer) => {
  expect(isNewerVersion(current, candidate)).toBe(newer);
});

test('isDigits returns true for a house name with letters, and false for a house number', () => {
  expect(['12', '12b', '', undefined].map(isDigits)).toEqual([false, true, false, false]);
});

// Only the first space separates the names. The second one stays at the start of `lastname`.
test('splitFullName() splits a name at the first space', () => {
  expect(splitFullName('Asha  Rao')).toEqual({ firstname: 'Asha', lastname: ' Rao' });
});

test('toNumber() ignores a unit after the number', () => {
  expect(toNumber('12.5kg')).toBe(12.5);
  expect(toNumber(undefined)).toBeUndefined();
});

test('removeCurrency() removes only the currency before the amount', () => {
  expect(removeCurrency({ amount: 'INR100 INR', currency: 'INR' })).toBe('100 INR');
});

test('toTitleCase() capitalises each word', () => {
  expect(toTitleCase('order-review SCREEN')).toBe('Order-review Screen');
});
