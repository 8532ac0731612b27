import type { ImageProps as CachedImageProps } from 'expo-image';

import { getSize, getSizeWithHeaders } from './image-size';
import { BaseImage } from './base-image';
import { imageCache } from './image-cache';

/** expo-image warns about `resizeMode`. Use `contentFit` instead. */
export type ImageProps = Omit<CachedImageProps, 'resizeMode'>;

const getUrl = (source: ImageProps['source']): string | undefined =>
  typeof source === 'object' && source !== null && 'uri' in source ? (source.uri ?? '') : undefined;

/**
 * An image without a URL keeps its size and reports no error.
 * Long lists reuse image views for other products. Without `recyclingKey`, a view would show the previous product's image
 * until the new image has loaded. If the new product has no image, iOS would keep showing the previous one.
 */
function NetworkImage({ source, ...props }: ImageProps) {
  const url = getUrl(source);
  return <BaseImage recyclingKey={url} {...props} source={url === '' ? null : source} />;
}

/** An image from the network. By default, it is cached on disk. */
export const Image = Object.assign(NetworkImage, {
  resizeMode: { contain: 'contain', cover: 'cover', stretch: 'stretch', center: 'center' },
  priority: { low: 'low', normal: 'normal', high: 'high' },
  /** Values of the `cachePolicy` property. */
  cacheControl: { none: 'none', disk: 'disk', memory: 'memory', memoryDisk: 'memory-disk' },
  preload: (sources: readonly { uri?: string }[]) => imageCache.preload(sources.flatMap(({ uri }) => (uri ? [uri] : []))),
  clearMemoryCache: imageCache.clearMemory,
  clearDiskCache: imageCache.clearDisk,
  getSize,
  getSizeWithHeaders,
} as const);
