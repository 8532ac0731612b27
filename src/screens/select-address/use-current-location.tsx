import { Analytics } from '@/analytics/analytics';
import { UseCurrentLocationButton } from '@/components/address-search/use-current-location-button';
import { useDeliverHere } from '@/components/address-search/use-deliver-here';
import { LocationObstaclePopup } from '@/components/location-prompts/location-obstacle-popup';
import { colors } from '@/design-system';

import { SCREEN_NAME } from './screen-name';

export function UseCurrentLocation() {
  const { deliverHere, isRefused, obstacle, closeObstacle } = useDeliverHere({ screenName: SCREEN_NAME });

  function press(): void {
    Analytics.onboarding.addressAutoComplete.trackClickUseCurrentLocation();
    void deliverHere();
  }
  return (
    <>
      <UseCurrentLocationButton accentColor={colors.accent.primary} showError={isRefused} onPress={press} />
      <LocationObstaclePopup obstacle={obstacle} onClose={closeObstacle} />
    </>
  );
}
