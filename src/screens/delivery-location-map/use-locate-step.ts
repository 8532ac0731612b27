/*
 * Requests the device position, reports it through `onPosition`, and records whether a missing
 * service or permission prevented it. After a visit to the system settings, the position is
 * requested again as soon as the app is active. Errors of other kinds leave the recorded obstacle
 * unchanged.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { AppState, Linking } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { logSentry } from '@/core/crash-log';
import { GeolocationError } from '@/core/errors';
import { to } from '@/core/result';
import type { MapCenter } from '@/features/location/map-provider-config';
import { getCurrentLocation } from '@/features/location/position';

const { map } = Analytics.onboarding;

/** Some systems have no settings page to open. */
const openSystemSettings = async () => Linking.openSettings();

/** Finds the phone, and keeps what stands in the way. */
export function useLocateStep(onPosition: (center: MapCenter) => void) {
  const [obstacle, setObstacle] = useState<'service' | 'permission' | null>(null);
  // Drops calls made while a request is running, so that two taps don't report two positions. A
  // ref takes effect at once, without waiting for a render.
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
      map.trackPermissionGrant();
    } else if (error instanceof GeolocationError && error.noLocationService) {
      setObstacle('service');
      map.trackNoLocationService();
    } else if (error instanceof GeolocationError && error.permissionDenied) {
      setObstacle('permission');
      map.trackNoLocationPermission();
    }
  }, [onPosition]);

  // `locate` changes with `onPosition`, so a caller that passes a new function on each render also
  // renews this subscription each time.
  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => {
      // Becoming active for another reason, such as returning from a different app, doesn't
      // request the position.
      if (state !== 'active' || !isInSettings.current) return;
      isInSettings.current = false;
      void locate();
    });
    return () => subscription.remove();
  }, [locate]);

  async function openSettings(): Promise<void> {
    // Set before the settings open, because the app may leave the foreground before the call
    // returns.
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
