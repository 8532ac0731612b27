import { queueUntil } from './sdk-calls';

test('calls to an SDK that has not started yet wait for its start, and keep their order', () => {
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
  service.ask();
  expect(calls).toEqual(['start kelvaro', 'name Asha', 'ask', 'ask']);
});
