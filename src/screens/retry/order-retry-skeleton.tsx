import { StyleSheet, View } from 'react-native';

import { BorderRadius, ScreenSpacing } from '@/design-system';
import { SkeletonLoader } from '@/design-system/skeleton-loader';

export const OrderRetrySkeleton = () => (
  <View style={styles.page} aria-busy>
    <SkeletonLoader width="70%" height={20} />
    <SkeletonLoader width="100%" height={250} skeletonStyles={styles.block} />
    <SkeletonLoader width="100%" height={70} skeletonStyles={styles.block} />
    {[1, 2, 3].map((button) => (
      <SkeletonLoader key={button} width="90%" height={50} skeletonStyles={styles.block} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  page: { alignItems: 'center', gap: 16, padding: ScreenSpacing.DEFAULT },
  block: { borderRadius: BorderRadius.LARGE },
});
