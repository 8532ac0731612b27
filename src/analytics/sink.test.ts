/*
 * Three fake operations write to one shared array, so the comparison covers their order as well as
 * their number.
 */
import { queueUntil } from './sink';

test('calls before the start of an SDK are made right after it, in the same order', () => {
  const calls: string[] = [];
  const service = queueUntil('start', {
    start: (id: string) => calls.push(`start ${id}`),
    name: (name: string) => calls.push(`name ${name}`),
    ask: () => calls.push('ask'),
  });
  service.name('Asha');
  service.ask();
  expect(calls).toEqual([]);
  service.start('kelvaro');
  // Accounts for the second `ask` in the expected list.
  service.ask();
  expect(calls).toEqual(['start kelvaro', 'name Asha', 'ask', 'ask']);
});
