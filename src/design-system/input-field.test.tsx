import { act, fireEvent, render, screen } from '@testing-library/react';

import { InputField } from './input-field';
import { OTPInput } from './otp-input';

const text = () => (screen.getByRole('textbox') as HTMLInputElement).value;

test('a search field shows its value prop, or the typed text if there is none', () => {
  const onChangeText = jest.fn();
  const onSearchClear = jest.fn();
  const box = (value?: string) => <InputField type="search" value={value} onChangeText={onChangeText} onSearchClear={onSearchClear} />;
  const { rerender } = render(box());
  expect(screen.queryByTestId('clearSearch')).toBeNull();
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'prawn' } });
  expect(onChangeText).toHaveBeenCalledWith('prawn');
  expect(text()).toBe('prawn');

  rerender(box('crab'));
  expect(text()).toBe('crab');
  fireEvent.click(screen.getByTestId('clearSearch'));
  expect(onSearchClear).toHaveBeenCalledTimes(1);
  expect(onChangeText).toHaveBeenCalledTimes(1);
  expect(text()).toBe('crab');
  rerender(box(''));
  expect(text()).toBe('');
  expect(screen.queryByTestId('clearSearch')).toBeNull();
});

test('number fields convert the digits of other scripts to 0-9, and text fields keep them', () => {
  const onChangeText = jest.fn();
  render(<InputField type="phone_number" onChangeText={onChangeText} />);
  render(<InputField type="form" onChangeText={onChangeText} />);
  render(<OTPInput handleOTPChangeInParent={onChangeText} />);
  const [phone, name, code] = screen.getAllByRole('textbox') as [HTMLElement, HTMLElement, HTMLElement];
  fireEvent.change(phone, { target: { value: '٥٠1۹२௭' } });
  fireEvent.change(name, { target: { value: 'शाप २' } });
  fireEvent.change(code, { target: { value: '०४७१' } });
  expect(onChangeText.mock.calls).toEqual([['501927'], ['शाप २'], ['0471']]);
});

test('a read-only field opens its picker on tap and on Enter', () => {
  const onPress = jest.fn();
  render(<InputField type="form" label="City" value="Kochi" editable={false} onPress={onPress} />);
  fireEvent.click(screen.getByTestId('textInputPress'));
  expect(onPress).toHaveBeenCalledTimes(1);
  fireEvent.keyDown(screen.getByRole('textbox', { name: 'City' }), { key: 'Enter' });
  expect(onPress).toHaveBeenCalledTimes(2);
});

test('a password is hidden until the customer taps the button to show it', () => {
  render(<InputField type="form" label="Password" isPassword />);
  const field = screen.getByTestId('textInput');
  expect(field.getAttribute('type')).toBe('password');
  fireEvent.click(screen.getByTestId('showPassword'));
  expect(field.getAttribute('type')).not.toBe('password');
});

test('a field with auto-focus gets the focus after a short delay, unless it is unmounted by then', () => {
  jest.useFakeTimers();
  const { unmount } = render(<InputField type="phone_number" keyboardAutoFocus />);
  act(() => jest.advanceTimersByTime(100));
  expect(document.activeElement).toBe(screen.getByTestId('textInput'));
  unmount();
  render(<InputField type="search" keyboardAutoFocus />).unmount();
  expect(() => jest.runAllTimers()).not.toThrow();
  jest.useRealTimers();
});
