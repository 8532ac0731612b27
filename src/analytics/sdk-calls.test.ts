/*
 * Three fake SDK functions write to one shared array, which makes the order across different
 * functions comparable.
 */
import { queueUntil } from './sdk-calls';

test('calls to an SDK that has not started yet wait for its start, and keep their order', () => {
  const calls: string[] = [];
  const service = queueUntil('start', {
    start: (id: string) => calls.push(`start ${id}`),
    name: (name: string) => calls.push(`name ${name}`),
    logout: () => calls.push('logout'),
  });
  service.name('Asha');
  service.logout();
  expect(calls).toEqual([]);
  service.start('kelvaro');
  // Runs at once, as the queue is gone after `start`.
  service.logout();
  expect(calls).toEqual(['start kelvaro', 'name Asha', 'logout', 'logout']);
});
