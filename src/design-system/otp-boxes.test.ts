import { enterInBox } from './otp-boxes';

const boxesOf = (digits: string) => [...digits].map((digit) => digit.trim());

test.each([
  ['the first digit', '    ', 0, '7', '7   ', 1],
  ['the last digit', '123 ', 3, '4', '1234', 4],
  ['another digit in place of the old one', '1   ', 0, '17', '7   ', 1],
  ['a deleted digit', '12  ', 1, '', '1   ', 0],
  ['a pasted code', '1   ', 0, '0471', '0471', 3],
  ['a code pasted with its blanks', '1   ', 0, ' 04 71\u00a0', '0471', 3],
  ['a new code that the phone offers after a wrong one', '1234', 0, '0471', '0471', 3],
  ['a digit too many', '1234', 1, '27', undefined, 0],
  ['a letter', '1   ', 1, 'a', undefined, 0],
  ['a blank', '1   ', 1, ' ', undefined, 0],
])('enterInBox() handles %s', (_, before, index, text, after, focus) => {
  expect(enterInBox(boxesOf(before), index, text)).toEqual(after && { boxes: boxesOf(after), focus });
});
