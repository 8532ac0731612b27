import { CommonActions, useIsFocused, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { Analytics } from '@/analytics/analytics';
import { FirebaseAnalytics } from '@/analytics/firebase';
import { CountryLine } from '@/components/country-switch/switch-country';
import { useLocationObstacle } from '@/components/location-prompts/location-obstacle-popup';
import { AppStrings } from '@/core/app-strings';
import { Queries, validateIsGCC } from '@/core/constants';
import { to } from '@/core/result';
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
import { runWithLoader } from '@/design-system/loader';
import { showInfoToast } from '@/design-system/toasts';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import { endOnboarding } from '@/features/launch/end-onboarding';
import { getAllLocalitiesMutation, useRestoreLocalitiesOfCountry, useCountryInfo, useFTUBanner } from '@/features/location/localities';
import { useFindServiceableLocation, type ServiceableLocationResult } from '@/features/location/find-serviceable-location';
import { queryClient, runMutation } from '@/state/query-client';

const texts = AppStrings.onBoardingChoice;
const trackClick = (contentId: string, content?: string) => AdjustAnalytics.trackFtuLandingPageAction({ contentId, content });

/** Sets the delivery location from the device location, or manually: by city in the Gulf countries, by pincode in India. */
export function OnboardingChoiceScreen() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const { country } = useRoute<RouteProp<RouteParams, 'OnboardingChoice'>>().params;
  const isGCC = validateIsGCC(country);
  const countryName = useCountryInfo(country)?.name ?? '';
  const banner = useFTUBanner();
  const paddingBottom = useBottomInset() + LARGE_BUTTON_HEIGHT;
  const findServiceableLocation = useFindServiceableLocation(country);
  const { showObstacle, popup } = useLocationObstacle();

  useRestoreLocalitiesOfCountry(useIsFocused() ? country : '');

  useEffect(() => Analytics.trackFTULanding({ country }), [country]);

  function selectManually(found: { city?: string; pincode?: string } = {}): void {
    const { city, pincode } = found;
    if (isGCC && !city) navigation.navigate('CitySelection', { country, hasGeoLocationError: true });
    else navigation.navigate('LocalitySelection', { country, hasGeoLocationError: true, ...(isGCC ? { city } : { pincode }) });
  }

  function handleFailure(error: Error): void {
    const found = showObstacle(error);
    if (found === 'permission') FirebaseAnalytics.trackFTULocationAccess({ action: 'permission_denied', country });
    if (found) return;
    if (isGCC) {
      navigation.navigate('CitySelection', { country, isLocationPermissionDenied: true });
      return;
    }
    selectManually();
    FirebaseAnalytics.trackFTULocationAccess({ action: 'location_rejected', country });
    trackClick('location_rejected');
    AdjustAnalytics.trackFTULandingInput({ contentCategory: texts.API, value: texts.UNSERVICEABLE });
  }

  async function handleOutcome(outcome: ServiceableLocationResult): Promise<void> {
    switch (outcome.kind) {
      case 'served':
        return endOnboarding(outcome.location);
      case 'localityUnknown':
        return selectManually(outcome);
      case 'notServed':
        return selectManually({ pincode: outcome.pincode });
      case 'abroad':
        return selectManually();
      case 'pincodeMissing':
        return showInfoToast({ message: AppStrings.geolocation.WE_ARE_NOT_CURRENTLY_SERVING_TO_YOUR_LOCATION });
      case 'otherCountry': {
        const [error] = await to(runMutation(getAllLocalitiesMutation, { countryCode: outcome.country }));
        if (!error && navigation.isFocused()) navigation.navigate('OnboardingChoice', { country: outcome.country });
      }
    }
  }

  const handleCurrentLocation = useOneAtATime(async () => {
    FirebaseAnalytics.trackFTUCurrentLocation({ country });
    trackClick('click_btn_get_location');
    const [error, outcome] = await to(runWithLoader(findServiceableLocation));
    // Ignore the result if the customer has left this screen in the meantime.
    if (!navigation.isFocused()) return;
    if (error) return handleFailure(error);
    FirebaseAnalytics.trackFTULocationAccess({ action: 'location_granted', country });
    trackClick('location_granted');
    // Don't await `handleOutcome`: it may load the localities of another country, and the button must work again before that.
    void handleOutcome(outcome);
  });

  function switchCountry(chosen: string): void {
    FirebaseAnalytics.trackFTUSwitchCountry({ country: chosen });
    trackClick('click_btn_switch_country', chosen);
    queryClient.removeQueries({ queryKey: [Queries.ALL_LOCALITIES] });
    saveSelectedCountryToStorage(chosen);
    navigation.dispatch(CommonActions.reset({ routes: [{ name: 'Landing', params: { country: chosen } }] }));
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
