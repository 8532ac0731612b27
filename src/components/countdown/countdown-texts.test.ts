import { getFlashSaleText, getTextBeforeEnd } from './countdown-texts';

const START = '2026-12-22 10:00:00';
const at = (time: string) => new Date(`2026-12-22T${time}`);

test.each([
  ['shows the time until the end', 2, '10:30:00', '01h 30m 00s'],
  ['leaves out the day if a day and an hour remain', '25', '10:00:00', '01h 00m 00s'],
  ['leaves out the days if forty days and an hour remain', 961, '10:00:00', '01h 00m 00s'],
  ['is still visible in the last second', 1, '10:59:59.500', '00h 00m 00s'],
  ['shows the time until the end, even before the sale has started', 2, '09:00:00', '03h 00m 00s'],
  ['is empty after the end', 1, '11:00:00', ''],
  ['shows the time until the start if the sale has no duration', undefined, '09:30:00', '00h 30m 00s'],
  ['is empty after the start if the sale has no duration', undefined, '10:00:00', ''],
])('the countdown of a flash sale %s', (_when, hours, now, text) => {
  expect(getFlashSaleText(START, hours, at(now).getTime())).toBe(text);
  expect(getFlashSaleText('soon', hours, at(now).getTime())).toBe('');
});

test.each([
  ['is hidden before these two hours begin', '07:59:59', ''],
  ['shows the remaining time', '08:00:01', '01:59:59'],
  ['is hidden once they have ended', '10:00:00', ''],
])('a countdown for the last two hours %s', (_when, now, text) => {
  expect(getTextBeforeEnd({ endTime: START, hours: 2, format: 'HH[:]mm[:]ss' }, at(now).getTime())).toBe(text);
});
