import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import type { VideoProps } from './types';

const FIT = { width: '100%', height: '100%', objectFit: 'contain' } as const;

/** Plays a video from a URL as soon as it can, scaled to fit its container. */
export function Video({ uri, isPaused = false, repeat, style, onLoad, onBuffer, onProgress, onEnd, onError }: VideoProps) {
  const element = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    const video = element.current;
    if (!video) return;
    if (isPaused) video.pause();
    else {
      video.play().catch(({ name }: Error) => {
        // Ignore the error that pause() causes while the video is still loading. Another play() would undo the pause.
        if (name === 'AbortError') return;
        // Browsers can block videos with sound until the customer has tapped or clicked. They rarely block muted videos.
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
        // Not the `loop` attribute, because the `ended` event would then never fire.
        onEnded={({ currentTarget: video }) => {
          onEnd?.();
          if (repeat) video.play().catch(() => undefined);
        }}
        onError={onError}
      />
    </View>
  );
}
