import { StyleSheet, View, type DimensionValue } from 'react-native';

import { ScreenSpacing } from '@/design-system';
import { SkeletonLoader } from '@/design-system/skeleton-loader';

const TEXT: [DimensionValue, number][] = [
  ['100%', 20],
  ['100%', 20],
  ['100%', 20],
];
const LINES: [DimensionValue, number][] = [['60%', 20], ['30%', 10], ['30%', 10], ['80%', 30], ['60%', 20], ...TEXT, ['60%', 20], ...TEXT];

export const RecipeDetailsSkeletonLoader = () => (
  <View accessibilityRole="progressbar" style={styles.page}>
    <SkeletonLoader width="100%" height={250} />
    {LINES.map(([width, height], line) => (
      <SkeletonLoader key={line} width={width} height={height} />
    ))}
  </View>
);

const styles = StyleSheet.create({ page: { flex: 1, gap: 12, padding: ScreenSpacing.DEFAULT, overflow: 'hidden' } });
