import { StyleSheet, View } from 'react-native';

import { ScreenSpacing, colors } from '@/design-system';
import { SkeletonLoader } from '@/design-system/skeleton-loader';

const LINES = [0, 1, 2, 3, 4, 5, 6, 7];

export const AccountDeleteSkeltonLoader = () => (
  <View style={styles.page}>
    <SkeletonLoader width="50%" height={32} />
    <SkeletonLoader width="80%" height={16} />
    {LINES.map((line) => (
      <SkeletonLoader key={line} width="90%" height={24} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, gap: ScreenSpacing.DEFAULT, padding: ScreenSpacing.DEFAULT, backgroundColor: colors.neutral.white },
});
