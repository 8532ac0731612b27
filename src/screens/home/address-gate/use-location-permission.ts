import { useState } from 'react';

import { getLocationObstacle } from '@/components/location-prompts/location-obstacle-popup';
import { useVisitToSettings } from '@/components/location-prompts/open-system-settings';
import { to } from '@/core/result';
import { useEffectOnce } from '@/design-system/use-effect-once';
import { checkIsLocationPermissionGranted, getCurrentLocation } from '@/features/location/position';

/** Asks for the position, and where that was refused for good, leads to the settings and tries again after them. */
export function useLocationPermission() {
  // Nothing is said before the phone has answered.
  const [isLocationPermissionGranted, setGranted] = useState(true);
  const [isNoLocationService, setNoService] = useState(false);
  const visitSettings = useVisitToSettings(() => void locate(true));

  useEffectOnce(() => void checkIsLocationPermissionGranted().then(setGranted));

  async function locate(isBack: boolean): Promise<void> {
    const [error] = await to(getCurrentLocation());
    if (!error) return setGranted(true);
    const obstacle = getLocationObstacle(error);
    if (obstacle === 'service') setNoService(true);
    if (obstacle === 'permission' && !isBack) await to(visitSettings());
  }

  return {
    isLocationPermissionGranted,
    isNoLocationService,
    grantPermissionAndGetLocation: () => locate(false),
    closeLocationServiceErrorPopup: () => setNoService(false),
  };
}
