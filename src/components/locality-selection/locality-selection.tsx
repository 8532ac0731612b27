import { useEffect, useRef } from 'react';
import { Keyboard, ScrollView, StyleSheet, View, type FlatList } from 'react-native';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { FirebaseAnalytics } from '@/analytics/firebase';
import { UseCurrentLocationButton } from '@/components/address-search/use-current-location-button';
import { AppStrings } from '@/core/app-strings';
import { ALL_LOCALITY, validateIsGCC } from '@/core/constants';
import type { AddressModel } from '@/core/records/address';
import type { LocationInfo } from '@/core/records/location';
import {
  Button,
  ButtonSize,
  CustomIconNames,
  FontWeights,
  InputField,
  InputTypes,
  ScreenSpacing,
  Text,
  colors,
  typography,
} from '@/design-system';
import { SkeletonLoader } from '@/design-system/skeleton-loader';
import { useCities } from '@/features/location/localities';

import { AlertStrip, CityList } from './list-parts';
import { LocalitiesGate } from './localities-gate';
import { LocalityList } from './locality-list';
import { SavedAddressList } from './saved-address';
import { useLocalitySearch } from './use-locality-search';

const texts = AppStrings.localitySelection;
const NO_ADDRESSES: AddressModel[] = [];

const trackInputTouch = () => AdjustAnalytics.trackFtuLocalityPageAction({ contentId: 'click_locality_search_input' });

export const LocalitySelectionLoader = () => (
  <View style={styles.screen}>
    <SkeletonLoader width="100%" height={44} />
  </View>
);

interface LocalitySelectionProps {
  countryCode: string;
  /** In a GCC country, the city whose localities are listed. */
  subCity?: string;
  /** True if the delivery location could not be determined from the device's location. */
  hasGeoLocationError?: boolean;
  /** Initial text of the search field, unless `canPrefill` is false. */
  pincodeFromAPi?: string;
  canPrefill?: boolean;
  handleUseCurrentLocation?: () => void;
  savedAddresses?: AddressModel[];
  hidePopularCity?: boolean;
  autoFocusPincodeKeyboard?: boolean;
  onSelectLocality: (location: LocationInfo) => void;
  onSelectPopularCity?: (location: LocationInfo) => void;
}

/** Manual selection of the delivery location: by pincode and locality in India, by locality in a city of a GCC country. */
export const LocalitySelection = (props: LocalitySelectionProps) => (
  <LocalitiesGate country={props.countryCode} placeholder={<LocalitySelectionLoader />}>
    <LocalitySelectionForm {...props} />
  </LocalitiesGate>
);

