import { useEffect, useState } from 'react';

import { Image } from '@/design-system/image';

/** Milliseconds after which the popup can be closed if its image is still loading, even if the props don't allow closing it. */
const MAX_WAIT_MS = 3000;

/** "late" means that the image is still loading after `MAX_WAIT_MS`. The ratio is the width divided by the height. */
type ImageStatus = { state: 'loading' | 'late' | 'failed' } | { state: 'ready'; ratio: number };

/** Loads the size of an image. Returns the loading state and, once the size is known, the aspect ratio. */
export function useImageStatus(uri: string, onError?: () => void): ImageStatus {
  const [status, setStatus] = useState<ImageStatus>({ state: 'loading' });
  useEffect(() => {
    let isCurrent = true;
    const timer = setTimeout(() => setStatus({ state: 'late' }), MAX_WAIT_MS);
    function settle(next: ImageStatus): void {
      clearTimeout(timer);
      if (isCurrent) setStatus(next);
    }
    Image.getSize(
      uri,
      (width, height) => settle({ state: 'ready', ratio: width / height }),
      () => {
        settle({ state: 'failed' });
        onError?.();
      },
    );
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
    // Callers pass a new `onError` with every render, which must not reload the image.
    // oxlint-disable-next-line react/exhaustive-deps
  }, [uri]);
  return status;
}
