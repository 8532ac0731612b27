import { getCloseMessage } from './store-hours';

const timing = '9 AM - 9 PM';
it.each([
  ['its own words', { express_close_message: 'Back at 9', message: 'Closed on Sundays', timing }, 'Back at 9'],
  ['why it delivers nothing', { message: 'Closed on Sundays', timing }, 'Closed on Sundays'],
  ['its hours', { message: 'Order now', delivery: '30 mins', timing }, 'Express store is open from 9 AM to 9 PM'],
  ['no more than that', {}, 'Express store is closed'],
])('the message of a closed store contains %s', (_, fields, expected) => {
  expect(getCloseMessage({ store_id: '21', ...fields })).toBe(expected);
});
