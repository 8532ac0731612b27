import { heldUntil } from './sink';

test('a service hears what was said before its start right after it, in order', () => {
  const heard: string[] = [];
  const service = heldUntil('start', {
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
