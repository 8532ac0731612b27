import { useEffect, useEffectEvent, useRef, useState } from 'react';

import type { MapCenter } from '@/features/location/map-provider-config';

export const SETTLING_MS = 1000;

export interface MapProviderProps {
  /** The map moves whenever a new centre is given. */
  center: MapCenter;
  /** Told the new centre after each move, the shopper's or the app's. */
  onMapDrag: (center: MapCenter) => void;
}

/**
 * While a map finds its first place it moves by itself, and those moves are no news. Where it stands
 * after that is: the shopper may have dragged it meanwhile.
 */
export function useMapMoves({ center, onMapDrag }: MapProviderProps) {
  const [isReady, setIsReady] = useState(false);
  const isSettled = useRef(false);
  const standing = useRef<MapCenter>(undefined);

  const settle = useEffectEvent(() => {
    isSettled.current = true;
    onMapDrag(standing.current ?? center);
  });
  useEffect(() => {
    if (!isReady) return undefined;
    const timer = setTimeout(settle, SETTLING_MS);
    return () => clearTimeout(timer);
  }, [isReady]);

  return {
    handleReady: () => setIsReady(true),
    handleMove(point: MapCenter): void {
      standing.current = point;
      if (isSettled.current) onMapDrag(point);
    },
  };
}
