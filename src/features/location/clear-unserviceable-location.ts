import { Analytics } from '@/analytics/analytics';
import { getAppInfo } from '@/core/app-info';
import { store } from '@/core/atoms';
import { ServiceabilityCheckEvents } from '@/core/constants';
import { isGCCPincode } from '@/core/location-rules';
import { to } from '@/core/result';
import { selectedAddressReadAtom, selectedAddressWriteAtom } from '@/state/addresses';
import { addressWithGeolocationResetWriteAtom } from '@/state/checkout-address';
import { canShowAddressModalWriteAtom } from '@/state/onboarding-config';
import { runQuietly } from '@/state/query-client';

import { checkServiceabilityMutation } from './location-api';
import { nonServiceableLocationWriteAtom, setAppInfo } from './location-state';

const getSavedLocation = () => {
  const { geoLat = '', geoLng = '', pincode = '', locality = '', city = '', subcity = '' } = getAppInfo() ?? {};
  return { geoLat, geoLng, pincode, locality, city, subcity, addressId: store.get(selectedAddressReadAtom)?.id ?? '' };
};

/** Removes the pin of an address, so that the customer sets it again on the map. */
function clearPin(id: string): void {
  store.set(addressWithGeolocationResetWriteAtom, id);
  store.set(selectedAddressWriteAtom, { id, latitude: '', longitude: '' });
  store.set(canShowAddressModalWriteAtom, true);
  Analytics.onboarding.notServiceable.trackGeolocationCorrection();
}

let hasChecked = false;

/**
 * Checks at most once per launch whether a store still delivers to the stored location. If not, the customer has to select
 * another location.
 */
export async function clearUnserviceableLocation(): Promise<void> {
  const location = getSavedLocation();
  const { geoLat: lat, geoLng: lng, pincode, locality, city, subcity, addressId } = location;
  if (hasChecked || !lat || !lng) return;
  hasChecked = true;

  const [error, response] = await to(
    runQuietly(checkServiceabilityMutation, {
      lat,
      lng,
      pincode,
      locality,
      city: isGCCPincode(pincode) ? subcity : city,
      addressId,
      serviceability_check_only: true,
      event: ServiceabilityCheckEvents.SERVICEABILITY_CHECK_ONLY,
      screenName: 'HomeScreen',
    }),
  );
  // The response doesn't apply if the customer has changed the location in the meantime.
  if (error || JSON.stringify(getSavedLocation()) !== JSON.stringify(location)) return;

  if (response.needGeoTagCorrection && addressId) clearPin(addressId);
  else if (!response.isServiceableLocation) {
    store.set(nonServiceableLocationWriteAtom, { locality, pincode, city: '' });
    setAppInfo({ city: '' });
  }
}
