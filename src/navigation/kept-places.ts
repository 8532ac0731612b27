import { useEffect, useRef, useState, type Ref } from 'react';
import type { View } from 'react-native';

/** A long list needs a few frames to draw its rows again. */
const MOST_FRAMES = 60;

/** Goes on until every list is long enough again; gives the way to stop it. */
function restore(places: Map<HTMLElement, number>, onEnd: () => void): () => void {
  let frame = 0;
  let request = 0;
  const step = () => {
    for (const [list, place] of places) list.scrollTop = place;
    const isDone = [...places].every(([list, place]) => Math.abs(list.scrollTop - place) < 1);
    frame += 1;
    if (isDone || frame > MOST_FRAMES) onEnd();
    else request = requestAnimationFrame(step);
  };
  step();
  return () => cancelAnimationFrame(request);
}

/**
 * In a browser a covered screen has no size. Long lists drop their rows then, and with them the place that they were
 * scrolled to: this keeps it for who comes back.
 */
export function useKeptPlaces(isFocused: boolean): Ref<View> {
  const frame = useRef<View>(null);
  const [places] = useState(() => new Map<HTMLElement, number>());
  useEffect(() => {
    const screen = frame.current as unknown as HTMLElement | null;
    if (!isFocused || !screen) return undefined;
    const keep = ({ target }: Event) => {
      if (target instanceof HTMLElement) places.set(target, target.scrollTop);
    };
    for (const list of places.keys()) if (!list.isConnected) places.delete(list);
    const stop = restore(places, () => screen.addEventListener('scroll', keep, true));
    return () => {
      stop();
      screen.removeEventListener('scroll', keep, true);
    };
  }, [isFocused, places]);
  return frame;
}
