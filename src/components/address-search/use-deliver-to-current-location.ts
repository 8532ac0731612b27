import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';

import { useLocationObstacle } from '@/components/location-prompts/location-obstacle-popup';
import { AppStrings } from '@/core/app-strings';
import { CURRENT_LOCATION_ID, ServiceabilityCheckEvents } from '@/core/constants';
import { to } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { nullSafeToString } from '@/core/texts';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { checkServiceabilityMutation, isCountryMismatch } from '@/features/location/location-api';
import { getCurrentLocation } from '@/features/location/position';
import { runMutation } from '@/state/query-client';

import { useDeliverToGeocodedLocation } from './use-deliver-to-geocoded-location';

const { CHANGE_COUNTRY, SOMETHING_WENT_WRONG } = AppStrings.errors;

interface CurrentLocationOptions {
  screenName: string;
  /** Additional route params for the map screen. */
  mapParams?: { cameFromModal: true };
}

/** Sets the device's location as the delivery location. If it isn't serviceable or has to be confirmed, opens the map screen. */
export function useDeliverToCurrentLocation({ screenName, mapParams }: CurrentLocationOptions) {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const deliverToPlace = useDeliverToGeocodedLocation();
  const { showObstacle, isPermissionDenied, popup } = useLocationObstacle();

  async function deliver(): Promise<boolean> {
    const [positionError, position] = await to(getCurrentLocation());
    // If the customer has left the screen meanwhile, keep the current delivery location.
    if (!navigation.isFocused()) return false;
    if (positionError) {
      showObstacle(positionError);
      return false;
    }

    const point = { lat: String(position.coords.latitude), lng: String(position.coords.longitude) };
    const [error, response] = await to(
      runMutation(checkServiceabilityMutation, {
        ...point,
        event: ServiceabilityCheckEvents.CURRENT_LOCATION,
        location_accuracy: nullSafeToString(position.coords.accuracy),
        screenName,
      }),
    );
    if (!navigation.isFocused()) return false;
    if (error || !response.data) {
      showErrorToast({ error: new Error(isCountryMismatch(error) ? CHANGE_COUNTRY : SOMETHING_WENT_WRONG) });
      return false;
    }
    if (!response.isServiceableLocation || !response.canRedirectToHome) {
      navigation.navigate('DeliveryLocationMapScreen', { ...point, unsyncedAddressId: CURRENT_LOCATION_ID, ...mapParams });
      return true;
    }

    const [switchError] = await to(deliverToPlace({ ...response.data, placeId: CURRENT_LOCATION_ID }));
    if (switchError) showErrorToast({ error: switchError });
    return !switchError;
  }

  return {
    /** Resolves to true if the home screen or the map screen has been opened. */
    deliverToCurrentLocation: async () => Boolean((await to(runWithLoader(deliver)))[1]),
    isPermissionDenied,
    popup,
  };
}
