import { useRoute, type RouteProp } from '@react-navigation/native';

import { LocalitySelection } from '@/components/locality-selection/locality-selection';
import { store } from '@/core/atoms';
import type { LocationInfo } from '@/core/records/place';
import type { RouteParams } from '@/core/routes';
import { endOnboarding } from '@/features/launch/end-onboarding';
import { selectedAddressWriteAtom } from '@/state/addresses';

/** An address of an earlier time must not outlive the choice of a locality. */
function deliverHere(location: LocationInfo): void {
  store.set(selectedAddressWriteAtom, null);
  endOnboarding(location);
}

/** The last question of the onboarding: the city that it stores ends it. */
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
      onSelectLocality={deliverHere}
      onSelectPopularCity={endOnboarding}
    />
  );
}
