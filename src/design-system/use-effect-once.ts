import { useEffect, useRef, type EffectCallback } from 'react';

/** Runs the effect only once, when the component mounts. */
export function useEffectOnce(work: EffectCallback): void {
  const first = useRef(work);
  useEffect(() => first.current(), []);
}
