import type { ImageProps } from 'expo-image';
import { useLayoutEffect, useState, type CSSProperties } from 'react';
import { StyleSheet, View } from 'react-native';

import { shippedFile } from '@/platform/shipped-file';

const FILL: CSSProperties = { position: 'absolute', inset: 0, width: '100%', height: '100%' };

function addressOf(source: ImageProps['source']): string | undefined {
  if (typeof source === 'number') return shippedFile(source).uri;
  if (typeof source === 'string') return source;
  const first = Array.isArray(source) ? source[0] : source;
  return first && typeof first === 'object' && 'uri' in first ? first.uri : undefined;
}

/** A browser caches pictures and shows them softly by itself: the kit's many layers would only delay a page. */
export function Picture({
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
  const uri = addressOf(source);
  const [brokenUri, setBrokenUri] = useState<string>();
  // Browsers don't tell when they begin; a cached picture could end before a later effect.
  useLayoutEffect(() => {
    if (uri) onLoadStart?.();
    // oxlint-disable-next-line react/exhaustive-deps -- once for each picture
  }, [uri]);
  return (
    <View {...props} style={[styles.frame, style]}>
      {/* A browser would frame what has not come, and show the picture before until the next one has. */}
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
            onError?.({ error: `No picture at ${uri}` });
            onLoadEnd?.();
          }}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ frame: { overflow: 'hidden' } });
