import { render, screen } from '@testing-library/react';

import { Image, type ImageProps } from './image';

const mockKeys: ImageProps['recyclingKey'][] = [];
jest.mock('./base-image', () => {
  const { BaseImage } = jest.requireActual('./base-image');
  return {
    BaseImage: (props: ImageProps) => {
      mockKeys.push(props.recyclingKey);
      return <BaseImage {...props} />;
    },
  };
});

test('an image view that is reused for another product does not keep the old image', () => {
  const show = (uri?: string) => <Image source={{ uri }} alt="product" />;
  const { rerender } = render(show('https://shop.test/prawns.png'));
  const prawns = screen.getByAltText('product');
  rerender(show('https://shop.test/trout.png'));
  expect(screen.getByAltText('product')).not.toBe(prawns);
  rerender(show());
  expect(screen.queryByAltText('product')).toBeNull();
  // expo-image clears its native view when `recyclingKey` changes.
  expect(mockKeys).toEqual(['https://shop.test/prawns.png', 'https://shop.test/trout.png', '']);
});
