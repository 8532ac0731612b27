import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { BorderRadius, FontWeights, Icon, Text, colors, typography } from '@/design-system';
import type { ConfirmedOrder } from '@/features/orders/order-confirmation';

const { ORDER, CONFIRMATION_MESSAGE } = AppStrings.orderSuccess;

/** Number, products and delivery time of an order. */
export function OrderSuccess({ order }: { order: ConfirmedOrder }) {
  const { order_id = '', order_items = [], delivery_info = '' } = order;
  return (
    <View style={styles.box}>
      <View style={styles.header}>
        <Text style={styles.number}>{`${ORDER} #${order_id}`}</Text>
      </View>
      <View style={styles.content}>
        {order_items.map(({ product_id, name, qty }, index) => (
          <View key={`${product_id}-${index}`} style={styles.row}>
            <Icon name="play" size={8} color={colors.gray.medium} />
            <Text style={styles.text}>{`${Number(qty ?? 1)} x ${name ?? ''}`}</Text>
          </View>
        ))}
        {delivery_info !== '' && <Text style={styles.delivery}>{delivery_info}</Text>}
        <Text style={styles.note}>{CONFIRMATION_MESSAGE}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { borderWidth: 1, borderColor: colors.gray.extraLight, borderRadius: BorderRadius.LARGE, overflow: 'hidden' },
  header: { padding: 12, backgroundColor: colors.background.light },
  number: { ...typography.body.default, fontWeight: FontWeights.BOLD },
  content: { gap: 8, padding: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { ...typography.body.default, flexShrink: 1 },
  delivery: { ...typography.body.default, fontWeight: FontWeights.MEDIUM },
  note: { ...typography.body.small, color: colors.gray.medium },
});
