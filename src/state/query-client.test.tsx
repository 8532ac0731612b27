import { useQuery } from '@tanstack/react-query';
import { act } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { GlobalError } from '@/core/errors';

import { globalErrorReadAtom, globalErrorWriteAtom } from './global-error';
import { queryClient, refetchFailedQuietly } from './query-client';

const shownError = () => {
  const error = store.get(globalErrorReadAtom);
  store.set(globalErrorWriteAtom, null);
  return error?.message;
};

test('a failed query opens no error popup if its screen was closed', async () => {
  let fail = (): void => undefined;
  const queryFn = () => new Promise((_resolve, reject) => void (fail = () => reject(new GlobalError({ message: 'No connection' }))));
  const Page = () => <>{useQuery({ queryKey: ['left'], queryFn }).status}</>;
  const { unmount } = await openScreen(Page, 'Faq');
  unmount();
  await act(async () => fail());
  expect(shownError()).toBeUndefined();
});

test('a failed background refetch opens no error popup, but a failed refetch by the screen does', async () => {
  const queryFn = () => Promise.reject(new GlobalError({ message: 'No connection' }));
  const Page = () => <>{useQuery({ queryKey: ['lost'], queryFn, retry: false }).status}</>;
  await openScreen(Page, 'Faq');
  expect(shownError()).toBe('No connection');
  await act(() => refetchFailedQuietly({ queryKey: ['lost'] }));
  expect(shownError()).toBeUndefined();
  await act(() => queryClient.refetchQueries({ queryKey: ['lost'] }));
  expect(shownError()).toBe('No connection');
});
