import { useEffect, useState } from 'react';
import { AppState } from 'react-native';

import type { BannerItem } from '@/core/records/banner';
import { isVideoLink } from '@/core/texts';

/** Moves through stories: pictures by the clock, videos at their end. */
export function useStoryPlayer(stories: readonly BannerItem[], imageDuration: number, onClose: () => void) {
  const [index, setIndex] = useState(0);
  const [duration, setDuration] = useState(imageDuration);
  const [isLoading, setLoading] = useState(false);
  const [isPaused, setPaused] = useState(false);
  const [position, setPosition] = useState(0);
  const [videoLength, setVideoLength] = useState(0);

  const story = stories[index];
  const isVideo = isVideoLink(story?.img);
  const isLast = index >= stories.length - 1;

  const show = (next: number) => {
    setIndex(next);
    setDuration(imageDuration);
    setLoading(false);
    setPosition(0);
  };
  const showPrevious = () => index > 0 && show(index - 1);
  const showNext = () => (isLast ? onClose() : show(index + 1));

  // The last picture has its time from the start; the others wait for theirs to load.
  const isWaiting = isVideo || (isLoading && !isLast);
  useEffect(() => {
    if (isWaiting) return undefined;
    const timer = setTimeout(showNext, duration);
    return () => clearTimeout(timer);
    // A redraw must not give a picture more time.
    // oxlint-disable-next-line react/exhaustive-deps
  }, [index, isWaiting, duration]);

  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => {
      const hasLeft = state === 'background';
      setPaused(hasLeft);
      if (!hasLeft && isVideo && position) setDuration(videoLength - position * 1000);
    });
    return () => subscription.remove();
  }, [isVideo, position, videoLength]);

  return {
    index,
    story,
    isVideo,
    isLoading,
    isPaused,
    duration: isLoading ? undefined : duration,
    showPrevious,
    showNext,
    setLoading,
    setPosition,
    startVideo: (seconds: number) => {
      setVideoLength(seconds * 1000);
      setDuration(seconds * 1000);
      setLoading(false);
    },
  };
}
