/*
 * Puts together the header, the scrolling widgets, the footer and the popups of the home screen,
 * and holds the layout state that connects them. Scrolling the widgets decides whether the header
 * collapses. The footer reports its height, which returns to the widget page as space at the
 * bottom. The footer and the popups mount only once `useIsPainted()` returns true.
 */
import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

import { useClearAddressSearchInput } from '@/components/address-search/search-text';
import { AppFooter } from '@/components/app-footer/app-footer';
import { useAskForRating } from '@/components/orders/use-ask-for-rating';
import { useImageInset } from '@/components/top-inset';
import { useAdjustAnalytics } from '@/components/use-adjust-analytics';
import { WidgetPage } from '@/components/widget-page/widget-page';
import { store } from '@/core/atoms';
import { WidgetPages } from '@/core/constants';
import { colors } from '@/design-system';
import { useStatusBarColorOnFocus } from '@/design-system/status-bar-color';
import { useIsPainted } from '@/design-system/use-is-painted';
import { installDownloadedApp } from '@/features/launch/in-app-update';
import { useHomeSpecialBanner } from '@/state/app-init';
import { disableAddressModalWriteAtom } from '@/state/onboarding-config';

import { HomePageViewOnceTracker } from './home-page-view-once-tracker';
import { HomeScreenHeader, useHeaderHeight, useSpecialColors } from './home-header';
import { HomeOverlays } from './home-overlays';

/**
 * The comparison is strict: an offset of 55 keeps the header expanded, 56 collapses it.
 */
const MINIMUM_SCROLL_Y_TO_HIDE = 55;

export function HomeScreen() {
  // Stores a boolean instead of the offset, so that the screen renders again when the threshold is
  // crossed, not on each scroll event.
  const [isHeaderHidden, setHeaderHidden] = useState(false);
  const onScroll = useCallback(({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    // On the web, `onScroll` is called once more, 100 ms after the last scroll event. If another screen covers this one by then,
    // height and offset are 0. Ignore this call. Otherwise, the header would expand again.
    if (nativeEvent.layoutMeasurement.height > 0) setHeaderHidden(nativeEvent.contentOffset.y > MINIMUM_SCROLL_Y_TO_HIDE);
  }, []);
  const headerHeight = useHeaderHeight();
  // Stays 0 until the footer has mounted and reported its height.
  const [footerHeight, setFooterHeight] = useState(0);
  const special = useSpecialColors();
  const isPainted = useIsPainted();
  // The special banner starts behind the header.
  const { marginTop } = useImageInset();
  // Asks for the banner itself, not for `special`, which is also null if the banner has no valid
  // colour. Without a banner, the content starts below the header: with a status bar of 24 and no
  // delivery minutes, at 130 + 24 = 154.
  const topSpace = useHomeSpecialBanner() ? marginTop : headerHeight;
  useStatusBarColorOnFocus(special?.color ?? colors.accent.primary);
  useAdjustAnalytics();
  useAskForRating();
  // Pass a stable function here. `useFocusEffect()` runs its effect again whenever the callback
  // changes, so an inline function would run after each render.
  useFocusEffect(installDownloadedApp);
  useFocusEffect(useClearAddressSearchInput());
  const navigation = useNavigation();
  // Once the customer has left the home screen, keep the address modal closed.
  useEffect(() => navigation.addListener('blur', () => store.set(disableAddressModalWriteAtom, true)), [navigation]);

  return (
    <View style={styles.screen}>
      <HomePageViewOnceTracker />
      <HomeScreenHeader isHidden={isHeaderHidden} />
      <WidgetPage page={WidgetPages.HOME} onScroll={onScroll} topSpace={topSpace} bottomSpace={footerHeight} />
      {isPainted && <AppFooter showFloatingButton showTrackOrder onHeightChange={setFooterHeight} />}
      {isPainted && <HomeOverlays />}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: colors.neutral.white } });
