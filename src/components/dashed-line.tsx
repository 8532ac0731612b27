import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { colors } from '@/design-system';

/**
 * Android and iOS can render a dashed border only on all four sides, so this clips three of them away. The clip is higher than the
 * line: browsers round both heights, and would sometimes hide the line otherwise.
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
