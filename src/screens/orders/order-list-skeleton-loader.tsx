import { StyleSheet, View } from 'react-native';

import { BorderRadius, ScreenSpacing, colors } from '@/design-system';
import { SkeletonLoader } from '@/design-system/skeleton-loader';

const Bar = ({ width = '100%' }: { width?: '100%' | '50%' }) => <SkeletonLoader width={width} height={16} />;

export const OrderListSkeletonLoader = () => (
  <View aria-busy style={styles.page}>
    {[1, 2, 3, 4, 5].map((order) => (
      <View key={order} style={styles.order}>
        <Bar />
        <Bar width="50%" />
        <View style={styles.product}>
          <SkeletonLoader width="30%" height="100%" />
          <View style={styles.texts}>
            <Bar />
            <Bar />
          </View>
        </View>
        <Bar />
        <SkeletonLoader width="100%" height="20%" />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden', paddingHorizontal: ScreenSpacing.DEFAULT, backgroundColor: colors.neutral.white },
  order: {
    height: 250,
    gap: 8,
    marginTop: 32,
    padding: 16,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.skeleton.light,
  },
  product: { height: '30%', flexDirection: 'row', gap: 16 },
  texts: { flex: 1, justifyContent: 'center', gap: 8 },
});
