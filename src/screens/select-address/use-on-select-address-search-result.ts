import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';

import type { PickedResult } from '@/components/address-search/search-results';
import type { RouteParams } from '@/core/routes';
import { generateRandomString } from '@/core/texts';
import { getCoordinatesOfSearchResult } from '@/features/location/search-result-coordinates';

import { SCREEN_NAME } from './screen-name';

/** Returns a function that opens the map at a search result, where the customer confirms the location. */
export function useOnSelectAddressSearchResult() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();

  return async ({ searchResult }: PickedResult): Promise<void> => {
    const point = await getCoordinatesOfSearchResult(searchResult, SCREEN_NAME);
    const unsyncedAddressId = searchResult.placeId || generateRandomString(8);
    if (point && navigation.isFocused()) navigation.navigate('DeliveryLocationMapScreen', { ...point, unsyncedAddressId });
  };
}
