/*
 * Checks which aspect ratio the image uses while sizes arrive late, in the wrong order or as zero.
 */
import { act, render } from '@testing-library/react';

import { DynamicHeightImage } from './dynamic-height-image';
import { Image } from './image';

test('an image takes its height from its current source, not from a delayed response for the previous source', () => {
  // The mock never answers by itself, so the test decides when each size arrives.
  const getSize = jest.spyOn(Image, 'getSize').mockReturnValue();
  // Calls the success callback that the component passed for this URL.
  const respond = (uri: string, width: number, height: number) =>
    act(() => getSize.mock.calls.find(([url]) => url === uri)?.[1](width, height));
  const { container, rerender } = render(<DynamicHeightImage source={{ uri: '/a' }} />);
  const ratio = () => [...container.querySelectorAll<HTMLElement>('*')].map(({ style }) => style.aspectRatio).find(Boolean);
  expect(ratio()).toBeUndefined();
  respond('/a', 200, 100);
  expect(ratio()).toBe('2');

  rerender(<DynamicHeightImage source={{ uri: '/b' }} fallbackAspectRatio={3.15} />);
  expect(ratio()).toBe('3.15');
  // Neither response may count: the first belongs to the old source, and the second has no usable
  // size.
  respond('/a', 500, 100);
  respond('/b', 0, 0);
  expect(ratio()).toBe('3.15');
  respond('/b', 100, 100);
  respond('/a', 500, 100);
  expect(ratio()).toBe('1');

  rerender(<DynamicHeightImage source={{ uri: '' }} />);
  expect(container.childElementCount).toBe(0);
});
