import { findOtp, readNumber, toNationalNumber } from './phone-texts';

test.each([
  ['<#> 0471 is your Kelvaro code. Call 18001234 for help.', 4, '0471'],
  ['Your code: 123456', 4, undefined],
  ['Timeout Error.', 4, undefined],
])('for the SMS "%s" and an OTP length of %s, findOtp() returns %s', (message, length, code) =>
  expect(findOtp(message, length)).toBe(code),
);

test.each([
  ['+919876543210', 'IN', '9876543210', true],
  ['+971501234567', 'AE', '501234567', true],
  ['+919876543210', 'OM', '76543210', false],
  ['09876543210', 'IN', '9876543210', false],
])('toNationalNumber converts %s in country %s to %s (valid: %s)', (picked, country, number, isValid) =>
  expect(toNationalNumber(picked, country)).toEqual({ number, isValid }),
);

test.each([
  ['+91 98765 43210', 'IN', '9876543210'],
  ['0501234567', 'AE', '501234567'],
  ['9198765432', 'IN', '9198765432'],
  ['+91 98765', 'IN', '+91 98765'],
  ['+65 9123 4567', 'IN', '+65 9123 4567'],
])('readNumber converts "%s" in country %s to "%s"', (text, country, number) => expect(readNumber(text, country)).toBe(number));
