import { BatchProcessing } from './batch-processing';

test('BatchProcessing sends the items of a failed batch again', async () => {
  jest.useFakeTimers();
  const sent: string[] = [];
  let isFailing = true;
  const job = async (batch: string[]) => {
    sent.push(batch.join(''));
    if (isFailing) throw new Error('lost');
  };
  const queue = new BatchProcessing<string>({ interval: 10, job });
  queue.start();
  await jest.advanceTimersByTimeAsync(15);
  expect(sent).toEqual([]);
  'abc'.split('').forEach((item) => queue.enqueue(item));
  await jest.advanceTimersByTimeAsync(10);
  queue.enqueue('d');
  isFailing = false;
  await jest.advanceTimersByTimeAsync(20);
  expect(sent.splice(0)).toEqual(['abc', 'abcd']);
  isFailing = true;
  queue.enqueue('e');
  await queue.stop();
  await jest.advanceTimersByTimeAsync(100);
  expect(sent).toEqual(['e', 'e', 'e', 'e']);
  jest.useRealTimers();
});
