import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect } from 'react';
import { View } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { AddressSearch } from '@/components/address-search/address-search';
import { styles } from '@/components/address-search/styles';
import { useOnSelectSavedAddress } from '@/components/address-search/use-on-select-saved-address';
import { SwitchCountry } from '@/components/country-switch/switch-country';
import { OlaMapPreloader } from '@/components/ola-map-view/ola-map-preloader';
import { appData } from '@/core/app-data';
import { AppStrings } from '@/core/app-strings';
import type { RouteParams } from '@/core/routes';
import { useGetAppInfoAtom, useGetNonServiceableLocationAtom, useCanOpenHomeTabs } from '@/features/location/location-state';
import { useSavedAddresses } from '@/state/addresses';

import { UseCurrentLocation } from './use-current-location';
import { useOnSelectAddressSearchResult } from './use-on-select-address-search-result';
import { useLocationDetection } from './use-location-detection';

/** Lets the customer select the delivery location during the onboarding, and change it later. */
export function SelectAddressScreen() {
  const { params } = useRoute<RouteProp<RouteParams, 'SelectAddressScreen'>>();
  const hasCity = Boolean(useGetAppInfoAtom()?.city);
  const isNonServiceable = Boolean(useGetNonServiceableLocationAtom());
  // True if the customer still has to select a delivery location, or if the latest one isn't serviceable.
  const isFirstTime = !useCanOpenHomeTabs() || isNonServiceable;

  const savedAddresses = useSavedAddresses();
  const selectSavedAddress = useOnSelectSavedAddress();
  const selectSearchResult = useOnSelectAddressSearchResult();
  const { isLoading, mustSearch } = useLocationDetection(!params?.skipLocationAutoSelect && !hasCity && !isNonServiceable);
  useEffect(() => {
    if (isFirstTime) appData.setIsFtuFlow();
  }, [isFirstTime]);

  return (
    <View style={styles.screen}>
      <OlaMapPreloader />
      <AddressSearch
        placeholder={AppStrings.selectAddress.SEARCH_FOR_AREA}
        keyboardAutoFocus={mustSearch || Boolean(params?.focusSearchInput)}
        isLoading={isLoading}
        renderUseCurrentLocation={<UseCurrentLocation />}
        savedAddresses={savedAddresses}
        canRenderSavedAddresses
        noResultsFooter={isFirstTime ? <SwitchCountry /> : null}
        onSearchInputFocus={() => Analytics.onboarding.addressAutoComplete.trackSearchInputClick()}
        onSelectSavedAddress={(address) => void selectSavedAddress(address)}
        onSelectSearchResult={(picked) => void selectSearchResult(picked)}
        onSelectRecentSearch={(picked) => void selectSearchResult(picked)}
      />
    </View>
  );
}
