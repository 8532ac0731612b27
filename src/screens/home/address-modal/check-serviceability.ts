import { memo, useEffect } from 'react';

import { checkSavedLocationServiceability } from '@/features/location/check-saved-location';
import { useIsGeolocationOnboardingActive } from '@/state/onboarding-config';

export const CheckServiceability = memo(function CheckServiceability() {
  const isMapBased = useIsGeolocationOnboardingActive();
  useEffect(() => {
    if (isMapBased) void checkSavedLocationServiceability();
  }, [isMapBased]);
  return null;
});
