import type { ImageProps as CachedImageProps } from 'expo-image';

import { getSize, getSizeWithHeaders } from './image-size';
import { Picture } from './picture';
import { pictureCache } from './picture-cache';

/** The kit warns of `resizeMode`; `contentFit` does its work. */
export type ImageProps = Omit<CachedImageProps, 'resizeMode'>;

const addressOf = (source: ImageProps['source']): string | undefined =>
  typeof source === 'object' && source !== null && 'uri' in source ? (source.uri ?? '') : undefined;

/**
 * Without an address it keeps its room, and nothing counts as failed. Long lists hand a picture's view on to their next
 * product, which would show the last one's until its own has come, and for good without one.
 */
function NetworkImage({ source, ...props }: ImageProps) {
  const address = addressOf(source);
  return <Picture recyclingKey={address} {...props} source={address === '' ? null : source} />;
}

/** A picture from the network, kept in a memory and a disk cache. */
export const Image = Object.assign(NetworkImage, {
  resizeMode: { contain: 'contain', cover: 'cover', stretch: 'stretch', center: 'center' },
  priority: { low: 'low', normal: 'normal', high: 'high' },
  /** Values of the `cachePolicy` property. */
  cacheControl: { none: 'none', disk: 'disk', memory: 'memory', memoryDisk: 'memory-disk' },
  preload: (sources: readonly { uri?: string }[]) => pictureCache.preload(sources.flatMap(({ uri }) => (uri ? [uri] : []))),
  clearMemoryCache: pictureCache.clearMemory,
  clearDiskCache: pictureCache.clearDisk,
  getSize,
  getSizeWithHeaders,
} as const);
