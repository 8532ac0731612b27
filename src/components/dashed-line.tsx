import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { colors } from '@/design-system';

/**
 * Phones dash only a whole border, so three of its edges are clipped away. The clip is higher than the line: a
 * browser that has to round both would now and then drop it.
 */
export const DashedLine = ({ color = colors.line.medium, style }: { color?: string; style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.line, style]}>
    <View style={styles.clip}>
      <View style={[styles.box, { borderColor: color }]} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  line: { height: 1 },
  clip: { height: 2, overflow: 'hidden' },
  box: { height: 8, marginHorizontal: -1, borderWidth: 1, borderStyle: 'dashed' },
});
