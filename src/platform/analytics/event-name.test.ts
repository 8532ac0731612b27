/*
 * Sends seven names through the web version of the analytics and checks which ones reach the event
 * log.
 */
import { productAnalytics } from '.';

test('logEvent() shortens long event names but keeps them distinct, and drops events with invalid names', async () => {
  const logError = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  window.__KELVARO_EVENTS__ = [];
  const long = 'address_map_confirm_non_serviceable_location';
  const given = ['view_home_page', 'a'.repeat(40), long, `${long}_again`, long, 'sub banner', 'ga_view'];
  for (const name of given) await productAnalytics.logEvent(name);
  const names = window.__KELVARO_EVENTS__.map(({ name }) => name);
  expect(names.slice(0, 2)).toEqual(given.slice(0, 2));
  // 19 characters of the prefix and 21 more make 40. The repeated name gets the same hash, so five
  // recorded events have four distinct names.
  expect(names.slice(2)).toEqual(Array(3).fill(expect.stringMatching(/^address_map_confirm\w{21}$/)));
  expect(new Set(names).size).toBe(4);
  expect(logError).toHaveBeenCalledTimes(2);
});
