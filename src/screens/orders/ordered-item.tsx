import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { DeliveryOTP } from '@/components/orders/delivery-otp';
import { OrderStatus } from '@/components/orders/order-status';
import { AppStrings } from '@/core/app-strings';
import { staticFile } from '@/core/static-files';
import { CustomIconNames, FontWeights, Icon, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import type { OrderRow } from '@/features/orders/order-list';
import { ORDER_CANCELED, getIsOrderTrackable } from '@/features/orders/order-rules';
import { useActiveOrders } from '@/state/active-orders';

const texts = AppStrings.ordered;

interface ActionProps {
  title: string;
  icon: ReactNode;
  color: string;
  onPress: () => void;
  testID: string;
}
const TRACK_IMAGE = { uri: staticFile('images/mobile/track.png') };
const Action = ({ title, icon, color, ...press }: ActionProps) => (
  <Pressable accessibilityRole="button" hitSlop={12} {...press} style={styles.action}>
    {icon}
    <Text style={[styles.actionText, { color }]}>{title}</Text>
  </Pressable>
);

interface Props {
  order: OrderRow;
  onPress: (order: OrderRow) => void;
  onTrackOrderPress: (order: OrderRow) => void;
  onCancelOrderPress: (order: OrderRow) => void;
  onReportIssuePress: (order: OrderRow) => void;
}

/** One order, with the buttons to track it, cancel it or report an issue. */
export function OrderedItem({ order, onPress, onTrackOrderPress, onCancelOrderPress, onReportIssuePress }: Props) {
  const { entityId, orderedID, status, orderedStatus, deliveryDetails, deliveryOtp, imageURI, productName, totalProductCount } = order;
  // Subscribe to the active orders: a deep link may open this list before they are loaded.
  const activeOrders = useActiveOrders();
  const canTrack = !order.isVirtual && getIsOrderTrackable(activeOrders, status, entityId);
  return (
    // A tap on the item opens the order. For screen readers, the button inside does that.
    <Pressable accessible={false} tabIndex={-1} onPress={() => onPress(order)} style={styles.item}>
      <Pressable accessibilityRole="button" onPress={() => onPress(order)} testID={`orderedItem-${entityId}`}>
        <View style={styles.row}>
          <Text style={styles.number}>{`#${orderedID}`}</Text>
          <OrderStatus status={orderedStatus} />
        </View>
        {deliveryDetails !== '' && <Text style={styles.note}>{`${AppStrings.orderDetails.DELIVERY_ON} ${deliveryDetails}`}</Text>}
        {deliveryOtp && orderedStatus.toLowerCase() !== ORDER_CANCELED && (
          <View style={styles.code}>
            <DeliveryOTP isCompact deliveryOtp={deliveryOtp} />
          </View>
        )}
        <View style={styles.product}>
          <Image source={{ uri: imageURI }} contentFit="cover" style={styles.image} />
          <View style={styles.texts}>
            <Text numberOfLines={2} style={styles.name}>
              {productName}
            </Text>
            {totalProductCount > 1 && <Text style={styles.note}>{`+${totalProductCount - 1} ${texts.MORE_ITEMS}`}</Text>}
          </View>
        </View>
        <View style={[styles.row, styles.payment]}>
          <Text style={styles.label}>
            {`${texts.TOTAL_AMOUNT}: `}
            <Text style={styles.total}>{order.totalAmount}</Text>
          </Text>
          <Text style={styles.label}>
            {`${texts.PAYMENT}: `}
            <Text style={styles.mode}>{order.modeOfPayment}</Text>
          </Text>
        </View>
      </Pressable>
      {(canTrack || order.orderCancelable || order.orderIssueReportable) && (
        <View style={[styles.row, !canTrack && !(order.orderCancelable && order.orderIssueReportable) && styles.atEnd]}>
          {canTrack && (
            <Action
              title={texts.TRACK_ORDER}
              icon={<Image source={TRACK_IMAGE} style={styles.icon} />}
              color={colors.gray.medium}
              onPress={() => onTrackOrderPress(order)}
              testID="trackOrder"
            />
          )}
          {order.orderCancelable && (
            <Action
              title={texts.CANCEL_ORDER}
              icon={<Icon name={CustomIconNames.CLOSE_CIRCLE} size={16} color={colors.extras.yellow} />}
              color={colors.extras.yellow}
              onPress={() => onCancelOrderPress(order)}
              testID="cancelOrder"
            />
          )}
          {order.orderIssueReportable && (
            <Action
              title={texts.REPORT_ISSUE}
              icon={<Icon name="alert-circle" size={16} color={colors.state.error} />}
              color={colors.state.error}
              onPress={() => onReportIssuePress(order)}
              testID="reportIssue"
            />
          )}
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  item: { gap: 16, padding: 16 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  payment: { flexWrap: 'wrap', rowGap: 4 },
  atEnd: { justifyContent: 'flex-end' },
  number: { ...typography.title.bold, color: colors.accent.secondary },
  note: { ...typography.body.small, color: colors.gray.medium },
  code: { marginTop: 6 },
  product: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    marginBottom: 12,
    paddingVertical: 16,
    borderBottomWidth: 1,
    borderBottomColor: colors.line.light,
  },
  image: { width: '27%', height: 65, borderRadius: 8, backgroundColor: colors.background.light },
  texts: { flex: 1 },
  name: { ...typography.body.default, color: colors.neutral.black },
  label: { ...typography.body.extraSmall, color: colors.gray.medium },
  mode: { ...typography.body.small, color: colors.neutral.black },
  total: { ...typography.body.default, fontWeight: FontWeights.MEDIUM, color: colors.neutral.black },
  action: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  icon: { width: 16, height: 16 },
  actionText: { ...typography.body.small },
});
