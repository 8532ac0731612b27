import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { Platform, StyleSheet, View } from 'react-native';

import { validateIsGCC } from '@/core/constants';
import { getIsLandingLoginSkipped } from '@/core/storage';
import { BackButton, FONT_FAMILY, FontWeights, HEADER_FONT_SIZE, Text, colors } from '@/design-system';
import { windowSize } from '@/design-system/window-size';
import { useAppInfo, useGetNonServiceableLocationAtom, useCanOpenHomeTabs } from '@/features/location/location-state';
import { useCountryCode } from '@/state/app-init';
import { useIsLoggedIn } from '@/state/customer';
import { useIsGeolocationOnboardingActive } from '@/state/onboarding-config';

import { returnToOpenRoute } from './navigate-rule';
import { ROUTE_TABLE, type ShellState } from './route-table';
import { inScreenFrame } from './screen-frame';
import { OpenAcceptedOrder } from './open-accepted-order';

export const RootStack = createNativeStackNavigator();

/** Smaller on narrow devices, so that the longest title fits beside the back button. */
const TITLE_SIZE = Math.min(HEADER_FONT_SIZE, windowSize.width / 22);

function useShellState(): ShellState {
  const { appInfo } = useAppInfo();
  return {
    hasCity: Boolean(appInfo?.city),
    isGeolocationOnboarding: useIsGeolocationOnboardingActive(),
    isLandingLoginSkipped: Boolean(getIsLandingLoginSkipped()),
    isLoggedIn: useIsLoggedIn(),
    isHomeReady: useCanOpenHomeTabs(),
    isGCC: validateIsGCC(useCountryCode()),
    isNonServiceable: Boolean(useGetNonServiceableLocationAtom()),
  };
}

/** Replaces React Navigation's title on Android, which would grow with the system's font size. */
const HeaderTitle = ({ children }: { children: string }) => (
  <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
    {children}
  </Text>
);

const screenOptions = ({ navigation }: { navigation: { canGoBack(): boolean; goBack(): void } }): NativeStackNavigationOptions => ({
  animation: 'fade_from_bottom',
  contentStyle: { backgroundColor: colors.neutral.white },
  headerBackVisible: false,
  headerShadowVisible: false,
  headerTitleAlign: 'center',
  headerTitleStyle: styles.title,
  headerTitle: Platform.OS === 'android' ? HeaderTitle : undefined,
  headerLeft: () =>
    navigation.canGoBack() ? (
      <View style={Platform.OS === 'web' && styles.headerMargin}>
        <BackButton goBack={navigation.goBack} />
      </View>
    ) : null,
});

export function RootNavigator() {
  const state = useShellState();
  const routes = ROUTE_TABLE.filter((route) => route.isRegistered(state));

  return (
    <>
      <RootStack.Navigator UNSTABLE_router={returnToOpenRoute} screenOptions={screenOptions} screenLayout={inScreenFrame}>
        {routes.map(({ name, screen, options, initialParams, getKey }) => (
          <RootStack.Screen
            key={name}
            name={name}
            component={screen}
            options={
              typeof options === 'function'
                ? ({ route, navigation }) => options({ params: route.params, goBack: navigation.goBack } as never)
                : options
            }
            initialParams={initialParams}
            navigationKey={getKey?.(state)}
          />
        ))}
      </RootStack.Navigator>
      <OpenAcceptedOrder />
    </>
  );
}

const styles = StyleSheet.create({
  title: { fontFamily: FONT_FAMILY, fontWeight: FontWeights.MEDIUM, fontSize: TITLE_SIZE },
  // Only for the web, because native headers have their own margin.
  headerMargin: { marginLeft: 16 },
});
