import { memo, useEffect } from 'react';

import { checkStoredPlace } from '@/features/location/check-stored-place';
import { useIsGeolocationOnboardingActive } from '@/state/onboarding-config';

export const CheckServiceability = memo(function CheckServiceability() {
  const isMapBased = useIsGeolocationOnboardingActive();
  useEffect(() => {
    if (isMapBased) void checkStoredPlace();
  }, [isMapBased]);
  return null;
});
