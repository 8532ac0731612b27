import { StyleSheet, View, type DimensionValue } from 'react-native';

import { ScreenSpacing, colors } from '@/design-system';
import { SkeletonLoader } from '@/design-system/skeleton-loader';

/** The widths of the bars in each kind of skeleton line. */
const TEXT: DimensionValue[] = ['100%'];
const PAIR: DimensionValue[] = ['30%', '30%'];
const HALF: DimensionValue[] = ['50%'];
const SHORT: DimensionValue[] = ['20%'];
const LINES = [TEXT, TEXT, TEXT, TEXT, PAIR, PAIR, PAIR, PAIR, HALF, PAIR, PAIR, PAIR, SHORT, HALF, SHORT, HALF, SHORT, HALF];

export const OrderDetailsSkeletonLoader = () => (
  <View style={styles.page} aria-busy>
    {LINES.map((bars, line) => (
      <View key={line} style={styles.line}>
        {bars.map((width, bar) => (
          <SkeletonLoader key={bar} width={width} height={16} />
        ))}
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, gap: ScreenSpacing.DEFAULT, padding: ScreenSpacing.DEFAULT, backgroundColor: colors.neutral.white },
  line: { flexDirection: 'row', justifyContent: 'space-between' },
});
