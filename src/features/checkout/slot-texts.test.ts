import { StoreKeys } from '@/core/records/slot';

import { formattedTime, transformDeliverySlots } from './slot-texts';

const slot = (value: string, name: string) => ({ value, name, store: StoreKeys.STANDARD_STORE });

test('slots are grouped by day, and time ranges such as "7:00 am - 9:00 am" come last, sorted by time', () => {
  const sections = transformDeliverySlots([
    slot('2,2030-01-02', 'Wednesday : 9:00 am - 11:00 am'),
    slot('1,2030-01-02', 'Wednesday : 7:00 am - 9:00 am'),
    slot('5 2030-01-01', 'Express'),
    slot('9,2030-01-02', 'Wednesday : 7:00 am - 9:00 am'),
    slot('4,2030-01-02', 'Wednesday : 1:00 pm - 3:00 pm Express'),
    slot('3,2030-01-02', 'Wednesday : 1:00 pm - 2:00 pm'),
    // Only a lower-case "pm" counts as afternoon, so this slot is sorted as 8:00 am.
    slot('6,2030-01-02', 'Wednesday : 8:00 PM - 9:00 PM'),
    slot('0,2030-01-02', 'Wednesday : 6 am - 8 am'),
  ]);
  expect(sections.map(({ dateWithMonth, data }) => [dateWithMonth, data.map(({ time }) => time)])).toEqual([
    [
      '2 Jan',
      ['6 am - 8 am', '7:00 am - 9:00 am', '8:00 PM - 9:00 PM', '9:00 am - 11:00 am', '1:00 pm - 2:00 pm', '1:00 pm - 3:00 pm Express'],
    ],
    ['1 Jan', ['Express']],
  ]);
});

test.each([
  ['7:30 pm - 9:00 pm', '7:30 PM - 9 PM'],
  ['Express Delivery', 'Express '],
  ['Slot 6 am - 8 am', 'SLOT 6 AM - 8 AM'],
])('formattedTime("%s") returns "%s"', (time, text) => expect(formattedTime(time)).toBe(text));
