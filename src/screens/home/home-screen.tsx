import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated';

import { useAdjustAnalytics } from '@/components/use-adjust-analytics';
import { WidgetPage } from '@/components/widget-page/widget-page';
import { WidgetPages } from '@/core/constants';
import { colors } from '@/design-system';
import { useStatusBarColorOnFocus } from '@/design-system/status-bar-color';
import { installDownloadedApp } from '@/features/launch/in-app-update';

import { HomePageViewOnceTracker } from './home-page-view-once-tracker';
import { HomeScreenHeader } from './home-header';

export function HomeScreen() {
  const scrollOffsetY = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler((event) => {
    scrollOffsetY.value = event.contentOffset.y;
  });
  const [headerHeight, setHeaderHeight] = useState(0);
  useStatusBarColorOnFocus(colors.accent.primary);
  useAdjustAnalytics();
  useFocusEffect(useCallback(() => installDownloadedApp(), []));

  return (
    <View style={styles.screen}>
      <HomePageViewOnceTracker />
      <WidgetPage page={WidgetPages.HOME} onScroll={onScroll} topSpace={headerHeight} />
      <HomeScreenHeader scrollOffsetY={scrollOffsetY} onHeightChange={setHeaderHeight} />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: colors.neutral.white } });
