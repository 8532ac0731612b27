import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { FirstProducts } from '@/components/widget-page/first-products';
import { BOTTOM_TABS_HEIGHT } from '@/core/constants';
import { BorderRadius, ScreenSpacing, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { SkeletonLoader } from '@/design-system/skeleton-loader';

/** Skeleton of the home screen and the tab bar. Shown until the app-init response has arrived. */
export function HomeLoadingScreen() {
  const { top } = useSafeAreaInsets();
  const bottomInset = useBottomInset();
  return (
    <View accessibilityRole="progressbar" style={styles.page} testID="homeLoading">
      <FirstProducts />
      <View style={[styles.header, { height: 110 + top, paddingTop: top + ScreenSpacing.SMALL }]}>
        <View style={styles.address}>
          <SkeletonLoader width={20} height={20} />
          <View style={styles.lines}>
            <SkeletonLoader width={120} height={12} />
            <SkeletonLoader width={120} height={12} />
          </View>
        </View>
        <SkeletonLoader width="100%" height={44} skeletonStyles={styles.searchBox} />
      </View>
      {['first', 'second'].map((row) => (
        <View key={row} style={[styles.row, styles.banners]}>
          <SkeletonLoader width="75%" height="100%" />
          <SkeletonLoader width="25%" height="100%" />
        </View>
      ))}
      <View style={[styles.row, styles.products]}>
        <SkeletonLoader width="55%" height="100%" />
        <SkeletonLoader width="55%" height="100%" />
      </View>
      <View style={[styles.tabs, { height: bottomInset + BOTTOM_TABS_HEIGHT, paddingBottom: bottomInset }]}>
        {['Home', 'Favorites', 'Categories', 'Cart', 'Account'].map((tab) => (
          <SkeletonLoader key={tab} width={40} height={35} />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden', backgroundColor: colors.neutral.white },
  header: { justifyContent: 'space-between', paddingHorizontal: ScreenSpacing.DEFAULT, paddingBottom: ScreenSpacing.SMALL },
  address: { flexDirection: 'row', alignItems: 'center', gap: ScreenSpacing.SMALL },
  lines: { gap: ScreenSpacing.EXTRA_SMALL },
  searchBox: { borderRadius: BorderRadius.LARGE },
  row: { flexDirection: 'row', gap: ScreenSpacing.SMALL, marginTop: ScreenSpacing.DEFAULT, paddingLeft: ScreenSpacing.DEFAULT },
  banners: { height: 150 },
  products: { height: 250 },
  tabs: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
    backgroundColor: colors.neutral.white,
  },
});
