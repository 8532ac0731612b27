import { Image, type ImageProps } from 'react-native';

import { getSize, getSizeWithHeaders } from './image-size';

function BundledImage(props: ImageProps) {
  return <Image {...props} />;
}

/** An image that is bundled with the app. */
export const LocalImage = Object.assign(BundledImage, {
  resizeMode: { contain: 'contain', cover: 'cover', stretch: 'stretch', center: 'center' },
  getSize,
  getSizeWithHeaders,
} as const);
