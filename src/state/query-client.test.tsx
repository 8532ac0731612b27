import { useQuery } from '@tanstack/react-query';
import { act } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/cells';
import { GlobalError } from '@/core/errors';

import { globalErrorReadAtom, globalErrorWriteAtom } from './global-error';
import { untilAnswered } from './query-client';

const told = () => {
  const error = store.get(globalErrorReadAtom);
  store.set(globalErrorWriteAtom, null);
  return error?.message;
};

test('what is asked for until it has an answer tells of one failure', async () => {
  jest.useFakeTimers();
  let isDown = true;
  const queryFn = jest.fn(async () => {
    if (isDown) throw new GlobalError({ message: 'No connection' });
    return 'there';
  });
  const Side = () => <>{useQuery({ queryKey: ['side'], queryFn, retry: false, ...untilAnswered }).data}</>;
  const { container } = await openScreen(Side, 'Faq');
  expect(told()).toBe('No connection');
  await act(() => jest.advanceTimersByTimeAsync(40_000));
  expect(queryFn.mock.calls.length).toBeGreaterThan(3);
  expect(told()).toBeUndefined();
  isDown = false;
  await act(() => jest.advanceTimersByTimeAsync(15_000));
  expect(container.textContent).toContain('there');
  jest.useRealTimers();
});

test('what a page asked for that has been left fails without a popup', async () => {
  let fail = (): void => undefined;
  const queryFn = () => new Promise((_resolve, reject) => void (fail = () => reject(new GlobalError({ message: 'No connection' }))));
  const Page = () => <>{useQuery({ queryKey: ['left'], queryFn }).status}</>;
  const { unmount } = await openScreen(Page, 'Faq');
  unmount();
  await act(async () => fail());
  expect(told()).toBeUndefined();
});
