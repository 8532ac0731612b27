import { useEffect, useRef, type EffectCallback } from 'react';

/** Runs the work once in the life of a screen, whatever changes. */
export function useEffectOnce(work: EffectCallback): void {
  const first = useRef(work);
  useEffect(() => first.current(), []);
}
