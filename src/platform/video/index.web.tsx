import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import type { VideoProps } from './types';

const FIT = { width: '100%', height: '100%', objectFit: 'contain' } as const;

/** Plays a video from the network as soon as it can, fitted into its room. */
export function Video({ uri, isPaused = false, repeat, style, onLoad, onBuffer, onProgress, onEnd, onError }: VideoProps) {
  const element = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    const video = element.current;
    if (!video) return;
    if (isPaused) video.pause();
    else {
      video.play().catch(() => {
        // A browser plays sound only after a press; without sound it plays at any time.
        video.muted = true;
        video.play().catch(() => undefined);
      });
    }
  }, [uri, isPaused]);

  return (
    <View style={StyleSheet.flatten(style)}>
      <video
        ref={element}
        src={uri}
        playsInline
        style={FIT}
        onLoadedMetadata={({ currentTarget: video }) =>
          onLoad?.({ duration: video.duration, aspectRatio: video.videoWidth / video.videoHeight || 16 / 9 })
        }
        onWaiting={() => onBuffer?.(true)}
        onPlaying={() => onBuffer?.(false)}
        onTimeUpdate={({ currentTarget: video }) => onProgress?.(video.currentTime)}
        // A browser that repeats by itself says nothing of the end.
        onEnded={({ currentTarget: video }) => {
          onEnd?.();
          if (repeat) video.play().catch(() => undefined);
        }}
        onError={onError}
      />
    </View>
  );
}
