import { Analytics } from '@/analytics/analytics';
import { UseCurrentLocationButton } from '@/components/address-search/use-current-location-button';
import { useDeliverToCurrentLocation } from '@/components/address-search/use-deliver-to-current-location';
import { colors } from '@/design-system';

import { SCREEN_NAME } from './screen-name';

export function UseCurrentLocation() {
  const { deliverToCurrentLocation, isPermissionDenied, popup } = useDeliverToCurrentLocation({ screenName: SCREEN_NAME });

  function press(): void {
    Analytics.onboarding.addressAutoComplete.trackClickUseCurrentLocation();
    void deliverToCurrentLocation();
  }
  return (
    <>
      <UseCurrentLocationButton accentColor={colors.accent.primary} showError={isPermissionDenied} onPress={press} />
      {popup}
    </>
  );
}
