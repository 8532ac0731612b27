import { useEffect, useRef, useState, type Ref } from 'react';
import type { View } from 'react-native';

/** A long list needs a few frames to render its rows again. */
const MOST_FRAMES = 60;

const ACTS = ['pointerdown', 'wheel', 'keydown'];

/**
 * Scrolls all lists back to their position, in each frame until they are long enough again or the customer does something.
 * Returns a function that stops it.
 */
function restore(places: Map<HTMLElement, number>, onEnd: () => void): () => void {
  let frame = 0;
  let request = 0;
  const stop = () => {
    cancelAnimationFrame(request);
    for (const act of ACTS) window.removeEventListener(act, end, true);
  };
  const end = () => {
    stop();
    // A list that is shorter than before has a new position.
    for (const list of places.keys()) places.set(list, list.scrollTop);
    onEnd();
  };
  const step = () => {
    for (const [list, place] of places) list.scrollTop = place;
    const isDone = [...places].every(([list, place]) => Math.abs(list.scrollTop - place) < 1);
    frame += 1;
    if (isDone || frame > MOST_FRAMES) end();
    else request = requestAnimationFrame(step);
  };
  for (const act of ACTS) window.addEventListener(act, end, true);
  step();
  return stop;
}

/**
 * Keeps the scroll positions of a screen on the web. Covered screens have no size there, so long lists remove their rows and
 * lose their position. Returns the ref for the screen's root view.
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
