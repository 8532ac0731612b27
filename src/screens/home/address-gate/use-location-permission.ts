import { useEffect, useRef, useState } from 'react';
import { AppState } from 'react-native';

import { getLocationObstacle } from '@/components/location-prompts/location-obstacle-popup';
import { openSystemSettings } from '@/components/location-prompts/open-system-settings';
import { to } from '@/core/result';
import { useEffectOnce } from '@/design-system/use-effect-once';
import { useLatestCallback } from '@/design-system/use-latest-callback';
import { checkIsLocationPermissionGranted, getCurrentLocation } from '@/features/location/position';

/** Asks for the position, and where that was refused for good, leads to the settings and tries again after them. */
export function useLocationPermission() {
  // Nothing is said before the phone has answered.
  const [isLocationPermissionGranted, setGranted] = useState(true);
  const [isNoLocationService, setNoService] = useState(false);
  const isInSettings = useRef(false);

  useEffectOnce(() => void checkIsLocationPermissionGranted().then(setGranted));

  async function locate(isBack: boolean): Promise<void> {
    const [error] = await to(getCurrentLocation());
    if (!error) return setGranted(true);
    const obstacle = getLocationObstacle(error);
    if (obstacle === 'service') setNoService(true);
    if (obstacle !== 'permission' || isBack) return;
    isInSettings.current = true;
    await to(openSystemSettings());
  }

  const comeBack = useLatestCallback((state: string) => {
    if (state !== 'active' || !isInSettings.current) return;
    isInSettings.current = false;
    void locate(true);
  });
  useEffect(() => {
    const subscription = AppState.addEventListener('change', comeBack);
    return () => subscription.remove();
  }, [comeBack]);

  return {
    isLocationPermissionGranted,
    isNoLocationService,
    grantPermissionAndGetLocation: () => locate(false),
    closeLocationServiceErrorPopup: () => setNoService(false),
  };
}
