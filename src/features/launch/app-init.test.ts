import { mockServer } from '#test/mock-server';
import { getAppInfo, initAppInfo, updateAppInfoItems } from '@/core/app-info';
import { store } from '@/core/atoms';
import { TimeoutError } from '@/core/result';
import { customerInfoWriteAtom } from '@/state/customer';

import { init } from './app-init';

const response = { country: 'IN', city: 'Bengaluru', store_id: '1' };
const place = { country: 'IN', city: 'Bengaluru', subcity: '', locality: 'Indiranagar', pincode: '560038', geoLat: '', geoLng: '' };
const seconds = (count: number) => jest.advanceTimersByTimeAsync(count * 1000);
/** A server that responds only when the test calls `reply`. */
function mockManualServer() {
  const calls: ((response: unknown) => void)[] = [];
  const server = mockServer({ init: () => new Promise((resolve) => calls.push(resolve)) });
  return { ...server, reply: (call: number, value: unknown) => calls[call]?.(value) };
}

beforeEach(() => {
  jest.useFakeTimers();
  initAppInfo();
  updateAppInfoItems(place);
});
afterEach(() => jest.useRealTimers());

test('init() offers a retry after 15 seconds, and then uses whichever response arrives first', async () => {
  const server = mockManualServer();
  const onLate = jest.fn();
  const result = init(onLate);
  await seconds(14.9);
  expect(onLate).not.toHaveBeenCalled();
  await seconds(0.2);
  onLate.mock.calls[0]?.[0]();
  await seconds(5);
  expect(server.requestsTo('init')).toHaveLength(2);
  server.reply(0, response);
  await expect(result).resolves.toMatchObject(response);
  await seconds(60);
  expect(onLate).toHaveBeenCalledTimes(1);
});

test("an init request that fails after more than 15 seconds throws a TimeoutError, so that `appInitQuery` doesn't retry it", async () => {
  const server = mockManualServer();
  const quick = init(jest.fn());
  const slow = init(jest.fn());
  const outcomes = Promise.allSettled([quick, slow]);
  await seconds(1);
  server.reply(0, new Error('lost'));
  await seconds(19);
  server.reply(1, new Error('lost'));
  const [first, second] = (await outcomes) as PromiseRejectedResult[];
  expect([first?.reason instanceof TimeoutError, second?.reason instanceof TimeoutError]).toEqual([false, true]);
});

test('if the location changes during an init request, the response is discarded and a request for the new location is sent', async () => {
  const server = mockManualServer();
  const result = init(jest.fn());
  await seconds(0);
  updateAppInfoItems({ city: 'Mumbai', locality: 'Fort', pincode: '400001' });
  server.reply(0, response);
  await seconds(0);
  expect(getAppInfo()?.city).toBe('Mumbai');
  server.reply(1, { ...response, city: 'Mumbai', store_id: '2' });
  await expect(result).resolves.toMatchObject({ city: 'Mumbai' });
  expect(server.requestsTo('init').map(({ form }) => form.city)).toEqual(['Bengaluru', 'Mumbai']);
});

test('if a guest signs in during an init request, the response is discarded and the request is sent again', async () => {
  const server = mockManualServer();
  const result = init(jest.fn());
  await seconds(0);
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  server.reply(0, response);
  await seconds(0);
  server.reply(1, { ...response, customer_info: { logged_in: 1, id: '7' } });
  await expect(result).resolves.toMatchObject({ customer_info: { id: '7' } });
});
