import { StyleSheet, View } from 'react-native';

import { BorderRadius, ScreenSpacing, colors } from '@/design-system';
import { SkeletonLoader } from '@/design-system/skeleton-loader';

const Product = () => (
  <View style={styles.row}>
    <SkeletonLoader width="15%" height={30} />
    <SkeletonLoader width="80%" height={50} skeletonStyles={styles.block} />
  </View>
);

export const OrderReviewSkeleton = () => (
  <View style={styles.page} aria-busy>
    <SkeletonLoader width="100%" height={150} skeletonStyles={styles.block} />
    <SkeletonLoader width="50%" height={30} />
    {[1, 2, 3].map((group) => (
      <View key={group} style={styles.group}>
        <SkeletonLoader width="50%" height={20} />
        <SkeletonLoader width="100%" height={50} />
        <Product />
        <Product />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, gap: ScreenSpacing.DEFAULT, padding: ScreenSpacing.DEFAULT, backgroundColor: colors.neutral.white },
  group: { gap: 12 },
  block: { borderRadius: BorderRadius.LARGE },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
});
