import { useState } from 'react';

import { Analytics } from '@/analytics/analytics';
import { to } from '@/core/result';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import type { MapCenter } from '@/features/location/map-provider-config';
import { getCurrentLocation } from '@/features/location/position';

import { getLocationObstacle } from './location-obstacle-popup';
import { useOpenSystemSettings } from './open-system-settings';

const { map } = Analytics.onboarding;

/** `locate` finds the device, and remembers whether location services are off or the permission is missing. `flow` is for analytics. */
export function useLocateDevice(onPosition: (center: MapCenter) => void, flow?: string) {
  const [isServiceOff, setServiceOff] = useState(false);
  const [isPermissionMissing, setPermissionMissing] = useState(false);

  const locate = useOneAtATime(async () => {
    const [error, position] = await to(getCurrentLocation());
    if (position) {
      setServiceOff(false);
      setPermissionMissing(false);
      onPosition({ lat: position.coords.latitude, lng: position.coords.longitude });
      map.trackPermissionGrant({ flow });
      return;
    }
    const obstacle = getLocationObstacle(error);
    if (obstacle === 'service') {
      setServiceOff(true);
      map.trackNoLocationService({ flow });
    }
    if (obstacle === 'permission') {
      setPermissionMissing(true);
      map.trackNoLocationPermission({ flow });
    }
  });

  const enableLocationPermissionFromSettings = useOpenSystemSettings(() => void locate());
  return {
    locate,
    enableLocationPermissionFromSettings,
    isServiceOff,
    isPermissionMissing,
    closeServicePopup: () => setServiceOff(false),
  };
}
