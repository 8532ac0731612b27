/*
 * Draws grey placeholders in the rough shape of the product page: a picture, a short title and
 * four blocks.
 */
import { StyleSheet, View } from 'react-native';

import { ScreenSpacing, colors } from '@/design-system';
import { SkeletonLoader } from '@/design-system/skeleton-loader';

export function ProductScreenSkeletonLoader() {
  return (
    <View accessibilityRole="progressbar" style={styles.page}>
      <SkeletonLoader width="100%" height={300} />
      <View style={styles.body}>
        <SkeletonLoader width="50%" height={40} />
        {[20, 200, 200, 200].map((height, place) => (
          <SkeletonLoader key={place} width="100%" height={height} />
        ))}
      </View>
    </View>
  );
}

/**
 * The placeholders alone add up to 960 points in height, so what doesn't fit on the screen is cut
 * off instead of scrolling.
 */
const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden', backgroundColor: colors.neutral.white },
  body: { gap: ScreenSpacing.DEFAULT, padding: ScreenSpacing.DEFAULT },
});