function LocalitySelectionForm({
  countryCode,
  subCity = '',
  hasGeoLocationError = false,
  pincodeFromAPi = '',
  canPrefill = true,
  handleUseCurrentLocation,
  savedAddresses = NO_ADDRESSES,
  hidePopularCity = false,
  autoFocusPincodeKeyboard = false,
  onSelectLocality,
  onSelectPopularCity,
}: LocalitySelectionProps) {
  const isGCC = validateIsGCC(countryCode);
  const cities = useCities(countryCode);
  const list = useRef<FlatList<string>>(null);
  const search = useLocalitySearch({ countryCode, subCity, initialPincode: canPrefill ? pincodeFromAPi : '' });
  const { city, pincode, localities, result } = search;

  const foundPincode = !isGCC && localities.length ? search.typed : '';
  useEffect(() => {
    if (!foundPincode) return;
    FirebaseAnalytics.trackFTUManualInput({ countryCode });
    Keyboard.dismiss();
  }, [foundPincode, countryCode]);

  function type(text: string): void {
    if (isGCC) list.current?.scrollToOffset({ offset: 0 });
    search.type(text);
  }

  function select(locality: string): void {
    if (isGCC) FirebaseAnalytics.trackFTULocalityMatchGCC({ city, locality });
    else FirebaseAnalytics.trackFTULocalityMatch({ pincode, locality });
    const subLocation = isGCC ? subCity : pincode;
    AdjustAnalytics.trackFTULocalityInput({ countryCode, subLocation, localityName: locality });
    AdjustAnalytics.trackFtuLocalityPageAction({ contentId: 'click_locality_search_result', content: locality });
    const subcity = isGCC ? subCity : city;
    onSelectLocality({ pincode, locality, city, subcity, country: countryCode, geoLat: '', geoLng: '' });
  }

  function selectCity(name: string): void {
    FirebaseAnalytics.trackFTUSelectPopularCity({ city: name });
    AdjustAnalytics.trackFtuRegionSelect({ city: name });
    onSelectPopularCity?.({ pincode: '', locality: '', city: name, subcity: name, country: countryCode, geoLat: '', geoLng: '' });
  }

  const canLocate = Boolean(handleUseCurrentLocation) && !isGCC && result !== 'notServed';
  return (
    <View style={styles.screen}>
      <View style={styles.input}>
        <InputField
          type={InputTypes.SEARCH}
          icon={CustomIconNames.LOCATION_OUTLINE}
          placeholder={isGCC ? texts.TYPE_YOUR_LOCALITY_TO_SEARCH : texts.ENTER_YOUR_PINCODE}
          value={search.typed}
          onChangeText={type}
          onSearchClear={() => type('')}
          onPress={trackInputTouch}
          testID={isGCC ? 'localityInput' : 'pincodeInput'}
          {...(!isGCC && {
            keyboardType: 'number-pad' as const,
            keyboardAutoFocus: autoFocusPincodeKeyboard,
          })}
        />
      </View>
      {result === 'wholePincode' && (
        <Button
          size={ButtonSize.LARGE}
          title={texts.CONFIRM}
          accentColor={colors.accent.secondary}
          titleStyle={styles.confirm}
          onPress={() => select(ALL_LOCALITY)}
          testID="confirmButton"
        />
      )}
      {hasGeoLocationError && !canLocate && result === 'none' && <AlertStrip text={texts.LOCATION_ERROR_MESSAGE} />}
      {canLocate && handleUseCurrentLocation && (
        <View style={[styles.currentLocation, result === 'wholePincode' && styles.belowConfirm]}>
          <UseCurrentLocationButton onPress={handleUseCurrentLocation} showError={hasGeoLocationError} />
        </View>
      )}
      {result === 'listed' && <LocalityList listRef={list} data={localities} isGCC={isGCC} onSelectLocality={select} />}
      {isGCC && !localities.length && <Text style={[styles.message, styles.belowInput]}>{texts.NO_RESULTS_FOUND}</Text>}
      {result !== 'listed' && (
        <ScrollView
          bounces={false}
          showsVerticalScrollIndicator={false}
          keyboardDismissMode="on-drag"
          keyboardShouldPersistTaps="handled"
          style={styles.choices}
          contentContainerStyle={styles.choicesContent}
        >
          {result === 'notServed' && <AlertStrip text={texts.SORRY_WE_DONT_DELIVER_TO_THIS_PINCODE} />}
          {result === 'notServed' && !hidePopularCity && cities.length > 0 && (
            <>
              <Text style={[styles.message, styles.bold]}>{texts.OR}</Text>
              <CityList data={cities} onCityPress={selectCity} testIDPrefix="popularCity" />
            </>
          )}
          <SavedAddressList addresses={savedAddresses} />
        </ScrollView>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, paddingHorizontal: ScreenSpacing.DEFAULT, paddingTop: ScreenSpacing.SMALL, backgroundColor: colors.neutral.white },
  input: { marginBottom: 22 },
  confirm: { textTransform: 'capitalize' },
  currentLocation: { borderColor: colors.line.light, borderBottomWidth: 1 },
  belowConfirm: { marginTop: ScreenSpacing.DEFAULT, borderBottomWidth: 0, borderTopWidth: 1 },
  // Lets the alert extend to both edges of the screen.
  choices: { marginHorizontal: -ScreenSpacing.DEFAULT },
  choicesContent: { paddingHorizontal: ScreenSpacing.DEFAULT, paddingBottom: ScreenSpacing.DEFAULT },
  message: { ...typography.body.default, textAlign: 'center', marginVertical: ScreenSpacing.DEFAULT },
  belowInput: { marginTop: 10 },
  bold: { fontWeight: FontWeights.BOLD },
});
