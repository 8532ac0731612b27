import type { ImageProps as CachedImageProps } from 'expo-image';

import { getSize, getSizeWithHeaders } from './image-size';
import { Picture } from './picture';
import { pictureCache } from './picture-cache';

/** The kit warns of `resizeMode`; `contentFit` does its work. */
export type ImageProps = Omit<CachedImageProps, 'resizeMode'>;

const hasNoAddress = (source: ImageProps['source']): boolean =>
  typeof source === 'object' && source !== null && 'uri' in source && !source.uri;

/** Without an address it keeps its room, and nothing counts as failed. */
function NetworkImage({ source, ...props }: ImageProps) {
  return <Picture {...props} source={hasNoAddress(source) ? null : source} />;
}

/** A picture from the network, kept in a memory and a disk cache. */
export const Image = Object.assign(NetworkImage, {
  resizeMode: { contain: 'contain', cover: 'cover', stretch: 'stretch', center: 'center' },
  priority: { low: 'low', normal: 'normal', high: 'high' },
  /** Values of the `cachePolicy` property. */
  cacheControl: { none: 'none', disk: 'disk', memory: 'memory', memoryDisk: 'memory-disk' },
  preload: (sources: readonly { uri?: string }[]) =>
    pictureCache.preload(sources.flatMap(({ uri }) => (uri ? [uri] : []))),
  clearMemoryCache: pictureCache.clearMemory,
  clearDiskCache: pictureCache.clearDisk,
  getSize,
  getSizeWithHeaders,
} as const);
