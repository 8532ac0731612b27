import { act, render, screen } from '@testing-library/react';

import { store } from '@/core/atoms';
import { appDataWriteAtom } from '@/state/app-init';
import { isExpressModeReadAtom, isExpressModeWriteAtom, miniFactoryReadAtom, miniFactoryWriteAtom } from '@/state/stores';

import { ExpressCountdownTimer } from './express-countdown-timer';

const factory = {
  store_id: '31',
  active: 1,
  end_time: '22,0',
  notice_before_min: 20,
  date: '2026-03-02',
  delivery: 'Today',
  message: 'Hurry',
};
/** Renders the timer at a time in India, whatever the time zone of the test machine. */
const openAt = (time: string, fields: object = {}) => {
  jest.useFakeTimers({ now: new Date(`2026-03-02T${time}+05:30`) });
  store.set(appDataWriteAtom, { data: { country: 'IN' }, merge: false });
  store.set(miniFactoryWriteAtom, { store: { ...factory, ...fields } });
  return render(<ExpressCountdownTimer storeId="31" />);
};
afterEach(() => jest.useRealTimers());

it.each([
  ['is hidden before the notice period', '21:39:58', {}, ''],
  ['starts with the notice period', '21:40:00', {}, 'Express store will close in 19:59'],
  ['continues until the last second', '21:59:58', {}, 'Express store will close in 00:01'],
  ['is hidden if there is no notice period', '21:59:58', { notice_before_min: undefined }, ''],
])('the countdown to the closing time of an express store %s', (_, time, fields, text) => {
  const { container } = openAt(time, fields);
  act(() => void jest.advanceTimersByTime(1_000));
  expect(container.textContent).toBe(text);
});

it('when the countdown ends, the express store closes in the whole app', () => {
  openAt('21:59:50');
  store.set(isExpressModeWriteAtom, true);
  act(() => void jest.advanceTimersByTime(9_000));
  expect(store.get(isExpressModeReadAtom)).toBe(true);
  act(() => void jest.advanceTimersByTime(2_000));
  expect(screen.queryByText(/will close/)).toBeNull();
  expect(store.get(isExpressModeReadAtom)).toBe(false);
  expect(store.get(miniFactoryReadAtom)).toMatchObject({ store_id: '31', date: '', delivery: '', message: '' });
});
