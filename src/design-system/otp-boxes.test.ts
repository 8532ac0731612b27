import { enterInBox } from './otp-boxes';

const boxesOf = (digits: string) => [...digits].map((digit) => digit.trim());

test.each([
  ['enters the first digit and focuses the next box', '    ', 0, '7', '7   ', 1],
  ['enters the last digit', '123 ', 3, '4', '1234', 4],
  ['replaces the previous digit of a box', '1   ', 0, '17', '7   ', 1],
  ['clears the box of a deleted digit and focuses the previous box', '12  ', 1, '', '1   ', 0],
  ['distributes a pasted code over the boxes', '1   ', 0, '0471', '0471', 3],
  ['ignores spaces in a pasted code', '1   ', 0, ' 04 71\u00a0', '0471', 3],
  ['replaces a wrong code with the one that the device suggests', '1234', 0, '0471', '0471', 3],
  ['ignores another digit if all boxes are full', '1234', 1, '27', undefined, 0],
  ['ignores a letter', '1   ', 1, 'a', undefined, 0],
  ['ignores a space', '1   ', 1, ' ', undefined, 0],
])('enterInBox() %s', (_, before, index, text, after, focus) => {
  expect(enterInBox(boxesOf(before), index, text)).toEqual(after && { boxes: boxesOf(after), focus });
});
