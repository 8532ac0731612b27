import { useState } from 'react';

import { AppStrings } from '@/core/app-strings';
import { GeolocationError } from '@/core/errors';
import { InfoPopup } from '@/design-system/info-popup';
import { getLocationServicePopupMessage } from '@/features/location/position';

import { LocationPermissionRequiredModal } from './location-permission-required-modal';

/** What keeps the phone's position from the app, and can be put right by the shopper. */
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

/** Tells the shopper what keeps the phone's position from the app. The page shows `popup`. */
export function useLocationObstacle() {
  const [obstacle, setObstacle] = useState<LocationObstacle>(null);
  const [isRefused, setRefused] = useState(false);
  function explain(error: Error): LocationObstacle {
    const found = getLocationObstacle(error);
    setObstacle(found);
    if (found === 'permission') setRefused(true);
    return found;
  }
  return { explain, isRefused, popup: <LocationObstaclePopup obstacle={obstacle} onClose={() => setObstacle(null)} /> };
}
