import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';

import type { PickedResult } from '@/components/address-search/search-results';
import { to } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { generateRandomString } from '@/core/texts';
import { useLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { findPointOfResult, rememberIfServed } from '@/features/location/found-places';

import { SCREEN_NAME } from './screen-name';

/** A found place is shown on the map, where the shopper confirms it. */
export function useOnSelectAddressSearchResult() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const { showLoader, hideLoader } = useLoader();

  return async ({ searchResult }: PickedResult): Promise<void> => {
    showLoader();
    const [error, point] = await to(findPointOfResult(searchResult, SCREEN_NAME));
    if (error || !point.lat || !point.lng) {
      hideLoader();
      showErrorToast(error ? { error } : {});
      return;
    }

    void rememberIfServed(searchResult, point, SCREEN_NAME);
    const unsyncedAddressId = searchResult.placeId || generateRandomString(8);
    if (navigation.isFocused()) navigation.navigate('DeliveryLocationMapScreen', { ...point, unsyncedAddressId });
    hideLoader();
  };
}
