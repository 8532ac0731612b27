import { useEffect, useEffectEvent, useRef, useState } from 'react';

import type { MapCenter } from '@/features/location/map-provider-config';

export const SETTLING_MS = 1000;

export interface MapProviderProps {
  /** The map moves to this point each time a new object is passed. */
  center: MapCenter;
  /** Called with the centre when the map has loaded and after each drag, on some maps also after a change of `center`. */
  onMapDrag: (center: MapCenter) => void;
}

/** The centre of the map after its last move, and the `center` prop at that time. */
interface LastMove {
  centerProp: MapCenter;
  point: MapCenter;
}

/**
 * Reports the moves of a map. A map moves by itself while it loads, so the first moves are ignored. Once the map has settled, its
 * centre is reported in any case, because the customer may have dragged the map meanwhile.
 */
export function useMapMoves({ center, onMapDrag }: MapProviderProps) {
  const [isReady, setIsReady] = useState(false);
  const isSettled = useRef(false);
  const lastMove = useRef<LastMove>(undefined);
  const [restored, setRestored] = useState<LastMove>();

  const settle = useEffectEvent(() => {
    isSettled.current = true;
    onMapDrag(lastMove.current?.point ?? center);
  });
  useEffect(() => {
    if (!isReady) return undefined;
    const timer = setTimeout(settle, SETTLING_MS);
    return () => clearTimeout(timer);
  }, [isReady]);

  return {
    /** The centre to pass to the map. If the map page restarts, this is the point that the customer has marked, not the initial one. */
    mapCenter: restored?.centerProp === center ? restored.point : center,
    handleReady(): void {
      setIsReady(true);
      setRestored(lastMove.current);
    },
    handleMove(point: MapCenter): void {
      lastMove.current = { centerProp: center, point };
      if (isSettled.current) onMapDrag(point);
    },
  };
}
