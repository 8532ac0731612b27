import { useState } from 'react';

import { getLocationObstacle } from '@/components/location-prompts/location-obstacle-popup';
import { useOpenSystemSettings } from '@/components/location-prompts/open-system-settings';
import { to } from '@/core/result';
import { useEffectOnce } from '@/design-system/use-effect-once';
import { checkIsLocationPermissionGranted, getCurrentLocation } from '@/features/location/position';

/**
 * Checks the location permission, and lets the customer grant it. If the permission is denied, opens the system settings and
 * tries again after the customer returns.
 */
export function useLocationPermission() {
  // Start with true, so that the prompt doesn't flash before the permission is checked.
  const [isLocationPermissionGranted, setGranted] = useState(true);
  const [isNoLocationService, setNoService] = useState(false);
  const visitSettings = useOpenSystemSettings(() => void locate(true));

  useEffectOnce(() => void checkIsLocationPermissionGranted().then(setGranted));

  async function locate(isRetry: boolean): Promise<void> {
    const [error] = await to(getCurrentLocation());
    if (!error) return setGranted(true);
    const obstacle = getLocationObstacle(error);
    if (obstacle === 'service') setNoService(true);
    if (obstacle === 'permission' && !isRetry) await to(visitSettings());
  }

  return {
    isLocationPermissionGranted,
    isNoLocationService,
    grantPermissionAndGetLocation: () => locate(false),
    closeLocationServiceErrorPopup: () => setNoService(false),
  };
}
