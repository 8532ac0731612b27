import { queueUntil } from './sink';

test('calls before the start of an SDK are made right after it, in the same order', () => {
  const heard: string[] = [];
  const service = queueUntil('start', {
    start: (id: string) => heard.push(`start ${id}`),
    name: (name: string) => heard.push(`name ${name}`),
    ask: () => heard.push('ask'),
  });
  service.name('Asha');
  service.ask();
  expect(heard).toEqual([]);
  service.start('kelvaro');
  service.ask();
  expect(heard).toEqual(['start kelvaro', 'name Asha', 'ask', 'ask']);
});
