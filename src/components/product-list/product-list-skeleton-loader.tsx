/*
 * Draws placeholder cards in the two-column shape of a product list. The outer view has the
 * progress bar role, so assistive technology can announce the loading state.
 */
import { StyleSheet, View } from 'react-native';

import { BorderRadius, ScreenSpacing, colors } from '@/design-system';
import { SkeletonLoader } from '@/design-system/skeleton-loader';

const ROWS = [0, 1, 2, 3];

/** Skeleton with rows of two cards. `featuredScreen` adds an image above them. */
export function ProductListSkeletonLoader({ featuredScreen = false }: { featuredScreen?: boolean }) {
  // Only the variant without the image gets padding at the top, so the image touches the upper
  // edge.
  return (
    <View accessibilityRole="progressbar" style={[styles.page, !featuredScreen && styles.belowHeader]}>
      {featuredScreen && <SkeletonLoader width="100%" height={250} />}
      {ROWS.map((row) => (
        <View key={row} style={styles.row}>
          <SkeletonLoader width="43%" height={250} skeletonStyles={styles.card} />
          <SkeletonLoader width="43%" height={250} skeletonStyles={[styles.card, styles.second]} />
        </View>
      ))}
    </View>
  );
}

/**
 * Later entries in a style array win: `second` replaces the left margin of `card` with 20 but
 * keeps its rounded corners.
 */
const styles = StyleSheet.create({
  page: { flex: 1, gap: ScreenSpacing.DEFAULT, overflow: 'hidden', backgroundColor: colors.neutral.white },
  belowHeader: { paddingTop: ScreenSpacing.DEFAULT },
  row: { flexDirection: 'row' },
  card: { marginLeft: ScreenSpacing.DEFAULT, borderRadius: BorderRadius.LARGE },
  second: { marginLeft: 20 },
});
