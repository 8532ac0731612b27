import { StyleSheet, View } from 'react-native';

import { HorizontalProductTextStyles as textStyles } from '@/components/product-card/product-text-styles';
import type { CartItemModel } from '@/core/records/cart';
import { CustomIconNames, Icon, Text, colors } from '@/design-system';
import { useDeliveryTimeForCartItem, usePreviousDeliveryTime } from '@/state/delivery-time';

interface CartItemDeliveryTimeProps {
  cartItem: CartItemModel;
  iconSize: number;
}

/** Delivery time of a cart item. If the item has lost its express delivery, shows the previous time, struck through. */
export function CartItemDeliveryTime({ cartItem, iconSize }: CartItemDeliveryTimeProps) {
  const current = useDeliveryTimeForCartItem(cartItem);
  const previous = usePreviousDeliveryTime(cartItem);
  if (!current && !previous) return null;
  return (
    <View style={styles.row}>
      <Icon name={CustomIconNames.RIDER} size={iconSize} color={colors.extras.deliveryTime} />
      <Text style={[textStyles.deliveryTimeText, styles.text, previous && styles.struck]}>{previous || current}</Text>
    </View>
  );
}

/** New delivery time of a cart item, shown only if the item has lost its express delivery. */
export function ChangedDeliveryTime({ cartItem, iconSize }: CartItemDeliveryTimeProps) {
  const current = useDeliveryTimeForCartItem(cartItem);
  if (!usePreviousDeliveryTime(cartItem)) return null;
  return (
    <View style={styles.row}>
      <Icon name={CustomIconNames.RIDER} size={iconSize} color={colors.state.error} />
      <Text style={[textStyles.deliveryTimeText, styles.text, styles.changed]}>{current}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  text: { flexShrink: 1 },
  struck: { textDecorationLine: 'line-through' },
  changed: { color: colors.state.error },
});
