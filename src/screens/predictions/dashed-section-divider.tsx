import { StyleSheet, View } from 'react-native';

import { ScreenSpacing, colors } from '@/design-system';

/** A dashed line. Phones dash only a whole border, so three of its edges are clipped away. */
export const DashedSectionDivider = ({ gutter }: { gutter?: number }) => (
  <View style={[styles.clip, { marginVertical: gutter || ScreenSpacing.LARGE }]}>
    <View style={styles.box} />
  </View>
);

const styles = StyleSheet.create({
  clip: { height: 1, overflow: 'hidden' },
  box: { height: 8, marginHorizontal: -1, borderWidth: 1, borderStyle: 'dashed', borderColor: colors.line.medium },
});
