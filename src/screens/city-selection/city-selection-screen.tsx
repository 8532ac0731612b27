import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { ScrollView, StyleSheet } from 'react-native';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { AlertStrip, CityList } from '@/components/locality-selection/list-parts';
import { LocalitiesGate } from '@/components/locality-selection/localities-gate';
import { AppStrings } from '@/core/app-strings';
import { CountryCodes } from '@/core/constants';
import type { RouteParams } from '@/core/routes';
import { ScreenSpacing, Spinner, colors } from '@/design-system';
import { useCities } from '@/features/location/localities';

const { SORRY_WE_DONT_DELIVER_TO_THIS_CITY, LOCATION_ERROR_MESSAGE_UAE } = AppStrings.localitySelection;

/** Lists the cities of a GCC country. The next screen asks for the locality. */
export function CitySelectionScreen() {
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<RouteParams, 'CitySelection'>>();
  const country = params?.country || CountryCodes.AE;
  const cities = useCities(country);

  function select(city: string): void {
    navigation.navigate('LocalitySelection', { city, country });
    AdjustAnalytics.trackFTUCityInput({ city, country });
    AdjustAnalytics.trackFtuCityPageAction({ contentId: 'click_btn_city_select', content: city });
  }

  return (
    <ScrollView bounces={false} style={styles.screen} contentContainerStyle={styles.content}>
      {params?.hasGeoLocationError && <AlertStrip text={SORRY_WE_DONT_DELIVER_TO_THIS_CITY} />}
      {params?.isLocationPermissionDenied && <AlertStrip text={LOCATION_ERROR_MESSAGE_UAE} />}
      <LocalitiesGate country={country} placeholder={<Spinner />}>
        <CityList data={cities} onCityPress={select} />
      </LocalitiesGate>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.neutral.white },
  content: { paddingHorizontal: ScreenSpacing.DEFAULT },
});
