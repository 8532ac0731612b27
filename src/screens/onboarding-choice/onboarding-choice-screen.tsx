import { CommonActions, useIsFocused, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { FirebaseAnalytics } from '@/analytics/firebase';
import { CountryLine } from '@/components/country-switch/switch-country';
import { AppStrings } from '@/core/app-strings';
import { Queries, validateIsGCC } from '@/core/constants';
import type { RouteParams } from '@/core/routes';
import { saveSelectedCountryToStorage } from '@/core/storage';
import {
  BorderRadius,
  Button,
  ButtonSize,
  ButtonTypes,
  CustomIconNames,
  Icon,
  IconSizes,
  ScreenSpacing,
  Text,
  colors,
  typography,
} from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { LARGE_BUTTON_HEIGHT } from '@/design-system/button-styles';
import { DynamicHeightImage } from '@/design-system/dynamic-height-image';
import { useRestoreLocalitiesOfCountry, useCountryInfo, useFTUBanner } from '@/features/location/localities';
import { queryClient } from '@/state/query-client';

import { trackClick } from './track-click';
import { useCurrentLocation } from './use-current-location';

const texts = AppStrings.onBoardingChoice;

/** Sets the delivery location from the device location, or manually: by city in GCC countries, by pincode in India. */
export function OnboardingChoiceScreen() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const { country } = useRoute<RouteProp<RouteParams, 'OnboardingChoice'>>().params;
  const isGCC = validateIsGCC(country);
  const countryName = useCountryInfo(country)?.name ?? '';
  const banner = useFTUBanner();
  const paddingBottom = useBottomInset() + LARGE_BUTTON_HEIGHT;
  const { handleCurrentLocation, popup } = useCurrentLocation(country);

  useRestoreLocalitiesOfCountry(useIsFocused() ? country : '');

  useEffect(() => Analytics.trackFTULanding({ country }), [country]);

  function switchCountry(selected: string): void {
    FirebaseAnalytics.trackFTUSwitchCountry({ country: selected });
    trackClick('click_btn_switch_country', selected);
    queryClient.removeQueries({ queryKey: [Queries.ALL_LOCALITIES] });
    saveSelectedCountryToStorage(selected);
    navigation.dispatch(CommonActions.reset({ routes: [{ name: 'Landing', params: { country: selected } }] }));
  }

  return (
    <View style={styles.screen}>
      <Text style={styles.prompt}>{isGCC ? texts.PLEASE_SELECT_YOUR_CITY : texts.PLEASE_ENTER_YOUR_PINCODE}</Text>
      <Button
        size={ButtonSize.LARGE}
        type={ButtonTypes.OUTLINE}
        icon={CustomIconNames.NAVIGATION}
        title={texts.USE_CURRENT_LOCATION}
        onPress={() => void handleCurrentLocation()}
        testID="currentLocation"
      />
      <Text style={styles.or}>{texts.OR}</Text>
      {isGCC ? (
        <Button
          size={ButtonSize.LARGE}
          type={ButtonTypes.CLEAR}
          title={texts.SELECT_YOUR_CITY}
          titleStyle={styles.underlined}
          onPress={() => navigation.navigate('CitySelection', { country })}
          testID="citySelection"
        />
      ) : (
        <Pressable
          accessibilityRole="button"
          hitSlop={1}
          onPress={() => navigation.navigate('LocalitySelection', { country })}
          style={styles.pincode}
          testID="pincodeInput"
        >
          <Icon name={CustomIconNames.LOCATION_OUTLINE} size={IconSizes.MEDIUM} color={colors.gray.medium} />
          <Text style={styles.placeholder}>{texts.ENTER_YOUR_PINCODE}</Text>
        </Pressable>
      )}
      <CountryLine
        code={country}
        name={countryName}
        onSwitchCountry={switchCountry}
        onOpen={() => trackClick('click_btn_switch_country_option')}
      />
      {banner ? (
        <View style={[styles.banner, { paddingBottom }]}>
          <DynamicHeightImage source={{ uri: banner }} />
        </View>
      ) : null}
      {popup}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    gap: ScreenSpacing.DEFAULT,
    padding: ScreenSpacing.DEFAULT,
    paddingBottom: 0,
    backgroundColor: colors.neutral.white,
  },
  prompt: { ...typography.body.default, textAlign: 'center', marginVertical: ScreenSpacing.DEFAULT },
  or: { ...typography.body.default, textAlign: 'center' },
  underlined: { textDecorationLine: 'underline' },
  pincode: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: ScreenSpacing.DEFAULT,
    height: 42,
    paddingHorizontal: ScreenSpacing.DEFAULT,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.background.light,
  },
  placeholder: { ...typography.body.default, color: colors.gray.light },
  banner: { marginTop: 'auto', marginHorizontal: -ScreenSpacing.DEFAULT },
});
