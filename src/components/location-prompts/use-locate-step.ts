import { useCallback, useEffect, useRef, useState } from 'react';
import { AppState } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { logSentry } from '@/core/crash-log';
import { to } from '@/core/result';
import type { MapCenter } from '@/features/location/map-provider-config';
import { getCurrentLocation } from '@/features/location/position';

import { getLocationObstacle, type LocationObstacle } from './location-obstacle-popup';
import { openSystemSettings } from './open-system-settings';

const { map } = Analytics.onboarding;

/** Finds the phone, and keeps what stands in the way. `flow` names the road that the shopper is on. */
export function useLocateStep(onPosition: (center: MapCenter) => void, flow?: string) {
  const [obstacle, setObstacle] = useState<LocationObstacle>(null);
  const isLocating = useRef(false);
  const isInSettings = useRef(false);

  const locate = useCallback(async () => {
    if (isLocating.current) return;
    isLocating.current = true;
    const [error, position] = await to(getCurrentLocation());
    isLocating.current = false;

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
  }, [onPosition, flow]);

  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state !== 'active' || !isInSettings.current) return;
      isInSettings.current = false;
      void locate();
    });
    return () => subscription.remove();
  }, [locate]);

  async function openSettings(): Promise<void> {
    isInSettings.current = true;
    const [error] = await to(openSystemSettings());
    if (error) logSentry({ message: `Cannot open the settings: ${error.message}`, level: 'info' });
  }

  return {
    locate,
    openSettings,
    isServiceOff: obstacle === 'service',
    isPermissionMissing: obstacle === 'permission',
    closeServicePopup: () => setObstacle(null),
  };
}
