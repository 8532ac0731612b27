import { StackActions, useNavigation } from '@react-navigation/native';
import type { LayoutChangeEvent } from 'react-native';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useDerivedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ScreenSpacing, colors } from '@/design-system';
import { useIsGeolocationOnboardingActive } from '@/state/onboarding-config';
import { useIsGCC } from '@/state/location-info';
import { useGetSmallestSlotStoreInfo } from '@/state/stores';

import { DeliveryTimeInfo, LocationInfo } from './delivery-place';

const MINIMUM_SCROLL_Y_TO_HIDE = 55;
const ANIMATION_DURATION = 200;

/** The way from the home page to another delivery place. */
function useChangeLocation(): () => void {
  const navigation = useNavigation();
  const isMapBased = useIsGeolocationOnboardingActive();
  const isGCC = useIsGCC();
  return () => {
    if (isMapBased) navigation.dispatch(StackActions.push('SelectAddressScreen'));
    else navigation.navigate(isGCC ? 'HomeCitySelection' : 'HomeLocalitySelection');
  };
}

interface HomeScreenHeaderProps {
  scrollOffsetY: SharedValue<number>;
  onHeightChange: (height: number) => void;
  accentColor?: string;
  numberOfLinesInSubHeading?: number;
}

/** Where the order goes, or how soon it can be there; it makes room when the page is scrolled. */
export function HomeScreenHeader({
  scrollOffsetY,
  onHeightChange,
  accentColor = colors.accent.primary,
  numberOfLinesInSubHeading = 1,
}: HomeScreenHeaderProps) {
  const { top } = useSafeAreaInsets();
  const changeLocation = useChangeLocation();
  const earliestStore = useGetSmallestSlotStoreInfo();
  const progress = useDerivedValue(() =>
    withTiming(scrollOffsetY.value > MINIMUM_SCROLL_Y_TO_HIDE ? 1 : 0, { duration: ANIMATION_DURATION }),
  );
  // Up to the status bar, which stays on the header's colour.
  const slide = useAnimatedStyle(() => ({ transform: [{ translateY: `${-100 * progress.value}%` }] }));
  const fade = useAnimatedStyle(() => ({ opacity: 1 - progress.value }));

  return (
    <>
      <Animated.View
        onLayout={(event: LayoutChangeEvent) => onHeightChange(event.nativeEvent.layout.height)}
        style={[styles.header, { paddingTop: top + ScreenSpacing.DEFAULT, backgroundColor: accentColor }, slide]}
      >
        <Animated.View style={fade}>
          <Pressable
            accessibilityRole="button"
            accessibilityHint="Changes the delivery location"
            onPress={changeLocation}
            style={({ pressed }) => pressed && styles.pressed}
            testID="changeLocationScreen"
          >
            {earliestStore?.slot_eta ? (
              <DeliveryTimeInfo store={earliestStore} numberOfLines={numberOfLinesInSubHeading} />
            ) : (
              <LocationInfo numberOfLines={numberOfLinesInSubHeading} />
            )}
          </Pressable>
        </Animated.View>
      </Animated.View>
      <View style={[styles.statusBar, { height: top, backgroundColor: accentColor }]} />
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
    paddingBottom: ScreenSpacing.DEFAULT,
  },
  statusBar: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 2 },
  pressed: { opacity: 0.7 },
});
