import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { getDeliveredOrderFromStorage, saveDeliveredOrderToStorage } from '@/core/storage';
import { BorderRadius, CustomIconNames, FontWeights, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { refreshActiveOrders } from '@/features/orders/active-orders-mutation';
import { getRiderLocationMutation, useRiderPolling } from '@/features/orders/rider-location';
import {
  removeActiveOrder,
  useActiveOrdersTrackingStatus,
  useCanShowTrackForActiveOrder,
  useCanShowTrackForDynamicETAOrder,
  useGetActiveOrder,
  type ActiveOrder,
} from '@/state/active-orders';
import { UseHomeDeliveryEta } from '@/state/app-init';
import { runQuietly } from '@/state/query-client';
import { useRiderInfo } from '@/state/rider-location';

import { useReturnToApp } from './use-return-to-app';

const screenName = 'HomeScreen';
const DEFAULT_POLLING_MS = 120_000;

/** When the customer returns to the app, refetches the active orders and, if `orderNumber` is set, the rider's location for this order. */
function RefreshActiveOrders({ orderNumber }: { orderNumber?: string }) {
  useReturnToApp(() => {
    if (orderNumber) void to(runQuietly(getRiderLocationMutation, { orderId: orderNumber, screenName }));
    refreshActiveOrders();
  });
  return null;
}

/** Estimated delivery time of an order, or the message that it was delivered. */
function DynamicETAMessage({ order }: { order: ActiveOrder }) {
  const navigation = useNavigation();
  const config = UseHomeDeliveryEta();
  const { entity_id, number = '', created_at: createdTimeStamp, redirect_to_order_details } = order;
  const trackedNumber = config?.enabled && order.can_show_eta_in_home ? number : '';
  const frequency = config?.polling_frequency ?? 0;
  useRiderPolling({
    orderId: trackedNumber,
    screenName,
    period: frequency > 0 ? frequency : DEFAULT_POLLING_MS,
    // If the server rejects the request, the order may have been cancelled. Refetching the active orders then removes this message.
    onRejected: refreshActiveOrders,
  });
  const riderInfo = useRiderInfo(number);

  function openOrder(): void {
    if (redirect_to_order_details && !riderInfo?.deliveryStatus) navigation.navigate('Orders');
    else navigation.navigate('Track', { orderId: String(entity_id), createdTimeStamp });
  }
  function removeDeliveredOrder(): void {
    saveDeliveredOrderToStorage([...(getDeliveredOrderFromStorage() ?? []), entity_id]);
    removeActiveOrder(entity_id);
  }

  if (order.delivered || riderInfo?.deliveryStatus === 'delivered') {
    return (
      <View style={styles.row}>
        <Pressable accessibilityRole="button" onPress={openOrder} style={styles.press} testID="trackOrderMessage">
          <Text style={styles.delivered}>{AppStrings.trackOrder.ORDER_DELIVERED}</Text>
        </Pressable>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={AppStrings.product.CLOSE}
          onPress={removeDeliveredOrder}
          style={styles.close}
          testID="closeIcon"
        >
          <Icon name={CustomIconNames.CLOSE_CIRCLE} size={22} color={colors.gray.medium} />
        </Pressable>
      </View>
    );
  }
  // The server may send an empty `eta` object, which contains no estimate.
  if (!trackedNumber || !riderInfo?.eta || !Object.keys(riderInfo.eta).length) return null;
  const { etaInMinutes } = riderInfo.eta;
  return (
    <Pressable accessibilityRole="button" onPress={openOrder} style={styles.row} testID="trackOrderMessage">
      {etaInMinutes ? <Text style={styles.badge}>{`${etaInMinutes} mins `}</Text> : null}
      <Text numberOfLines={2} style={styles.text}>
        {riderInfo.shortMessage || riderInfo.message}
      </Text>
      <Icon name="chevron-forward-outline" size={20} color={colors.gray.medium} />
      <RefreshActiveOrders orderNumber={trackedNumber} />
    </Pressable>
  );
}

function StaticETAMessage() {
  const navigation = useNavigation();
  const status = useActiveOrdersTrackingStatus();
  if (!useCanShowTrackForActiveOrder()) return null;
  return (
    <View style={styles.row}>
      <RefreshActiveOrders />
      <Icon name="time-outline" size={22} color={colors.neutral.black} />
      <Text style={styles.text}>{status}</Text>
      <Pressable accessibilityRole="button" onPress={() => navigation.navigate('Orders')} style={styles.close} testID="trackOrderMessage">
        <Text style={styles.track}>{AppStrings.home.TRACK}</Text>
      </Pressable>
    </View>
  );
}

/** Shows the estimated delivery time or the status of the active orders. */
export function TrackOrderMessage() {
  const order = useGetActiveOrder();
  const isAnyLive = useCanShowTrackForDynamicETAOrder();
  if (!order) return null;
  return isAnyLive ? <DynamicETAMessage order={order} /> : <StaticETAMessage />;
}

const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: ScreenSpacing.DEFAULT,
    paddingVertical: 4,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: colors.neutral.white,
  },
  press: { flex: 1, minHeight: 44, justifyContent: 'center' },
  text: { ...typography.body.default, flex: 1, color: colors.neutral.black },
  delivered: { ...typography.body.default, color: colors.neutral.black },
  badge: {
    ...typography.body.default,
    paddingVertical: 4,
    paddingHorizontal: 10,
    borderRadius: BorderRadius.LARGE,
    overflow: 'hidden',
    fontWeight: FontWeights.BOLD,
    color: colors.neutral.white,
    backgroundColor: colors.accent.primary,
  },
  close: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  track: { ...typography.body.default, fontWeight: FontWeights.BOLD, color: colors.accent.primary },
});
