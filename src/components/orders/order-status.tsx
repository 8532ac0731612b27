import { StyleSheet, View } from 'react-native';

import { CustomIconNames, Icon, Text, typography } from '@/design-system';
import { getOrderStatusColor } from '@/design-system/tokens';

const FAILED_STATUSES = ['canceled', 'undelivered'];

export function OrderStatus({ status }: { status: string }) {
  const color = getOrderStatusColor(status);
  const icon = FAILED_STATUSES.includes(status.toLowerCase()) ? CustomIconNames.CLOSE_CIRCLE : 'checkmark-circle-outline';
  return (
    <View style={styles.row}>
      <Icon name={icon} size={16} color={color} />
      <Text style={[styles.text, { color }]}>{status}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  text: { ...typography.body.default, textTransform: 'capitalize' },
});
