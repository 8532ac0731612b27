import { act, fireEvent, render, screen } from '@testing-library/react';

import { PhoneWindow } from '#test/phone-window';

import { Modal } from './modal';
import { ToastHost } from './toast-host';
import { showErrorToast, showInfoToast, showSuccessToast } from './toasts';

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  act(() => jest.runAllTimers());
  jest.useRealTimers();
});

const host = (
  <PhoneWindow>
    <ToastHost />
  </PhoneWindow>
);
const shown = () => screen.queryAllByRole('alert').map((toast) => toast.textContent);
const wait = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

test.each<[string, () => void, string, number]>([
  [
    'the message of an error rather than the given text',
    () => showErrorToast({ error: new Error('No slot'), message: 'Other' }),
    'No slot',
    2000,
  ],
  ['a default text for an error without a message', () => showErrorToast({ error: new Error('') }), 'Something went wrong', 2000],
  [
    'the given text if the error is not an Error object',
    () => showErrorToast({ error: 'No slot', message: 'Try later' }),
    'Try later',
    4000,
  ],
  ['the message of an error that is passed as the only argument', () => showErrorToast(new Error('No slot')), 'No slot', 4000],
  ['a default text for a success', () => showSuccessToast({}), 'success', 2000],
  ['a text with its own display time', () => showInfoToast({ message: 'Hi', options: { displayTime: 500 } }), 'Hi', 500],
])('a toast shows %s, and closes after its display time', (_name, show, text, time) => {
  render(host);
  act(show);
  expect(shown()).toEqual([text]);
  wait(time - 1);
  expect(shown()).toEqual([text]);
  wait(1);
  wait(1000);
  expect(shown()).toEqual([]);
});

test('a new toast replaces the old one and restarts the timer', () => {
  render(host);
  act(() => showInfoToast({ message: 'One' }));
  wait(1500);
  act(() => showInfoToast({ message: 'Two' }));
  wait(1500);
  expect(shown()).toEqual(['Two']);
});

test('a tap closes a toast', () => {
  render(host);
  act(() => showInfoToast({ message: 'One' }));
  fireEvent.click(screen.getByRole('alert'));
  wait(400);
  expect(shown()).toEqual([]);
});

test('toasts appear in the top modal, even if it opened before the app mounted its own toast host', () => {
  const modal = (
    <Modal visible>
      <span />
    </Modal>
  );
  const { rerender } = render(<PhoneWindow>{modal}</PhoneWindow>);
  const app = (isOpen: boolean) => (
    <PhoneWindow>
      {isOpen && modal}
      <ToastHost />
    </PhoneWindow>
  );
  rerender(app(true));
  act(() => showInfoToast({ message: 'Once' }));
  expect(shown()).toEqual(['Once']);
  expect(document.querySelector('[aria-modal]')?.textContent).toBe('Once');
  rerender(app(false));
  expect(shown()).toEqual(['Once']);
});
