import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useState } from 'react';

import { Analytics } from '@/analytics/analytics';
import { UseCurrentLocationButton } from '@/components/address-search/use-current-location-button';
import { useDeliverToPlace } from '@/components/address-search/use-deliver-to-place';
import {
  LocationObstaclePopup,
  getLocationObstacle,
  type LocationObstacle,
} from '@/components/location-prompts/location-obstacle-popup';
import { AppStrings } from '@/core/app-strings';
import { CURRENT_LOCATION_ID, ServiceabilityCheckEvents } from '@/core/constants';
import { to } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { nullSafeToString } from '@/core/texts';
import { colors } from '@/design-system';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { isCountryMismatch, serviceabilityCheck } from '@/features/location/location-api';
import { inGoodTime } from '@/features/location/patience';
import { getCurrentLocation } from '@/features/location/position';
import { runMutation } from '@/state/query-client';

import { SCREEN_NAME } from './screen-name';

const { CHANGE_COUNTRY, SOMETHING_WENT_WRONG } = AppStrings.errors;

interface UseCurrentLocationProps {
  /** The phone is in another country than the shop is set to. */
  onAbroad: () => void;
}

/** Delivers to where the phone is; a doubtful position goes to the map first. */
export function UseCurrentLocation({ onAbroad }: UseCurrentLocationProps) {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const deliverToPlace = useDeliverToPlace();
  const [obstacle, setObstacle] = useState<LocationObstacle>(null);
  const [hasFailed, setFailed] = useState(false);

  function explain(error: Error): void {
    const found = getLocationObstacle(error);
    setObstacle(found);
    if (found === 'permission') setFailed(true);
  }

  async function deliverHere(): Promise<void> {
    const [positionError, position] = await to(getCurrentLocation());
    if (positionError) return explain(positionError);

    const point = { lat: String(position.coords.latitude), lng: String(position.coords.longitude) };
    const [error, answer] = await to(
      inGoodTime(
        runMutation(serviceabilityCheck, {
          ...point,
          event: ServiceabilityCheckEvents.CURRENT_LOCATION,
          location_accuracy: nullSafeToString(position.coords.accuracy),
          screenName: SCREEN_NAME,
        }),
      ),
    );
    if (error || !answer.data) {
      const isAbroad = isCountryMismatch(error);
      if (isAbroad) onAbroad();
      return showErrorToast({ error: new Error(isAbroad ? CHANGE_COUNTRY : SOMETHING_WENT_WRONG) });
    }
    if (!answer.isServiceableLocation || !answer.canRedirectToHome) {
      return navigation.navigate('DeliveryLocationMapScreen', { ...point, unsyncedAddressId: CURRENT_LOCATION_ID });
    }

    const [switchError] = await to(deliverToPlace({ ...answer.data, placeId: CURRENT_LOCATION_ID }));
    if (switchError) showErrorToast({ error: switchError });
  }

  async function handlePress(): Promise<void> {
    Analytics.onboarding.addressAutoComplete.trackClickUseCurrentLocation();
    await to(runWithLoader(deliverHere));
  }

  return (
    <>
      <UseCurrentLocationButton accentColor={colors.accent.primary} showError={hasFailed} onPress={() => void handlePress()} />
      <LocationObstaclePopup obstacle={obstacle} onClose={() => setObstacle(null)} />
    </>
  );
}
