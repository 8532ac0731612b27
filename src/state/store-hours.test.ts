import { getCloseMessage } from './store-hours';

const timing = '9 AM - 9 PM';
it.each([
  ['its closing message if it has one', { express_close_message: 'Back at 9', message: 'Closed on Sundays', timing }, 'Back at 9'],
  ['its general message if it has no next delivery time', { message: 'Closed on Sundays', timing }, 'Closed on Sundays'],
  [
    'its opening hours if it has a next delivery time',
    { message: 'Order now', delivery: '30 mins', timing },
    'Express store is open from 9 AM to 9 PM',
  ],
  ['only that it is closed if nothing else is known', {}, 'Express store is closed'],
])('the message of a closed store contains %s', (_, fields, expected) => {
  expect(getCloseMessage({ store_id: '21', ...fields })).toBe(expected);
});
