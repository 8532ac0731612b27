import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { colors } from '@/design-system';

/**
 * Dashed horizontal line: the upper border of a box whose other borders are clipped. The visible area is higher than the line, because
 * browsers round heights and could hide the line.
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
