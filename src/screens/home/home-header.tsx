import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Animated, Platform, Pressable, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { WidgetPages } from '@/core/constants';
import { ScreenSpacing, colors } from '@/design-system';
import { isValidHexColor } from '@/design-system/tokens';
import { useSearchScreenVersion } from '@/features/catalogue/catalogue-config';
import { useHomeSpecialBanner, useWidgets } from '@/state/app-init';
import { useIsGeolocationOnboardingActive } from '@/state/onboarding-config';
import { useIsGCC } from '@/state/location-info';
import { useGetSmallestSlotStoreInfo } from '@/state/stores';

import { AnimatedSearchInput } from './animated-search-input';
import { DeliveryTimeInfo, LocationInfo } from './delivery-location';
import { OrvaneCashWallet, useCanShowOrvaneCashWallet } from './orvane-cash-wallet';
import { StoriesAvatar } from './stories-avatar';

const ANIMATION_DURATION = 200;

/** Returns a function that opens the screen to change the delivery location. */
function useChangeLocation(): () => void {
  const navigation = useNavigation();
  const isMapBased = useIsGeolocationOnboardingActive();
  const isGCC = useIsGCC();
  return () => {
    if (isMapBased) navigation.dispatch(StackActions.push('SelectAddressScreen'));
    else navigation.navigate(isGCC ? 'HomeCitySelection' : 'HomeLocalitySelection');
  };
}

/** Returns the colours of the special banner, or null. The banner shows through the header until the customer scrolls. */
export function useSpecialColors() {
  const special = useHomeSpecialBanner();
  const color = isValidHexColor(special?.color) ? special?.color : undefined;
  return color ? { color, text: special?.font_color, ring: special?.story_border_color, flashIcon: special?.flash_icon } : null;
}

/**
 * Space for the header below the status bar, and how far the header slides up when the customer scrolls. The header is higher if
 * it also shows the minutes until delivery.
 */
const SIZES = { withoutMinutes: { height: 130, slideDistance: 55 }, withMinutes: { height: 156, slideDistance: 80 } };
const useHeaderSize = () => (useGetSmallestSlotStoreInfo()?.slot_eta ? SIZES.withMinutes : SIZES.withoutMinutes);
export const useHeaderHeight = (): number => useHeaderSize().height + useSafeAreaInsets().top;

interface HomeScreenHeaderProps {
  isHidden: boolean;
  accentColor?: string;
  numberOfLinesInSubHeading?: number;
}

/** Shows the delivery location, the minutes until delivery if they are known, and the search field. Collapses when the customer scrolls. */
export function HomeScreenHeader({ isHidden, accentColor = colors.accent.primary, numberOfLinesInSubHeading = 1 }: HomeScreenHeaderProps) {
  const { top } = useSafeAreaInsets();
  const navigation = useNavigation();
  const showChangeLocationScreen = useChangeLocation();
  const earliestStore = useGetSmallestSlotStoreInfo();
  const [animationProgress] = useState(() => new Animated.Value(0));
  const { slideDistance } = useHeaderSize();
  const searchRoute = useSearchScreenVersion();
  const hasStoreCredit = useCanShowOrvaneCashWallet();
  const isRaised = !useHomeSpecialBanner();
  const special = useSpecialColors();
  const color = special?.text || colors.neutral.white;
  useEffect(() => {
    const toValue = isHidden ? 1 : 0;
    Animated.timing(animationProgress, { toValue, duration: ANIMATION_DURATION, useNativeDriver: Platform.OS !== 'web' }).start();
  }, [animationProgress, isHidden]);
  // Slide the header up until only the search field is visible below the status bar.
  const slide = { transform: [{ translateY: Animated.multiply(animationProgress, -slideDistance) }] };
  const fade = { opacity: Animated.subtract(1, animationProgress) };
  // Make the header transparent only while the special banner is behind it. The home screen renders this banner only together with widgets.
  const hasWidgets = useWidgets({ page: WidgetPages.HOME }).length > 0;
  const background = { backgroundColor: special?.color ?? accentColor, opacity: special && hasWidgets ? animationProgress : 1 };

  return (
    <>
      <Animated.View
        style={[
          styles.header,
          isRaised && [styles.raised, { backgroundColor: accentColor }],
          { paddingTop: top + ScreenSpacing.DEFAULT },
          slide,
        ]}
      >
        <Animated.View style={[StyleSheet.absoluteFill, background]} />
        <Animated.View style={[styles.row, fade]}>
          <Pressable
            accessibilityRole="button"
            accessibilityHint="Changes the delivery location"
            onPress={showChangeLocationScreen}
            style={({ pressed }) => [styles.place, pressed && styles.pressed]}
            testID="changeLocationScreen"
          >
            {earliestStore?.slot_eta ? (
              <DeliveryTimeInfo
                store={earliestStore}
                numberOfLines={numberOfLinesInSubHeading}
                color={color}
                flashIcon={special?.flashIcon}
              />
            ) : (
              <LocationInfo numberOfLines={numberOfLinesInSubHeading} color={color} />
            )}
          </Pressable>
          {hasStoreCredit ? <OrvaneCashWallet /> : <StoriesAvatar borderColor={special?.ring || colors.accent.secondary} />}
        </Animated.View>
        <AnimatedSearchInput onPress={() => navigation.navigate(searchRoute)} />
      </Animated.View>
      <Animated.View style={[styles.statusBar, { height: top }, background]} />
    </>
  );
}

const styles = StyleSheet.create({
  header: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 1,
    paddingHorizontal: ScreenSpacing.DEFAULT,
    paddingBottom: 12,
  },
  raised: { elevation: 4 },
  statusBar: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 2 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12, paddingBottom: 12 },
  place: { flex: 1 },
  pressed: { opacity: 0.7 },
});
