import { memo, useEffect } from 'react';

import { clearUnserviceableLocation } from '@/features/location/clear-unserviceable-location';
import { useIsGeolocationOnboardingActive } from '@/state/onboarding-config';

export const CheckServiceability = memo(function CheckServiceability() {
  const isMapBased = useIsGeolocationOnboardingActive();
  useEffect(() => {
    if (isMapBased) void clearUnserviceableLocation();
  }, [isMapBased]);
  return null;
});
