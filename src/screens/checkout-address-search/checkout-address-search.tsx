import { useNavigation } from '@react-navigation/native';
import { View } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { AddressSearch } from '@/components/address-search/address-search';
import { useClearAddressSearchInput } from '@/components/address-search/search-text';
import { styles } from '@/components/address-search/styles';
import { UseCurrentLocationButton } from '@/components/address-search/use-current-location-button';
import { useCheckoutSteps } from '@/components/checkout/use-checkout-steps';
import { useLocationObstacle } from '@/components/location-prompts/location-obstacle-popup';
import { AppStrings } from '@/core/app-strings';
import { CURRENT_LOCATION_ID, ServiceabilityCheckEvents } from '@/core/constants';
import type { AddressModel } from '@/core/records/address';
import type { AddressSearchResult } from '@/core/records/location';
import { to } from '@/core/result';
import { nullSafeToString } from '@/core/texts';
import { colors } from '@/design-system';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { useEffectOnce } from '@/design-system/use-effect-once';
import { confirmAddress } from '@/features/checkout/confirm-address';
import { getCoordinatesOfSearchResult } from '@/features/location/search-result-coordinates';
import { checkServiceabilityMutation, isCountryMismatch } from '@/features/location/location-api';
import { getCurrentLocation } from '@/features/location/position';
import { useGetAddressesAtom } from '@/state/addresses';
import { runMutation } from '@/state/query-client';

const SCREEN_NAME = 'CheckoutAddressSearch';
const FLOW = { flow: 'checkout' } as const;
const { CHANGE_COUNTRY, SOMETHING_WENT_WRONG } = AppStrings.errors;
const { addressAutoComplete } = Analytics.onboarding;

/** Button that opens the map at the current location of the device. The customer can correct the pin on the map. */
function UseCurrentLocationCheckout() {
  const navigation = useNavigation();
  const { showObstacle, isPermissionDenied, popup } = useLocationObstacle();

  async function locate(): Promise<void> {
    const [positionError, position] = await to(getCurrentLocation());
    if (positionError) return void showObstacle(positionError);
    const { latitude, longitude, accuracy } = position.coords;
    const point = { lat: String(latitude), lng: String(longitude) };
    const event = ServiceabilityCheckEvents.CURRENT_LOCATION;
    const check = { ...point, event, location_accuracy: nullSafeToString(accuracy), screenName: SCREEN_NAME };
    const [error, response] = await to(runMutation(checkServiceabilityMutation, check));
    // Don't open the map if the customer has left this screen in the meantime.
    if (!navigation.isFocused()) return;
    if (error || !response.data) return showErrorToast({ message: isCountryMismatch(error) ? CHANGE_COUNTRY : SOMETHING_WENT_WRONG });
    navigation.navigate('AddressFormWithMapScreen', { ...point, placeId: CURRENT_LOCATION_ID, isEdit: false });
  }
  function press(): void {
    addressAutoComplete.trackClickUseCurrentLocation(FLOW);
    void runWithLoader(locate);
  }
  return (
    <>
      <UseCurrentLocationButton accentColor={colors.accent.primary} showError={isPermissionDenied} onPress={press} />
      {popup}
    </>
  );
}

/** Checkout screen to search for a new delivery address or select a saved one. */
export function CheckoutAddressSearch() {
  const navigation = useNavigation();
  const { openNextStep, reopenDeliveryOptions } = useCheckoutSteps();
  const clearText = useClearAddressSearchInput();
  const savedAddresses = useGetAddressesAtom() ?? undefined;
  useEffectOnce(() => addressAutoComplete.trackViewPage(FLOW));

  async function selectSaved(address: AddressModel): Promise<void> {
    const confirming = confirmAddress(address);
    if (!confirming) return;
    addressAutoComplete.trackSelectExistingAddress(FLOW);
    const confirmation = await confirming;
    if (confirmation.status === 'error' || confirmation.status === 'update_new_address' || !navigation.isFocused()) return;
    clearText();
    if (confirmation.status !== 'success') openNextStep(confirmation);
    else if (confirmation.isAddressChanged) reopenDeliveryOptions();
    else navigation.goBack();
  }

  async function selectFound(result: AddressSearchResult): Promise<void> {
    const point = await getCoordinatesOfSearchResult(result, SCREEN_NAME);
    if (point && navigation.isFocused())
      navigation.navigate('AddressFormWithMapScreen', { ...point, placeId: result.placeId, isEdit: false });
  }

  return (
    <View style={styles.screen}>
      <AddressSearch
        placeholder={AppStrings.selectAddress.SEARCH_FOR_AREA}
        savedAddresses={savedAddresses}
        renderUseCurrentLocation={<UseCurrentLocationCheckout />}
        analyticsFlow={FLOW.flow}
        onSearchInputFocus={() => addressAutoComplete.trackSearchInputClick(FLOW)}
        onSelectSavedAddress={(address) => void selectSaved(address)}
        onSelectSearchResult={({ searchResult }) => void selectFound(searchResult)}
        onSelectRecentSearch={({ searchResult }) => void selectFound(searchResult)}
      />
    </View>
  );
}
