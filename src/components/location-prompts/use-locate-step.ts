import { useState } from 'react';

import { Analytics } from '@/analytics/analytics';
import { logSentry } from '@/core/crash-log';
import { to } from '@/core/result';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import type { MapCenter } from '@/features/location/map-provider-config';
import { getCurrentLocation } from '@/features/location/position';

import { getLocationObstacle, type LocationObstacle } from './location-obstacle-popup';
import { useVisitToSettings } from './open-system-settings';

const { map } = Analytics.onboarding;

/** Finds the phone, and keeps what stands in the way. `flow` names the road that the shopper is on. */
export function useLocateStep(onPosition: (center: MapCenter) => void, flow?: string) {
  const [obstacle, setObstacle] = useState<LocationObstacle>(null);

  const locate = useOneAtATime(async () => {
    const [error, position] = await to(getCurrentLocation());
    if (position) {
      setObstacle(null);
      onPosition({ lat: position.coords.latitude, lng: position.coords.longitude });
      map.trackPermissionGrant({ flow });
      return;
    }
    const found = getLocationObstacle(error);
    if (found) setObstacle(found);
    if (found === 'service') map.trackNoLocationService({ flow });
    if (found === 'permission') map.trackNoLocationPermission({ flow });
  });

  const visitSettings = useVisitToSettings(() => void locate());
  async function enableLocationPermissionFromSettings(): Promise<void> {
    const [error] = await to(visitSettings());
    if (error) logSentry({ message: `Cannot open the settings: ${error.message}`, level: 'info' });
  }

  return {
    locate,
    enableLocationPermissionFromSettings,
    isServiceOff: obstacle === 'service',
    isPermissionMissing: obstacle === 'permission',
    closeServicePopup: () => setObstacle(null),
  };
}
