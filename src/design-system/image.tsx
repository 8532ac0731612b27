import { Image as CachedImage, type ImageProps as CachedImageProps } from 'expo-image';

import { getSize, getSizeWithHeaders } from './image-size';

export type ImageProps = CachedImageProps;

function NetworkImage(props: ImageProps) {
  return <CachedImage {...props} />;
}

/** A picture from the network, kept in a memory and a disk cache. */
export const Image = Object.assign(NetworkImage, {
  resizeMode: { contain: 'contain', cover: 'cover', stretch: 'stretch', center: 'center' },
  priority: { low: 'low', normal: 'normal', high: 'high' },
  /** Values of the `cachePolicy` property. */
  cacheControl: { none: 'none', disk: 'disk', memory: 'memory', memoryDisk: 'memory-disk' },
  preload: (sources: readonly { uri?: string }[]) =>
    CachedImage.prefetch(sources.flatMap(({ uri }) => (uri ? [uri] : []))),
  clearMemoryCache: () => CachedImage.clearMemoryCache(),
  clearDiskCache: () => CachedImage.clearDiskCache(),
  getSize,
  getSizeWithHeaders,
} as const);
