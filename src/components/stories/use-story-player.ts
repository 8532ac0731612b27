import { useEffect, useRef, useState } from 'react';
import { AppState } from 'react-native';

import type { BannerItem } from '@/core/records/banner';
import { isVideoLink } from '@/core/texts';

/** Plays the stories one after the other: an image for a fixed time, a video until its end. */
export function useStoryPlayer(stories: readonly BannerItem[], imageDuration: number, onClose: () => void) {
  const [index, setIndex] = useState(0);
  const [duration, setDuration] = useState(imageDuration);
  const [isLoading, setLoading] = useState(false);
  const [isPaused, setPaused] = useState(false);
  // Length and position of the video in milliseconds. In a ref, so that the frequent changes of the position don't cause re-renders.
  const video = useRef({ length: 0, position: 0 });

  const story = stories[index];
  const isVideo = isVideoLink(story?.img);
  const isLast = index >= stories.length - 1;

  const show = (next: number) => {
    setIndex(next);
    setDuration(imageDuration);
    setLoading(false);
    video.current.position = 0;
  };
  const showPrevious = () => index > 0 && show(index - 1);
  const showNext = () => (isLast ? onClose() : show(index + 1));

  // The timer of an image starts when the image has loaded. For the last image, it starts at once. Otherwise, the stories would stay
  // open if the last image never loads.
  const isWaiting = isVideo || (isLoading && !isLast);
  useEffect(() => {
    if (isWaiting) return undefined;
    const timer = setTimeout(showNext, duration);
    return () => clearTimeout(timer);
    // A re-render must not restart the timer.
    // oxlint-disable-next-line react/exhaustive-deps
  }, [index, isWaiting, duration]);

  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => {
      const hasLeft = state === 'background';
      setPaused(hasLeft);
      const { length, position } = video.current;
      if (!hasLeft && isVideo && position) setDuration(length - position);
    });
    return () => subscription.remove();
  }, [isVideo]);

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
    setPosition: (seconds: number) => {
      video.current.position = seconds * 1000;
    },
    startVideo: (seconds: number) => {
      video.current.length = seconds * 1000;
      setDuration(seconds * 1000);
    },
  };
}
