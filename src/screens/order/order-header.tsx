import { StyleSheet, View } from 'react-native';

import { OrderStatus } from '@/components/orders/order-status';
import { AppStrings } from '@/core/app-strings';
import { Text, colors, typography } from '@/design-system';

interface Props {
  orderId: string;
  orderStatus: string;
  parentOrderId: string;
  deliveryAt: string;
}

export const OrderDetailsHeader = ({ orderId, orderStatus, parentOrderId, deliveryAt }: Props) => (
  <View style={styles.header}>
    <View style={styles.row}>
      <Text accessibilityRole="header" style={styles.number}>
        {orderId}
      </Text>
      {orderStatus !== '' && <OrderStatus status={orderStatus} />}
    </View>
    {parentOrderId !== '' && <Text style={styles.note}>{`${AppStrings.orderDetails.PARENT} ${parentOrderId}`}</Text>}
    <Text style={styles.note}>{`${AppStrings.orderDetails.DELIVERY_ON} ${deliveryAt}`}</Text>
  </View>
);

const styles = StyleSheet.create({
  header: { gap: 4 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  number: { ...typography.title.bold, color: colors.accent.secondary },
  note: { ...typography.body.small, color: colors.gray.medium },
});
