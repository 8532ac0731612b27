import { useEffect, useRef, useState } from 'react';

import { MapPage } from '@/components/leaflet-view/map-page';
import { staticFile } from '@/core/static-files';
import { getRoutePath } from '@/core/texts';
import { DEFAULT_ATTRIBUTION, DEFAULT_TILE_LAYER } from '@/features/location/map-provider-config';
import type { HtmlWebViewHandle } from '@/platform/html-web-view/types';
import { useKlvMapTileLayerOptions } from '@/state/app-init';
import type { RiderInfo } from '@/state/rider-location';

import page from '../../../assets/maps/tile-map.json';

type Point = [latitude: number, longitude: number];

const ICONS = {
  rider: { url: staticFile('images/mobile/order-tracking/rider-top-view.png'), size: [42, 42], anchor: [25, 35] },
  store: { url: staticFile('images/mobile/icons/store.png'), size: [30, 30], anchor: [22, 29] },
  home: { url: staticFile('images/mobile/map-marker-black.svg'), size: [30, 30], anchor: [22, 29] },
};
const LABEL = 'Order will be delivered here';
const ATTRIBUTION = `${DEFAULT_ATTRIBUTION}, <a href="https://leafletjs.com">Leaflet</a>`;

/** Returns the valid points of the route. Anything else in the text must not reach the map. */
function readRoute(text: string): Point[] {
  const path = getRoutePath(text);
  const points = (Array.isArray(path) ? path : []).map((point): number[] => (Array.isArray(point) ? point.slice(0, 2).map(Number) : []));
  return points.filter((point): point is Point => point.length === 2 && point.every(Number.isFinite));
}

/** Returns the data for the map. It includes the store until the rider has left it. */
function readScene({ location, hubCoords, deliveryStatus, route }: RiderInfo = {}) {
  return {
    store: hubCoords && !deliveryStatus ? [hubCoords.latitude, hubCoords.longitude] : null,
    rider: location ? { point: [location.latitude, location.longitude], bearing: location.bearing ?? 0 } : null,
    route: route ? readRoute(route) : null,
  };
}

interface Props {
  userLatLng: Point;
  riderInfo: RiderInfo | undefined;
  /** True for a map that the customer can't move, with only the rider and the delivery address. */
  isFixed?: boolean;
  /** Height of the lower part that another view covers, in points. */
  covered?: number;
}

/** Map with the rider on the way from the store to the delivery address. */
export function RiderMap({ userLatLng, riderInfo, isFixed = false, covered = 0 }: Props) {
  const map = useRef<HtmlWebViewHandle>(null);
  /** Counts how often the map page has loaded. Each load starts with an empty map. */
  const [loadCount, setLoadCount] = useState(0);
  const tiles = useKlvMapTileLayerOptions()?.url || DEFAULT_TILE_LAYER;

  useEffect(() => {
    if (loadCount) map.current?.call('liveMap.show', { covered, ...readScene(riderInfo) });
  }, [loadCount, riderInfo, covered]);

  function open(): void {
    const options = { home: userLatLng, isFixed, icons: ICONS, label: isFixed ? '' : LABEL };
    map.current?.call('liveMap.open', { ...options, tiles, attribution: ATTRIBUTION });
    setLoadCount((count) => count + 1);
  }
  return <MapPage ref={map} html={page} onMessage={({ msg }) => msg === 'MAP_READY' && open()} />;
}
