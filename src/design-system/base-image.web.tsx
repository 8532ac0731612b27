import type { ImageProps } from 'expo-image';
import { useLayoutEffect, useState, type CSSProperties } from 'react';
import { StyleSheet, View } from 'react-native';

import { getBundledFile } from '@/platform/bundled-file';

const FILL: CSSProperties = { position: 'absolute', inset: 0, width: '100%', height: '100%' };

function getUri(source: ImageProps['source']): string | undefined {
  if (typeof source === 'number') return getBundledFile(source).uri;
  if (typeof source === 'string') return source;
  const first = Array.isArray(source) ? source[0] : source;
  return first && typeof first === 'object' && 'uri' in first ? first.uri : undefined;
}

/** A plain <img>. Browsers cache images themselves, and the many elements of expo-image would slow down the screen. */
export function BaseImage({
  source,
  contentFit = 'cover',
  blurRadius,
  alt,
  accessibilityLabel,
  onLoadStart,
  onLoad,
  onLoadEnd,
  onError,
  style,
  ...props
}: ImageProps) {
  const uri = getUri(source);
  const [brokenUri, setBrokenUri] = useState<string>();
  // Browsers don't report when loading starts. useEffect() could run too late, after a cached image has already loaded.
  useLayoutEffect(() => {
    if (uri) onLoadStart?.();
    // oxlint-disable-next-line react/exhaustive-deps -- once for each image
  }, [uri]);
  return (
    <View {...props} style={[styles.frame, style]}>
      {/* Browsers would show a frame for a failed image. The key removes the previous image while the next one loads. */}
      {uri && uri !== brokenUri && (
        <img
          key={uri}
          src={uri}
          alt={accessibilityLabel ?? alt ?? ''}
          loading="lazy"
          style={{ ...FILL, objectFit: contentFit, filter: blurRadius ? `blur(${blurRadius}px)` : undefined }}
          onLoad={({ currentTarget: { naturalWidth: width, naturalHeight: height } }) => {
            onLoad?.({ cacheType: 'none', source: { url: uri, width, height, mediaType: null } });
            onLoadEnd?.();
          }}
          onError={() => {
            setBrokenUri(uri);
            onError?.({ error: `No image at ${uri}` });
            onLoadEnd?.();
          }}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ frame: { overflow: 'hidden' } });
