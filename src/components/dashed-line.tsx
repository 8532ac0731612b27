import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { colors } from '@/design-system';

/** Phones dash only a whole border, so three of its edges are clipped away. */
export const DashedLine = ({ color = colors.line.medium, style }: { color?: string; style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.clip, style]}>
    <View style={[styles.box, { borderColor: color }]} />
  </View>
);

const styles = StyleSheet.create({
  clip: { height: 1, overflow: 'hidden' },
  box: { height: 8, marginHorizontal: -1, borderWidth: 1, borderStyle: 'dashed' },
});
