import MaskedView from '@react-native-masked-view/masked-view';
import { StyleSheet, View } from 'react-native';

import { colors } from '@/design-system';

import { GoldGradient } from './gradients';

/** Golden border for the parent, which needs a transparent border of the same width. */
export const GradientBorder = () => (
  <View pointerEvents="none" style={styles.place}>
    <MaskedView maskElement={<View style={styles.ring} />} style={styles.gold}>
      <GoldGradient style={styles.gold} />
    </MaskedView>
  </View>
);

const styles = StyleSheet.create({
  place: { position: 'absolute', top: -2, bottom: -2, left: -2, right: -2 },
  gold: { flex: 1 },
  ring: { flex: 1, borderWidth: 2, borderRadius: 12, borderColor: colors.neutral.black },
});
