import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';

import { appData } from '@/core/app-data';
import { to } from '@/core/result';
import { getLocationInfo } from '@/core/storage';
import { runWithLoader } from '@/design-system/loader';
import { useShouldReloadAppOnLocationChange } from '@/state/app-init';
import { useIsGCC } from '@/state/location-info';
import { runMutation } from '@/state/query-client';

import { getListedCity } from '../location/saved-address-location';
import { storeSwitchSync } from '../location/store-switch';
import { reinitialiseApp } from './reinitialise';
import { refreshIfOutdated } from './refresh-app';

/** The delivery address of a checkout has moved the location; the stores still belong to the old one. */
async function refetchAppData({ isGCC, shouldReload }: { isGCC: boolean; shouldReload: boolean }): Promise<void> {
  const stored = getLocationInfo();
  if (!stored || !appData.isLocationChangedOnCheckout()) return;
  // First, so that a second look at the tabs meanwhile does not send the call again.
  appData.resetLocationChangedOnCheckout();

  const location = { ...stored, city: isGCC ? stored.city : getListedCity(stored) };
  const [error] = await to(
    shouldReload
      ? reinitialiseApp({
          location: { ...location, country: location.country ?? '', city: isGCC ? location.subcity : location.city, express_store_id: '-1' },
        })
      : runWithLoader(() => runMutation(storeSwitchSync, location)),
  );
  // The next look at the tabs tries again.
  if (error) appData.setLocationChangedOnCheckout();
}

/** Brings the home tabs up to date after a checkout. */
export function useRefetchAppData(): void {
  const isFocused = useIsFocused();
  const isGCC = useIsGCC();
  const shouldReload = useShouldReloadAppOnLocationChange();

  useEffect(() => {
    if (isFocused) void refetchAppData({ isGCC, shouldReload }).then(refreshIfOutdated);
  }, [isFocused, isGCC, shouldReload]);
}
