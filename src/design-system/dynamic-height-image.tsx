/*
 * Shows an image at the full width of its parent, with a height that follows from its aspect
 * ratio. The hook measures the source and returns the fallback until a ratio for that very source
 * is known.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { getBundledFile } from '@/platform/bundled-file';

import { Image, type ImageProps } from './image';

interface DynamicHeightImageProps extends Omit<ImageProps, 'source'> {
  source: number | { uri?: string } | null | undefined;
  /** Width divided by height, used until the size of the image is known. */
  fallbackAspectRatio?: number;
}

export function DynamicHeightImage({ source, fallbackAspectRatio = 0, style, ...props }: DynamicHeightImageProps) {
  const aspectRatio = useAspectRatio(source, fallbackAspectRatio);
  // A ratio of 0, the default fallback, renders nothing until the size is known. An image of 200
  // by 100 then gets the ratio 2, so it is 150 high at a width of 300.
  if (!aspectRatio) return null;
  return (
    <View style={styles.box}>
      <Image {...props} source={source} style={[styles.image, { aspectRatio }, style]} />
    </View>
  );
}

function useAspectRatio(source: DynamicHeightImageProps['source'], fallback: number): number {
  // The effect depends on the URL, because parents pass a new `source` object with each render.
  const image = typeof source === 'number' ? source : source?.uri;
  // Stored together with its image, so that the render right after a source change doesn't use the
  // old ratio.
  const [measured, setMeasured] = useState<{ image: typeof image; ratio: number }>();
  useEffect(() => {
    let isCurrent = true;
    const saveRatio = (width: number, height: number) => {
      // A zero width or height would give a ratio of 0, Infinity or NaN.
      if (isCurrent && width > 0 && height > 0) setMeasured({ image, ratio: width / height });
    };
    if (typeof image === 'number') {
      const size = getBundledFile(image);
      saveRatio(size.width, size.height);
    } else if (image) {
      Image.getSize(image, saveRatio);
    }
    // Makes a late answer for the previous image harmless.
    return () => {
      isCurrent = false;
    };
  }, [image]);
  return measured && measured.image === image ? measured.ratio : fallback;
}

const styles = StyleSheet.create({
  box: { width: '100%' },
  image: { width: '100%' },
});
