import { Experiment } from '@/analytics/feature-flags';
import { useAddressMap } from '@/components/checkout/use-address-map';
import { appData } from '@/core/app-data';
import type { AddressModel } from '@/core/records/address';
import type { GeoPoint } from '@/core/records/location';
import { to } from '@/core/result';
import { ClarityTracking } from '@/core/session-recording';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { saveLatLngToAddress } from '@/features/checkout/save-address';
import { hasMapPin } from '@/state/address-model';
import { useIsMapFeatureActive } from '@/state/app-init';
import { useGetCaptureLocationForceAtom } from '@/state/checkout-stores';

/** Asks the customer to set the missing pin of an address on a map. The server and an A/B test can turn this off. */
export function useMissingPinMap(proceed: () => Promise<void>) {
  const isMapActive = useIsMapFeatureActive();
  const isPinRequired = useGetCaptureLocationForceAtom();
  const { map, openMapAtDevice, isPermissionDenied, removeMap } = useAddressMap('edit');

  return {
    map,

    /** Tries to open the map if the pin is missing. Returns whether the map has opened. */
    async askForMissingPin(address: AddressModel): Promise<boolean> {
      const wasAsked = isPermissionDenied() || appData.checkAddressIdForRecentlyShownMap(address.entity_id);
      if (!isMapActive || !isPinRequired || hasMapPin(address) || wasAsked) return false;
      const isInTestGroup = Experiment.mapExperiment.isNewVariant();
      Experiment.mapExperiment.trackMapExperiment();
      ClarityTracking.setCustomTag('capture_location_force', isInTestGroup ? '1' : '0');
      return isInTestGroup && !(await openMapAtDevice(address));
    },

    /** Closes the map, saves the pin if the customer has set one, and continues the checkout either way. */
    async closeMap(pin?: GeoPoint): Promise<void> {
      removeMap();
      if (map && pin) {
        const latLngFromMap = { lat: String(pin.lat), long: String(pin.lng) };
        const [error] = await to(runWithLoader(() => saveLatLngToAddress({ addressId: map.address.entity_id, latLngFromMap })));
        if (error) showErrorToast({ error });
      }
      await proceed();
    },
  };
}
