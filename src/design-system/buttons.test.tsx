import { fireEvent, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';

import { Button } from './buttons';

type ButtonProps = ComponentProps<typeof Button>;

const styleOf = (element: HTMLElement) => getComputedStyle(element);
const green = 'rgb(60, 128, 49)';
const gray = 'rgb(189, 189, 189)';
const red = 'rgb(255, 0, 0)';
const white = 'rgb(255, 255, 255)';

test.each<[string, Partial<ButtonProps>, Partial<CSSStyleDeclaration>, string]>([
  ['a filled button has the accent colour as its background', { accentColor: 'red' }, { backgroundColor: red, opacity: '' }, white],
  [
    'a disabled filled button is dimmed and ignores the accent colour',
    { accentColor: 'red', disabled: true },
    { backgroundColor: green, opacity: '0.5' },
    white,
  ],
  [
    'an outlined button has the accent colour in its border and title',
    { type: 'outline', accentColor: 'red' },
    { borderTopColor: 'rgba(255,0,0,1.00)' },
    red,
  ],
  [
    'a disabled outlined button has a grey border and title',
    { type: 'outline', disabled: true },
    { borderTopColor: 'rgba(189,189,189,1.00)', opacity: '' },
    gray,
  ],
  ['a clear button has a transparent background and a green title', { type: 'clear' }, { backgroundColor: 'rgba(0, 0, 0, 0)' }, green],
  ['a disabled clear button has a grey title', { type: 'clear', disabled: true }, { opacity: '' }, gray],
])('%s', (_name, props, container, titleColor) => {
  for (const size of ['small', 'large'] as const) {
    const { unmount } = render(<Button {...({ size, title: 'Add', ...props } as ButtonProps)} />);
    const style = styleOf(screen.getByRole('button'));
    for (const name of Object.keys(container) as (keyof CSSStyleDeclaration)[]) {
      expect([name, style[name]]).toEqual([name, container[name]]);
    }
    expect(styleOf(screen.getByText('Add')).color).toBe(titleColor);
    unmount();
  }
});

test('button titles are in upper case, except on clear buttons, on large buttons with an icon, and with disableTextTransform', () => {
  const caseOf = (props: Partial<ButtonProps>) => {
    const { unmount } = render(<Button {...({ size: 'large', title: 'Add', ...props } as ButtonProps)} />);
    const { textTransform } = styleOf(screen.getByText('Add'));
    unmount();
    return textTransform;
  };
  expect(caseOf({})).toBe('uppercase');
  expect(caseOf({ size: 'small', icon: 'bell' })).toBe('uppercase');
  expect(caseOf({ icon: 'bell' })).toBe('none');
  expect(caseOf({ type: 'clear' })).toBe('none');
  expect(caseOf({ titleStyle: { textTransform: 'capitalize' }, disableTextTransform: true })).toBe('none');
  expect(caseOf({ title: '', leftText: 'Add', disableTextTransform: true })).toBe('none');
  expect(caseOf({ title: '', rightText: 'Add', disableTextTransform: true })).toBe('capitalize');
});

test('button titles are centred, and left and right texts are aligned to their side', () => {
  render(
    <>
      <Button size="small" title="Small" />
      <Button size="large" title="Large" />
      <Button size="large" leftText="Left" rightText="Right" />
    </>,
  );
  const sides = ['Small', 'Large', 'Left', 'Right'].map((text) => styleOf(screen.getByText(text)).textAlign);
  expect(sides).toEqual(['center', 'center', 'left', 'right']);
});

test('a disabled button ignores taps', () => {
  const onPress = jest.fn();
  const { rerender } = render(<Button size="small" title="Add" onPress={onPress} />);
  fireEvent.click(screen.getByRole('button', { name: 'Add' }));
  expect(onPress).toHaveBeenCalledTimes(1);

  rerender(<Button size="small" title="Add" onPress={onPress} disabled />);
  fireEvent.click(screen.getByRole('button', { name: 'Add' }));
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('a button without a size renders nothing', () => {
  render(<Button {...({ title: 'Add' } as ButtonProps)} />);
  expect(screen.queryByRole('button')).toBeNull();
});
