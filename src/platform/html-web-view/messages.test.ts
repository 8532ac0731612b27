import { readPageMessage, toCallScript } from './messages';

test('toCallScript() escapes texts, so that they cannot inject code', () => {
  const texts = ['");alert(1);("', '</script><b>', "'\\", '\u2028\u2029', '`${alert(1)}`'];
  const take = jest.fn();
  const script = toCallScript('page.take', [{ texts }, 7, undefined]);
  expect(script).not.toMatch(/[\u2028\u2029]/);
  new Function('page', script)({ take });
  expect(take.mock.calls).toEqual([[{ texts }, 7, null]]);
});

test('readPageMessage() ignores invalid JSON, numbers and null', () => {
  expect(readPageMessage('{"event":"onMoveEnd"}')).toEqual({ event: 'onMoveEnd' });
  for (const text of ['', 'SDK', '7', 'null', undefined, {}]) expect(readPageMessage(text)).toBeUndefined();
});
