import { render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';

import { Icon } from './icon';
import { CustomIconNames } from './icon-names';

function draw(props: ComponentProps<typeof Icon>) {
  const { unmount } = render(<Icon testID="icon" {...props} />);
  const element = screen.getByTestId('icon');
  const { fontFamily, fontSize, color } = getComputedStyle(element);
  const drawn = { text: element.textContent ?? '', fontFamily, fontSize, color };
  unmount();
  return drawn;
}

test('the app font comes first, Ionicons on demand and for all other names', () => {
  expect(draw({ name: 'heart' }).fontFamily).toBe('icomoon');
  expect(draw({ name: 'close-circle', showIconFromIonic: true }).fontFamily).toBe('Ionicons');
  expect(draw({ name: 'chevron-forward-outline' }).fontFamily).toBe('Ionicons');
  expect(draw({ name: 'no such icon' }).text).toBe('');
  expect(draw({ name: 'constructor' }).text).toBe('');
  const undrawn = Object.values(CustomIconNames).filter((name) => draw({ name }).fontFamily !== 'icomoon');
  expect(undrawn).toEqual([]);
});

test('a style may carry colour and size, never the font', () => {
  const style = { fontFamily: 'Orkney', fontSize: 20, color: 'red' };
  expect(draw({ name: 'heart', style })).toMatchObject({ fontFamily: 'icomoon', fontSize: '20px', color: 'rgb(255, 0, 0)' });
});
