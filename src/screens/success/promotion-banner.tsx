import { useEffect, useState, type ComponentProps } from 'react';

import { Banner } from '@/components/banner/banner';
import { Image } from '@/design-system/image';

/** Returns the size of an image, such as "900x300", or "" if it can't be loaded. Returns undefined while loading and without a `uri`. */
export function useImageSize(uri: string): string | undefined {
  const [size, setSize] = useState<string>();
  useEffect(() => {
    const onSize = (width: number, height: number) => setSize(`${width}x${height}`);
    if (uri) Image.getSize(uri, onSize, () => setSize(''));
  }, [uri]);
  return size;
}

interface PromotionBannerProps extends Omit<ComponentProps<typeof Banner>, 'aspectRatio' | 'contentFit'> {
  /** Such as "900x300". An empty string if the image can't be loaded: then there is no banner. */
  imageSize: string;
}

/**
 * Banner that keeps its initial height. Otherwise, the buttons below it would move when its image loads, and customers could tap
 * the wrong one.
 */
export function PromotionBanner({ imageSize, ...banner }: PromotionBannerProps) {
  const [aspectRatio] = useState(imageSize);
  return aspectRatio ? <Banner {...banner} aspectRatio={aspectRatio} contentFit="contain" /> : null;
}
