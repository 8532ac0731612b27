import { memo, useEffect, useRef } from 'react';

import { Analytics } from '@/analytics/analytics';
import { useGetAddressesQuery, useSelectedAddress } from '@/state/addresses';
import { useIsGeolocationOnboardingActive } from '@/state/onboarding-config';

/** With the map-based onboarding, logs once per mount that a signed-in customer with a selected address sees the home screen. */
export const HomePageViewOnceTracker = memo(function HomePageViewOnceTracker() {
  const isSent = useRef(false);
  const isMapBased = useIsGeolocationOnboardingActive();
  const { isFetched, isSuccess } = useGetAddressesQuery();
  const address = useSelectedAddress();

  useEffect(() => {
    if (isSent.current || !isMapBased || !isFetched || !isSuccess || !address) return;
    isSent.current = true;
    Analytics.onboarding.checkpoint.trackHomePageViewOnce(address);
  }, [isMapBased, isFetched, isSuccess, address]);

  return null;
});
