import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';

import { goHome } from '@/components/state-routes';
import { getAppInfo } from '@/core/app-info';
import { store } from '@/core/atoms';
import type { AddressModel, SelectedAddress } from '@/core/records/address';
import type { LocationInfo } from '@/core/records/location';
import type { RouteParams } from '@/core/routes';
import { endOnboarding } from '@/features/launch/end-onboarding';
import { switchStoresMutation } from '@/features/launch/store-switch';
import { nonServiceableLocationWriteAtom } from '@/features/location/location-state';
import { selectedAddressWriteAtom } from '@/state/addresses';
import { runMutation } from '@/state/query-client';

export interface Destination {
  /** The selected address. Undefined if only the locality is known. */
  address?: AddressModel;
  location: LocationInfo;
}

const toSelectedAddress = ({ entity_id: id, geo_lat: latitude, geo_lng: longitude }: AddressModel): SelectedAddress => ({
  id,
  latitude,
  longitude,
});

/** Sets the delivery location, switches to its stores and opens the home screen. Rejects if the switch fails. */
export function useDeliverTo() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();

  return async ({ address, location }: Destination): Promise<void> => {
    const isOnboarding = !getAppInfo()?.city;
    if (!isOnboarding) await runMutation(switchStoresMutation, location);
    store.set(selectedAddressWriteAtom, address ? toSelectedAddress(address) : null);
    store.set(nonServiceableLocationWriteAtom, null);
    if (isOnboarding) endOnboarding(location);
    else goHome(navigation);
  };
}
