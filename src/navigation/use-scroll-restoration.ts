import { useEffect, useRef, useState, type Ref } from 'react';
import type { View } from 'react-native';

/** Maximum number of frames for the restoration. A long list needs several frames to render its rows again. */
const MAX_FRAMES = 60;

const USER_EVENTS = ['pointerdown', 'wheel', 'keydown'];

/**
 * Scrolls all lists back to their saved positions. Repeats this for up to `MAX_FRAMES` frames, until the lists are long enough
 * again or the customer taps, scrolls or presses a key. Returns a function that cancels the restoration.
 */
function restore(positions: Map<HTMLElement, number>, onEnd: () => void): () => void {
  let frame = 0;
  let request = 0;
  const stop = () => {
    cancelAnimationFrame(request);
    for (const type of USER_EVENTS) window.removeEventListener(type, end, true);
  };
  const end = () => {
    stop();
    // Save the positions that the lists have reached. A list that has become shorter can't scroll to its previous position.
    for (const list of positions.keys()) positions.set(list, list.scrollTop);
    onEnd();
  };
  const step = () => {
    for (const [list, position] of positions) list.scrollTop = position;
    const isDone = [...positions].every(([list, position]) => Math.abs(list.scrollTop - position) < 1);
    frame += 1;
    if (isDone || frame > MAX_FRAMES) end();
    else request = requestAnimationFrame(step);
  };
  for (const type of USER_EVENTS) window.addEventListener(type, end, true);
  step();
  return stop;
}

/**
 * Restores the scroll positions of a screen when it gets the focus again. Only for the web, where a covered screen can lose its
 * size. Its long lists then remove their rows and lose their position. Returns the ref for the screen's root view.
 */
export function useScrollRestoration(isFocused: boolean): Ref<View> {
  const frame = useRef<View>(null);
  const [positions] = useState(() => new Map<HTMLElement, number>());
  useEffect(() => {
    const screen = frame.current as unknown as HTMLElement | null;
    if (!isFocused || !screen) return undefined;
    const savePosition = ({ target }: Event) => {
      if (target instanceof HTMLElement) positions.set(target, target.scrollTop);
    };
    for (const list of positions.keys()) if (!list.isConnected) positions.delete(list);
    const stop = restore(positions, () => screen.addEventListener('scroll', savePosition, true));
    return () => {
      stop();
      screen.removeEventListener('scroll', savePosition, true);
    };
  }, [isFocused, positions]);
  return frame;
}
