import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useDeliverWithLoader } from '@/components/address-search/use-deliver-with-loader';
import { UseCurrentLocationButton } from '@/components/address-search/use-current-location-button';
import { AppInitGate } from '@/components/app-init-gate/app-init-gate';
import { SwitchCountryWithoutLocation } from '@/components/country-switch/switch-country';
import { AlertStrip, CityList, CityListHeader, ItemSeparator } from '@/components/locality-selection/list-parts';
import { LocalitiesGate } from '@/components/locality-selection/localities-gate';
import { SavedAddressList } from '@/components/locality-selection/saved-address';
import { useDeviceLocation } from '@/components/locality-selection/use-device-location';
import { AppStrings } from '@/core/app-strings';
import type { RouteParams } from '@/core/routes';
import { ScreenSpacing, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { SkeletonLoader } from '@/design-system/skeleton-loader';
import { useCities } from '@/features/location/localities';
import { useSavedAddresses } from '@/state/addresses';
import { useCountryCode } from '@/state/app-init';

const PLACEHOLDERS = [0, 1, 2, 3, 4, 5, 6, 7];
const { SORRY_WE_DONT_DELIVER_TO_THIS_CITY } = AppStrings.localitySelection;

const HomeCitySelectionLoader = () => (
  <View style={[styles.screen, styles.content]} aria-busy>
    <CityListHeader />
    {PLACEHOLDERS.map((index) => (
      <View key={index} style={[styles.placeholder, index > 0 && styles.ruled]}>
        <SkeletonLoader width={24} height={24} />
        <SkeletonLoader width="50%" height={24} />
      </View>
    ))}
  </View>
);

function HomeCitySelection({ countryCode }: { countryCode: string }) {
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<RouteParams, 'HomeCitySelection'>>();
  const cities = useCities(countryCode);
  const savedAddresses = useSavedAddresses();
  const paddingBottom = useBottomInset();
  const deliverTo = useDeliverWithLoader();
  const showLocationError = () => navigation.navigate('HomeCitySelection', { hasGeoLocationError: true });
  const deviceLocation = useDeviceLocation({
    countryCode,
    onFailure: showLocationError,
    onLocation(result) {
      if (result.kind === 'served') return deliverTo({ location: result.location });
      if (result.kind !== 'localityUnknown') return showLocationError();
      navigation.navigate('HomeLocalitySelection', { city: result.city, hasGeoLocationError: true });
    },
  });

  return (
    <ScrollView
      bounces={false}
      showsVerticalScrollIndicator={false}
      style={styles.screen}
      contentContainerStyle={[styles.content, { paddingBottom }]}
    >
      <SwitchCountryWithoutLocation />
      {params?.hasGeoLocationError ? (
        <AlertStrip text={SORRY_WE_DONT_DELIVER_TO_THIS_CITY} />
      ) : (
        <>
          <UseCurrentLocationButton onPress={() => void deviceLocation.locate()} showError={deviceLocation.isPermissionDenied} />
          <ItemSeparator />
          <SavedAddressList addresses={savedAddresses} />
        </>
      )}
      <CityList data={cities} onCityPress={(city) => navigation.navigate('HomeLocalitySelection', { city })} />
      {deviceLocation.popup}
    </ScrollView>
  );
}

/** Lets customers in GCC countries change the delivery location. */
export function HomeCitySelectionScreen() {
  const countryCode = useCountryCode() ?? '';
  const placeholder = <HomeCitySelectionLoader />;
  return (
    <AppInitGate placeholder={placeholder}>
      <LocalitiesGate country={countryCode} placeholder={placeholder}>
        <HomeCitySelection countryCode={countryCode} />
      </LocalitiesGate>
    </AppInitGate>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.neutral.white },
  content: { paddingHorizontal: ScreenSpacing.DEFAULT },
  placeholder: { flexDirection: 'row', alignItems: 'center', gap: ScreenSpacing.DEFAULT, height: 60 },
  ruled: { borderTopWidth: 1, borderColor: colors.background.medium },
});
