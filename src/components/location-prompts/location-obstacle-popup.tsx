import { useState } from 'react';

import { AppStrings } from '@/core/app-strings';
import { GeolocationError } from '@/core/errors';
import { InfoPopup } from '@/design-system/info-popup';
import { getLocationServicePopupMessage } from '@/features/location/position';

import { LocationPermissionRequiredModal } from './location-permission-required-modal';

/** Why the device's location is missing, if the customer can fix it: location services are off, or the permission is denied. */
export type LocationObstacle = 'service' | 'permission' | null;

export function getLocationObstacle(error: Error): LocationObstacle {
  if (!(error instanceof GeolocationError)) return null;
  if (error.noLocationService) return 'service';
  return error.permissionDenied || error.permissionNeverAskAgainAndroid ? 'permission' : null;
}

export function LocationObstaclePopup({ obstacle, onClose }: { obstacle: LocationObstacle; onClose: () => void }) {
  return (
    <>
      <InfoPopup
        visible={obstacle === 'service'}
        title={AppStrings.onBoardingChoice.TURN_ON_LOCATION_SERVICE}
        body={getLocationServicePopupMessage()}
        okText={AppStrings.product.CLOSE}
        closePopup={onClose}
      />
      <LocationPermissionRequiredModal visible={obstacle === 'permission'} onClose={onClose} />
    </>
  );
}

/** `showObstacle` opens a popup if the customer can fix the location error. The screen has to render `popup`. */
export function useLocationObstacle() {
  const [obstacle, setObstacle] = useState<LocationObstacle>(null);
  const [isPermissionDenied, setPermissionDenied] = useState(false);
  function showObstacle(error: Error): LocationObstacle {
    const found = getLocationObstacle(error);
    setObstacle(found);
    if (found === 'permission') setPermissionDenied(true);
    return found;
  }
  return { showObstacle, isPermissionDenied, popup: <LocationObstaclePopup obstacle={obstacle} onClose={() => setObstacle(null)} /> };
}
