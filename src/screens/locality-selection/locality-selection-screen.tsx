import { useRoute, type RouteProp } from '@react-navigation/native';

import { LocalitySelection } from '@/components/locality-selection/locality-selection';
import type { RouteParams } from '@/core/routes';
import { setAppInfo } from '@/features/location/app-info';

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
      onSelectLocality={setAppInfo}
      onSelectPopularCity={setAppInfo}
    />
  );
}
