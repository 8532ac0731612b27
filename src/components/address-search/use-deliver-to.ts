import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';

import { Analytics } from '@/analytics/analytics';
import { goHome } from '@/components/state-routes';
import { getAppInfo } from '@/core/app-info';
import { store } from '@/core/cells';
import type { AddressModel, SelectedAddress } from '@/core/records/address';
import type { LocationInfo } from '@/core/records/place';
import type { RouteParams } from '@/core/routes';
import { forgetConfiguration } from '@/features/launch/app-init-query';
import { nonServiceableLocationWriteAtom, setAppInfo } from '@/features/location/app-info';
import { storeSwitchSync } from '@/features/location/store-switch';
import { selectedAddressWriteAtom, useSelectedAddress } from '@/state/addresses';
import { runMutation } from '@/state/query-client';

export interface Destination {
  /** Nothing when only the locality is known. */
  address?: AddressModel;
  location: LocationInfo;
}

const pointerTo = ({ entity_id: id, geo_lat: latitude, geo_lng: longitude }: AddressModel): SelectedAddress => ({
  id,
  latitude,
  longitude,
});

/** Makes this the address that the app delivers to, and goes home. Fails when its stores cannot be had. */
export function useDeliverTo() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const oldAddress = useSelectedAddress();

  return async ({ address, location }: Destination): Promise<void> => {
    const isOnboarding = !getAppInfo()?.city;
    if (!isOnboarding) await runMutation(storeSwitchSync, location);
    store.set(selectedAddressWriteAtom, address ? pointerTo(address) : null);
    store.set(nonServiceableLocationWriteAtom, null);
    // The city ends the onboarding, and the root stack goes home by itself.
    if (isOnboarding) {
      forgetConfiguration();
      setAppInfo(location);
    } else goHome(navigation);
    if (address) Analytics.onboarding.checkpoint.trackNavigateToHome({ address, oldAddress });
  };
}
