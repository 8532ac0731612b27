import { waitUntilLinksCanOpen, withPaymentLock } from './payment-lock';

test('a deep link opens only after the last running payment has succeeded or failed', async () => {
  const events: string[] = [];
  const ends: (() => void)[] = [];
  const pay = (name: string) =>
    withPaymentLock(
      () => new Promise<void>((resolve, reject) => void ends.push(name === 'rejected' ? () => reject(new Error(name)) : resolve)),
    );
  const rejected = pay('rejected').catch(({ message }) => events.push(message));
  const paid = pay('paid').then(() => events.push('paid'));
  const link = waitUntilLinksCanOpen().then(() => events.push('link'));
  ends[0]?.();
  await rejected;
  await untilNextTask();
  expect(events).toEqual(['rejected']);
  ends[1]?.();
  await Promise.all([paid, link]);
  await waitUntilLinksCanOpen();
  expect(events.sort()).toEqual(['link', 'paid', 'rejected']);
});

const untilNextTask = () => new Promise((resolve) => setTimeout(resolve));
