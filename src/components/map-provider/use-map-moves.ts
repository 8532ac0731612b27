import { useEffect, useEffectEvent, useRef, useState } from 'react';

import type { MapCenter } from '@/features/location/map-provider-config';

export const SETTLING_MS = 1000;

export interface MapProviderProps {
  /** The map moves whenever a new centre is given. */
  center: MapCenter;
  /** Told the new centre after each move, the shopper's or the app's. */
  onMapDrag: (center: MapCenter) => void;
}

/** The point that a map stands at, and the centre that it was given before. */
interface Standing {
  given: MapCenter;
  point: MapCenter;
}

/**
 * While a map finds its first place it moves by itself, and those moves are no news. Where it stands
 * after that is: the shopper may have dragged it meanwhile.
 */
export function useMapMoves({ center, onMapDrag }: MapProviderProps) {
  const [isReady, setIsReady] = useState(false);
  const isSettled = useRef(false);
  const standing = useRef<Standing>(undefined);
  const [left, setLeft] = useState<Standing>();

  const settle = useEffectEvent(() => {
    isSettled.current = true;
    onMapDrag(standing.current?.point ?? center);
  });
  useEffect(() => {
    if (!isReady) return undefined;
    const timer = setTimeout(settle, SETTLING_MS);
    return () => clearTimeout(timer);
  }, [isReady]);

  return {
    /** Where the map belongs: a page that began anew would show the first place again, not the one that the shopper has marked. */
    place: left?.given === center ? left.point : center,
    handleReady(): void {
      setIsReady(true);
      setLeft(standing.current);
    },
    handleMove(point: MapCenter): void {
      standing.current = { given: center, point };
      if (isSettled.current) onMapDrag(point);
    },
  };
}
