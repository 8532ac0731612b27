import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { FirebaseAnalytics } from '@/analytics/firebase';
import { useLocationObstacle } from '@/components/location-prompts/location-obstacle-popup';
import { AppStrings } from '@/core/app-strings';
import { validateIsGCC } from '@/core/constants';
import { to } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { runWithLoader } from '@/design-system/loader';
import { showInfoToast } from '@/design-system/toasts';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import { endOnboarding } from '@/features/launch/end-onboarding';
import { useFindServiceableLocation, type ServiceableLocationResult } from '@/features/location/find-serviceable-location';
import { getAllLocalitiesMutation } from '@/features/location/localities';
import { runMutation } from '@/state/query-client';

import { trackClick } from './track-click';

const { API, UNSERVICEABLE } = AppStrings.onBoardingChoice;

/** Implements "Use current location" during the onboarding. The screen has to render `popup`. */
export function useCurrentLocation(country: string) {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const isGCC = validateIsGCC(country);
  const findServiceableLocation = useFindServiceableLocation(country);
  const { showObstacle, popup } = useLocationObstacle();

  function selectManually(found: { city?: string; pincode?: string } = {}): void {
    const { city, pincode } = found;
    if (isGCC && !city) navigation.navigate('CitySelection', { country, hasGeoLocationError: true });
    else navigation.navigate('LocalitySelection', { country, hasGeoLocationError: true, ...(isGCC ? { city } : { pincode }) });
  }

  function handleFailure(error: Error): void {
    const obstacle = showObstacle(error);
    if (obstacle === 'permission') FirebaseAnalytics.trackFTULocationAccess({ action: 'permission_denied', country });
    if (obstacle) return;
    if (isGCC) {
      navigation.navigate('CitySelection', { country, isLocationPermissionDenied: true });
      return;
    }
    selectManually();
    FirebaseAnalytics.trackFTULocationAccess({ action: 'location_rejected', country });
    trackClick('location_rejected');
    AdjustAnalytics.trackFTULandingInput({ contentCategory: API, value: UNSERVICEABLE });
  }

  async function handleOutcome(outcome: ServiceableLocationResult): Promise<void> {
    switch (outcome.kind) {
      case 'served':
        return endOnboarding(outcome.location);
      case 'localityUnknown':
        return selectManually(outcome);
      case 'notServed':
        return selectManually({ pincode: outcome.pincode });
      case 'abroad':
        return selectManually();
      case 'pincodeMissing':
        return showInfoToast({ message: AppStrings.geolocation.WE_ARE_NOT_CURRENTLY_SERVING_TO_YOUR_LOCATION });
      case 'otherCountry': {
        const [error] = await to(runMutation(getAllLocalitiesMutation, { countryCode: outcome.country }));
        if (!error && navigation.isFocused()) navigation.navigate('OnboardingChoice', { country: outcome.country });
      }
    }
  }

  const handleCurrentLocation = useOneAtATime(async () => {
    FirebaseAnalytics.trackFTUCurrentLocation({ country });
    trackClick('click_btn_get_location');
    const [error, outcome] = await to(runWithLoader(findServiceableLocation));
    // Ignore the result if the customer has left this screen in the meantime.
    if (!navigation.isFocused()) return;
    if (error) return handleFailure(error);
    FirebaseAnalytics.trackFTULocationAccess({ action: 'location_granted', country });
    trackClick('location_granted');
    // Don't await `handleOutcome`: it may load the localities of another country, and the button has to work in the meantime.
    void handleOutcome(outcome);
  });

  return { handleCurrentLocation, popup };
}
