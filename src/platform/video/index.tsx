import { VideoView, useVideoPlayer } from 'expo-video';
import { useEffect, useRef } from 'react';

import type { VideoProps } from './types';

/** Plays a video from a URL as soon as it can, scaled to fit its container. */
export function Video({ uri, isPaused = false, repeat = false, style, ...handlers }: VideoProps) {
  const latest = useRef(handlers);
  useEffect(() => {
    latest.current = handlers;
  });

  const player = useVideoPlayer(uri, (created) => {
    created.timeUpdateEventInterval = 0.5;
    created.bufferOptions = { preferredForwardBufferDuration: 50, minBufferForPlayback: 5 };
    created.loop = repeat;
  });
  useEffect(() => {
    if (isPaused) player.pause();
    else player.play();
  }, [player, isPaused]);

  useEffect(() => {
    const subscriptions = [
      player.addListener('sourceLoad', ({ duration, availableVideoTracks: [track] }) => {
        // On iOS, a track may have no size, although the types say it does.
        const { width, height } = track?.size ?? { width: 0, height: 0 };
        latest.current.onLoad?.({ duration, aspectRatio: width / height || 16 / 9 });
      }),
      player.addListener('statusChange', ({ status }) => {
        if (status === 'error') latest.current.onError?.();
        else latest.current.onBuffer?.(status === 'loading');
      }),
      player.addListener('timeUpdate', ({ currentTime }) => latest.current.onProgress?.(currentTime)),
      player.addListener('playToEnd', () => latest.current.onEnd?.()),
    ];
    // The player starts loading before the listeners are added, so report its current state.
    latest.current.onBuffer?.(player.status === 'loading');
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, [player]);

  return <VideoView player={player} style={style} contentFit="contain" nativeControls={false} />;
}
