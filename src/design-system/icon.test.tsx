import { render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';

import { Icon } from './icon';
import { CustomIconNames } from './icon-names';

function renderIcon(props: ComponentProps<typeof Icon>) {
  const { unmount } = render(<Icon testID="icon" {...props} />);
  const element = screen.getByTestId('icon');
  const { fontFamily, fontSize, color } = getComputedStyle(element);
  const result = { text: element.textContent ?? '', fontFamily, fontSize, color };
  unmount();
  return result;
}

test("icons come from the app's own font, or from Ionicons if requested or if the app's font lacks the icon", () => {
  expect(renderIcon({ name: 'heart' }).fontFamily).toBe('icomoon');
  expect(renderIcon({ name: 'close-circle', showIconFromIonic: true }).fontFamily).toBe('Ionicons');
  expect(renderIcon({ name: 'chevron-forward-outline' }).fontFamily).toBe('Ionicons');
  expect(renderIcon({ name: 'no such icon' }).text).toBe('');
  expect(renderIcon({ name: 'constructor' }).text).toBe('');
  const missing = Object.values(CustomIconNames).filter((name) => renderIcon({ name }).fontFamily !== 'icomoon');
  expect(missing).toEqual([]);
});

test('a style can change the colour and size of an icon, but not its font', () => {
  const style = { fontFamily: 'Orkney', fontSize: 20, color: 'red' };
  expect(renderIcon({ name: 'heart', style })).toMatchObject({ fontFamily: 'icomoon', fontSize: '20px', color: 'rgb(255, 0, 0)' });
});
