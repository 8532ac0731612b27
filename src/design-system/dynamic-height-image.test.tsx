import { act, render } from '@testing-library/react';

import { DynamicHeightImage } from './dynamic-height-image';
import { Image } from './image';

test('an image takes its height from its current source, not from a delayed response for the previous source', () => {
  const asked = jest.spyOn(Image, 'getSize').mockReturnValue();
  const answer = (uri: string, width: number, height: number) =>
    act(() => asked.mock.calls.find(([address]) => address === uri)?.[1](width, height));
  const { container, rerender } = render(<DynamicHeightImage source={{ uri: '/a' }} />);
  const ratio = () => [...container.querySelectorAll<HTMLElement>('*')].map(({ style }) => style.aspectRatio).find(Boolean);
  expect(ratio()).toBeUndefined();
  answer('/a', 200, 100);
  expect(ratio()).toBe('2');

  rerender(<DynamicHeightImage source={{ uri: '/b' }} fallbackAspectRatio={3.15} />);
  expect(ratio()).toBe('3.15');
  answer('/a', 500, 100);
  answer('/b', 0, 0);
  expect(ratio()).toBe('3.15');
  answer('/b', 100, 100);
  expect(ratio()).toBe('1');

  rerender(<DynamicHeightImage source={{ uri: '' }} />);
  expect(container.childElementCount).toBe(0);
});
