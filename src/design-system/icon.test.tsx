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

test("icons come from the app's own font, or from Ionicons if requested or if the app's font lacks the icon", () => {
  expect(draw({ name: 'heart' }).fontFamily).toBe('icomoon');
  expect(draw({ name: 'close-circle', showIconFromIonic: true }).fontFamily).toBe('Ionicons');
  expect(draw({ name: 'chevron-forward-outline' }).fontFamily).toBe('Ionicons');
  expect(draw({ name: 'no such icon' }).text).toBe('');
  expect(draw({ name: 'constructor' }).text).toBe('');
  const undrawn = Object.values(CustomIconNames).filter((name) => draw({ name }).fontFamily !== 'icomoon');
  expect(undrawn).toEqual([]);
});

test('a style can change the colour and size of an icon, but not its font', () => {
  const style = { fontFamily: 'Orkney', fontSize: 20, color: 'red' };
  expect(draw({ name: 'heart', style })).toMatchObject({ fontFamily: 'icomoon', fontSize: '20px', color: 'rgb(255, 0, 0)' });
});
