import { StyleSheet } from 'react-native';

import { FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useFactoryExpressInfo } from '@/state/delivery-time';

/** The slot in which the main store ("factory") still delivers today. Hidden while an express store is active. */
export function FactoryExpressSlotInfo() {
  const info = useFactoryExpressInfo();
  return info ? <Text style={styles.slot}>{info.slot}</Text> : null;
}

const styles = StyleSheet.create({
  slot: {
    ...typography.body.small,
    marginVertical: 12,
    marginLeft: ScreenSpacing.DEFAULT,
    lineHeight: 14,
    fontWeight: FontWeights.MEDIUM,
    color: colors.state.error,
  },
});
