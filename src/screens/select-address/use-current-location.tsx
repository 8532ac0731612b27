import { Analytics } from '@/analytics/analytics';
import { UseCurrentLocationButton } from '@/components/address-search/use-current-location-button';
import { useDeliverHere } from '@/components/address-search/use-deliver-here';
import { colors } from '@/design-system';

import { SCREEN_NAME } from './screen-name';

export function UseCurrentLocation() {
  const { deliverHere, isPermissionDenied, popup } = useDeliverHere({ screenName: SCREEN_NAME });

  function press(): void {
    Analytics.onboarding.addressAutoComplete.trackClickUseCurrentLocation();
    void deliverHere();
  }
  return (
    <>
      <UseCurrentLocationButton accentColor={colors.accent.primary} showError={isPermissionDenied} onPress={press} />
      {popup}
    </>
  );
}
