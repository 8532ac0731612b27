/*
 * Tests the contact rules with lists of valid and invalid samples. Each test filters the combined
 * list and expects exactly the valid samples back, so one comparison catches both a wrong
 * rejection and a wrong acceptance.
 */
import { getMobilePrefix, getPhoneNumberLength, isValidEmail, isValidOtp, isValidPhoneNumber } from './contact-rules';

/**
 * Country code, prefix, number length, valid numbers, invalid numbers. '50123456\n' has the right
 * length of nine characters, but its last one is a line break, which the pattern must not accept
 * as the end.
 */
const countries: [string, string, number, string[], string[]][] = [
  ['IN', '+91', 10, ['9876543210', '6000000000'], ['5876543210', '09876543210', '+919876543210', '98765 43210', '987654321', '']],
  ['', '+91', 10, ['9876543210'], ['501234567']],
  ['AE', '+971', 9, ['501234567'], ['601234567', '5012345678', '50123456\n']],
  ['OM', '+968', 8, ['91234567', '71234567'], ['81234567', '9123456']],
];
test.each(countries)(
  'phone numbers follow the rules for the country code "%s" (an empty code means India)',
  (country, prefix, length, valid, invalid) => {
    expect([getMobilePrefix(country), getPhoneNumberLength(country)]).toEqual([prefix, length]);
    expect([...valid, ...invalid].filter((number) => isValidPhoneNumber(number, country))).toEqual(valid);
  },
);

test('isValidEmail rejects spaces, misplaced dots, and a top-level domain that does not have two to six letters', () => {
  const valid = ['a.b-c1@mail.test', 'A.B-C1@MAIL.TEST', 'x@shop.example.co.in', '_@a.travel'];
  const invalid = ['', 'a..b@mail.test', '.a@mail.test', 'a@mail', 'a@mail.t', 'a@mail.toolong', ' a@mail.test', 'a@mail.test '];
  expect([...valid, ...invalid].filter(isValidEmail)).toEqual(valid);
});

test('isValidOtp accepts OTPs of four to six digits, unless all digits are zeros', () => {
  // '000001' is valid because one digit isn't zero; '0000' is not.
  const valid = ['1234', '0471', '12345', '000001'];
  expect([...valid, '', '123', '0000', '1234567', '12a4', '12 4', '-123'].filter(isValidOtp)).toEqual(valid);
});
