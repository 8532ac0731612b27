import { StyleSheet, View } from 'react-native';

import { FontWeights, Text, colors, typography } from '@/design-system';
import { useCartItemCount } from '@/state/cart';

/** How many things are in the cart; redrawn by itself, without the tabs that it stands on. */
export function CartBadge() {
  const count = useCartItemCount();
  if (count <= 0) return null;
  return (
    <View style={styles.badge} testID="cartBadge">
      <Text style={styles.count}>{count}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    left: 12,
    top: -8,
    alignItems: 'center',
    minWidth: 16,
    paddingHorizontal: 4,
    borderRadius: 8,
    backgroundColor: colors.accent.primary,
  },
  count: { ...typography.body.extraSmall, lineHeight: 16, fontWeight: FontWeights.BOLD, color: colors.neutral.white },
});
