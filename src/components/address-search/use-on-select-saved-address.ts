import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';

import { Analytics } from '@/analytics/analytics';
import { ServiceabilityCheckEvents } from '@/core/constants';
import type { AddressModel } from '@/core/records/address';
import { to } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { nullSafeToString } from '@/core/texts';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { checkServiceabilityMutation, getCentroidMutation } from '@/features/location/location-api';
import { getLocationOfSavedAddress } from '@/features/location/saved-address-location';
import { runMutation } from '@/state/query-client';

import { useDeliverWithTracking } from './use-deliver-with-tracking';

async function needsNewPin(address: AddressModel, screenName: string): Promise<boolean> {
  const { geo_lat: lat, geo_lng: lng, postcode, street4, city, entity_id } = address;
  if (!lat || !lng) return true;
  const [, response] = await to(
    runMutation(checkServiceabilityMutation, {
      lat: String(lat),
      lng: String(lng),
      pincode: postcode,
      locality: street4,
      city,
      addressId: entity_id,
      serviceability_check_only: true,
      event: ServiceabilityCheckEvents.SERVICEABILITY_CHECK_ONLY,
      screenName,
    }),
  );
  if (!response?.needGeoTagCorrection) return false;
  Analytics.onboarding.notServiceable.trackGeolocationCorrection();
  return true;
}

/** Sets a saved address as the delivery location. If its map pin is missing or wrong, opens the map screen to correct it. */
export function useOnSelectSavedAddress() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const deliverTo = useDeliverWithTracking();

  async function openMap(address: AddressModel, screenName: string, cameFromModal: boolean): Promise<void> {
    const { street4: locality, city, postcode: pincode, country_id: cc, entity_id: existingAddressId } = address;
    const [, centroid] = await to(runMutation(getCentroidMutation, { locality, city, pincode, cc, screenName }));
    const point = centroid?.data && { lat: nullSafeToString(centroid.data.lat), lng: nullSafeToString(centroid.data.lng) };
    if (navigation.isFocused()) navigation.navigate('DeliveryLocationMapScreen', { ...point, existingAddressId, cameFromModal });
  }

  return async (address: AddressModel, cameFromModal = false): Promise<void> => {
    Analytics.onboarding.addressAutoComplete.trackSelectExistingAddress();
    const screenName = cameFromModal ? 'AddressSelectionModal' : 'SelectAddressScreen';
    const [error] = await to(
      runWithLoader(async () => {
        const isPinWrong = await needsNewPin(address, screenName);
        // If the customer has left the screen meanwhile, keep the current delivery location.
        if (!navigation.isFocused()) return;
        if (isPinWrong) await openMap(address, screenName, cameFromModal);
        else await deliverTo({ address, location: getLocationOfSavedAddress(address) });
      }),
    );
    if (error) showErrorToast({ error });
  };
}
