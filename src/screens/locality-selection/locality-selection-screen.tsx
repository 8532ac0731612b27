import { useRoute, type RouteProp } from '@react-navigation/native';

import { LocalitySelection } from '@/components/locality-selection/locality-selection';
import { store } from '@/core/atoms';
import type { LocationInfo } from '@/core/records/location';
import type { RouteParams } from '@/core/routes';
import { endOnboarding } from '@/features/launch/end-onboarding';
import { selectedAddressWriteAtom } from '@/state/addresses';

/** Ends the onboarding with the selected locality. Clears the selected address, which may be from an earlier session. */
function selectLocality(location: LocationInfo): void {
  store.set(selectedAddressWriteAtom, null);
  endOnboarding(location);
}

/** Last step of the onboarding, which ends when the city is stored. */
export function LocalitySelectionScreen() {
  const { params } = useRoute<RouteProp<RouteParams, 'LocalitySelection'>>();
  if (!params?.country) return null;
  return (
    <LocalitySelection
      countryCode={params.country}
      subCity={params.city}
      pincodeFromAPi={params.pincode}
      hasGeoLocationError={params.hasGeoLocationError}
      autoFocusPincodeKeyboard
      onSelectLocality={selectLocality}
      onSelectPopularCity={endOnboarding}
    />
  );
}
