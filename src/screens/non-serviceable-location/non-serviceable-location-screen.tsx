import { useFocusEffect, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Analytics } from '@/analytics/analytics';
import { useClearAddressSearchInput } from '@/components/address-search/search-text';
import { AppStrings } from '@/core/app-strings';
import type { RouteParams } from '@/core/routes';
import { staticFile } from '@/core/static-files';
import { nullSafeToString } from '@/core/texts';
import { Button, ButtonSize, CustomIconNames, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { LinearGradient } from '@/design-system/linear-gradient';
import { useStatusBarColorOnFocus } from '@/design-system/status-bar-color';
import { useGetNonServiceableLocationAtom } from '@/features/location/location-state';
import { useIsLoggedIn } from '@/state/customer';

const SEARCH = { focusSearchInput: true, skipLocationAutoSelect: true };

/** Opens the account screen, or the sign-in screen for guests. */
function AccountButton() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const route = useIsLoggedIn() ? 'NonServiceableAccountScreen' : 'SignIn';

  function open(): void {
    if (route === 'SignIn') navigation.navigate(route, { isNonServiceableFlow: true });
    else navigation.navigate(route);
    Analytics.onboarding.notServiceable.trackClickAccountButton();
  }

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={AppStrings.register.ACCOUNT}
      onPress={open}
      style={styles.account}
      testID="account"
    >
      <Icon name={CustomIconNames.USER} size={24} color={colors.neutral.white} />
    </Pressable>
  );
}

/** Tells the customer that no store delivers to the selected location, and lets them try another one. */
export function NonServiceableLocationScreen() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const { params } = useRoute<RouteProp<RouteParams, 'NonServiceableLocationScreen'>>();
  const storedLocation = useGetNonServiceableLocationAtom();
  const { top } = useSafeAreaInsets();
  useStatusBarColorOnFocus();
  useFocusEffect(useClearAddressSearchInput());

  const place = params?.address ?? storedLocation;
  const title = place?.locality || nullSafeToString(place?.pincode);
  const description = place?.formattedAddress || place?.street || place?.city;

  function changeLocation(): void {
    navigation.navigate('SelectAddressScreen', SEARCH);
    Analytics.onboarding.notServiceable.trackClickTryAnotherLocation();
  }

  return (
    <LinearGradient
      colors={[colors.accent.primary, colors.neutral.white, colors.neutral.white]}
      locations={[0.2, 0.7, 1]}
      style={[styles.screen, { paddingTop: top + ScreenSpacing.SMALL }]}
    >
      <View style={styles.header}>
        <Pressable
          accessibilityRole="button"
          accessibilityHint="Changes the delivery location"
          onPress={changeLocation}
          style={styles.place}
        >
          <Icon name={CustomIconNames.LOCATION_FILL} size={32} color={colors.neutral.white} />
          <View style={styles.placeTexts}>
            <View style={styles.titleRow}>
              {title ? (
                <Text numberOfLines={1} style={styles.title}>
                  {title}
                </Text>
              ) : null}
              <Icon name="chevron-down-outline" size={18} color={colors.neutral.white} />
            </View>
            {description ? (
              <Text numberOfLines={1} style={styles.description}>
                {description}
              </Text>
            ) : null}
          </View>
        </Pressable>
        <AccountButton />
      </View>

      <View style={styles.body}>
        <Image source={{ uri: staticFile('images/mobile/home/not_serviceable.png') }} contentFit="contain" style={styles.image} />
        <Text accessibilityRole="header" style={styles.heading}>
          {' Location not serviceable'}
        </Text>
        <Text style={styles.text}>Our team is working tirelessly to bring deliveries at your location</Text>
        <View style={styles.button}>
          <Button
            size={ButtonSize.LARGE}
            title="Try changing location"
            disableTextTransform
            onPress={changeLocation}
            testID="changeLocation"
          />
        </View>
      </View>
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, paddingHorizontal: ScreenSpacing.DEFAULT },
  header: { flexDirection: 'row', alignItems: 'center' },
  place: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: ScreenSpacing.SMALL, minHeight: 48 },
  account: { width: 44, height: 44, alignItems: 'flex-end', justifyContent: 'center' },
  placeTexts: { flex: 1 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: ScreenSpacing.EXTRA_SMALL },
  title: { ...typography.title.bold, color: colors.neutral.white, flexShrink: 1 },
  description: { ...typography.body.small, color: colors.neutral.white },
  body: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: ScreenSpacing.SMALL },
  image: { width: '60%', aspectRatio: 1 },
  heading: { ...typography.title.bold, textAlign: 'center' },
  text: { ...typography.body.default, textAlign: 'center' },
  button: { width: '100%', marginTop: ScreenSpacing.DEFAULT },
});
