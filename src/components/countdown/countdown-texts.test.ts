import { getFlashSaleText, getTextBeforeEnd } from './countdown-texts';

const START = '2026-12-22 10:00:00';
const at = (time: string) => new Date(`2026-12-22T${time}`);

test.each([
  ['half an hour into two', 2, '10:30:00', '01h 30m 00s'],
  ['a day and an hour left', '25', '10:00:00', '01h 00m 00s'],
  ['forty days and an hour left', 961, '10:00:00', '01h 00m 00s'],
  ['its last second', 1, '10:59:59.500', '00h 00m 00s'],
  ['an hour before it starts', 2, '09:00:00', '03h 00m 00s'],
  ['over', 1, '11:00:00', ''],
  ['no duration, before its start', undefined, '09:30:00', '00h 30m 00s'],
  ['no duration, begun', undefined, '10:00:00', ''],
])('a flash sale shows the remaining time: %s', (_when, hours, now, text) => {
  expect(getFlashSaleText(START, hours, at(now).getTime())).toBe(text);
  expect(getFlashSaleText('soon', hours, at(now).getTime())).toBe('');
});

test.each([
  ['before its last hours', '07:59:59', ''],
  ['in them', '08:00:01', '01:59:59'],
  ['at the end', '10:00:00', ''],
])('a countdown appears only in the last hours: %s', (_when, now, text) => {
  expect(getTextBeforeEnd({ endTime: START, hours: 2, format: 'HH[:]mm[:]ss' }, at(now).getTime())).toBe(text);
});
