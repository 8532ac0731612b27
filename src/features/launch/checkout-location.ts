import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';

import { appData } from '@/core/app-data';
import { to } from '@/core/result';
import { getLocationInfo } from '@/core/storage';
import { useLoader } from '@/design-system/loader';
import { useShouldReloadAppOnLocationChange } from '@/state/app-init';
import { useIsGCC } from '@/state/location-info';
import { runMutation } from '@/state/query-client';

import { setLocationSync } from '../location/store-switch';
import { reinitialiseApp } from './app-init-query';

/** Brings the stores in line after the delivery address of a checkout has moved the location. */
export function useRefetchAppData(): void {
  const isFocused = useIsFocused();
  const isGCC = useIsGCC();
  const shouldReload = useShouldReloadAppOnLocationChange();
  const { showLoader, hideLoader } = useLoader();

  useEffect(() => {
    async function refetchAppData(): Promise<void> {
      const location = getLocationInfo();
      if (!location || !appData.isLocationChangedOnCheckout()) return;
      // First, so that a second look at the tabs meanwhile does not send the call again.
      appData.resetLocationChangedOnCheckout();

      const { country = '', locality, pincode, subcity, geoLat, geoLng } = location;
      const city = isGCC ? subcity : location.city;
      if (shouldReload) {
        const place = { city, country, express_store_id: '-1', locality, pincode, subcity, geoLat, geoLng };
        await to(reinitialiseApp({ location: place }));
        return;
      }
      showLoader();
      await to(runMutation(setLocationSync, { city, locality, pincode, geoLat, geoLng }));
      hideLoader();
    }
    if (isFocused) void refetchAppData();
  }, [isFocused, isGCC, shouldReload, showLoader, hideLoader]);
}
