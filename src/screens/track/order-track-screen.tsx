import { StackActions, useNavigation, useNavigationState, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { useTopInset } from '@/components/top-inset';
import { AppStrings } from '@/core/app-strings';
import { hasNoResponse } from '@/core/errors';
import type { RouteParams } from '@/core/routes';
import {
  Button,
  ButtonSize,
  ButtonTypes,
  CustomIconNames,
  FontWeights,
  Icon,
  ScreenSpacing,
  Text,
  colors,
  typography,
} from '@/design-system';
import { SkeletonLoader } from '@/design-system/skeleton-loader';
import { refreshActiveOrders } from '@/features/orders/active-orders-mutation';
import { getTrackingView } from '@/features/orders/tracking-view';
import { ORDER_LIST_QUERY_KEY } from '@/features/orders/order-list';
import { ORDER_DELIVERED } from '@/features/orders/order-rules';
import { useOrderTrackingDetails, type OrderTracking } from '@/features/orders/order-tracking';
import { useRiderPolling } from '@/features/orders/rider-location';
import { queryClient } from '@/state/query-client';
import { useRiderInfo } from '@/state/rider-location';

import { LiveOrderTrackingMap, LiveOrderTrackingMapV2 } from './live-tracking';
import { LiveOrderTrackingMapShadow, OrderDelivered, StepProgress } from './order-states';

const { trackOrder, errors, orderRetry } = AppStrings;

const OrderTrackingSkeleton = () => (
  <View style={styles.skeleton} aria-busy>
    {(['8%', '60%', '8%', '8%'] as const).map((height, block) => (
      <SkeletonLoader key={block} width="100%" height={height} />
    ))}
  </View>
);

function TrackOrderHeader({ order }: { order: OrderTracking }) {
  const navigation = useNavigation();
  const { orderId, createdTimeStamp } = useRoute<RouteProp<RouteParams, 'Track'>>().params;
  const orderStatus = order.orderStatus === ORDER_DELIVERED ? 'Delivered' : '';
  return (
    <View style={styles.header}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={AppStrings.product.GO_BACK}
        onPress={navigation.goBack}
        style={styles.back}
        testID="goBack"
      >
        <Icon name={CustomIconNames.ARROW_LEFT} size={24} color={colors.neutral.black} />
      </Pressable>
      <View style={styles.texts}>
        <Text accessibilityRole="header" style={styles.title}>{`${trackOrder.ORDER} #${order.number}`}</Text>
        <Text style={styles.date}>{order.createdAt}</Text>
      </View>
      <Button
        size={ButtonSize.SMALL}
        type={ButtonTypes.CLEAR}
        title={trackOrder.ORDER_DETAILS}
        onPress={() => navigation.navigate('Order', { orderId, createdTimeStamp, orderStatus })}
        testID={`orderDetails#${order.number}`}
      />
    </View>
  );
}

/** Polls the location of the rider, and refetches the order when the delivery status changes. */
function TrackedOrder({ order, refetch }: { order: OrderTracking; refetch: () => void }) {
  const riderInfo = useRiderInfo(order.number);
  const { orderStatus, details } = order;
  useRiderPolling({
    orderId: orderStatus === ORDER_DELIVERED ? '' : order.number,
    screenName: 'OrderTrackScreen',
    period: order.pollingFrequency,
  });
  const deliveryStatus = riderInfo?.deliveryStatus ?? '';
  const lastStatus = useRef(deliveryStatus);
  useEffect(() => {
    if (lastStatus.current === deliveryStatus) return;
    lastStatus.current = deliveryStatus;
    refetch();
  }, [deliveryStatus, refetch]);

  const view = getTrackingView(order, riderInfo);
  switch (view.shows) {
    case 'steps':
      return <StepProgress stepsData={order.steps} />;
    case 'delivered':
      return <OrderDelivered title={riderInfo?.deliveryInfo?.title ?? ''} description={details.description} />;
    case 'wholeMap':
      return <LiveOrderTrackingMapV2 userLatLng={view.deliveryPosition} riderInfo={riderInfo} />;
    case 'riderMap':
      return (
        <>
          {view.isInStore && <LiveOrderTrackingMapShadow trackingInfo={order} />}
          {view.isRiderOnMap && (
            <LiveOrderTrackingMap userLatLng={view.deliveryPosition} riderInfo={riderInfo} orderStatusDetails={details} />
          )}
        </>
      );
  }
}

interface TrackingFailedProps {
  /** True if the server has rejected the request, probably because the order was cancelled. */
  isGone: boolean;
  isFetching: boolean;
  retry: () => void;
}

function TrackingFailed({ isGone, isFetching, retry }: TrackingFailedProps) {
  const navigation = useNavigation();
  const { key } = useRoute();
  const isBelowFrontScreen = useNavigationState(({ routes }) => routes.at(-2)?.key === key);
  // The order may have been cancelled. Refetch the active orders, so that the order disappears from the home screen too.
  useEffect(refreshActiveOrders, []);
  useEffect(() => {
    // The customer has probably cancelled the order on a screen above this one. Remove this screen, so that back navigation skips it.
    // Wait until only one screen is above it. Otherwise, its entry would stay in the browser history.
    if (isGone && isBelowFrontScreen) navigation.dispatch((state) => ({ ...StackActions.pop(), target: state.key }));
  }, [isGone, isBelowFrontScreen, navigation]);
  return (
    <View style={styles.failed}>
      <Icon name="alert-circle-outline" size={80} color={colors.accent.secondary} />
      <Text style={styles.failure}>{errors.SOMETHING_WENT_WRONG_PLEASE_TRY_AGAIN}</Text>
      <View style={styles.buttons}>
        <Button size={ButtonSize.LARGE} title="Try Again" disabled={isFetching} onPress={retry} testID="retryButton" />
        <Button
          size={ButtonSize.LARGE}
          type={ButtonTypes.OUTLINE}
          title={orderRetry.GO_BACK}
          onPress={navigation.goBack}
          testID="goBackButton"
        />
      </View>
    </View>
  );
}

/** Shows the progress of an order. */
export function OrderTrackScreen() {
  const { orderId } = useRoute<RouteProp<RouteParams, 'Track'>>().params;
  const paddingTop = useTopInset();
  const { data, dataUpdatedAt, error, isFetching, refetch } = useOrderTrackingDetails({ orderId });
  const [initialUpdatedAt] = useState(dataUpdatedAt);
  const isDelivered = useRiderInfo(data?.number ?? '')?.deliveryStatus === ORDER_DELIVERED;
  // If the server rejects the request, hide the order: it was probably cancelled in the meantime. Keep showing it after a connection
  // error or an HTTP error such as 500, and once it is delivered.
  const isGone = error !== null && !hasNoResponse(error) && !isDelivered;
  // Ignore the cached data of an earlier visit, which may be outdated.
  const order = isGone || dataUpdatedAt === initialUpdatedAt ? undefined : data;
  const status = data?.status;
  useEffect(() => AdjustAnalytics.trackViewOrderTracking({ orderID: orderId, status }), [orderId, status]);
  // Refetch the order list when this screen closes. The order may have progressed, and the list would still offer to cancel it.
  useEffect(() => () => void queryClient.invalidateQueries({ queryKey: ORDER_LIST_QUERY_KEY }), []);

  return (
    <View style={[styles.page, { paddingTop }]}>
      {order ? (
        <>
          <TrackOrderHeader order={order} />
          <TrackedOrder order={order} refetch={refetch} />
        </>
      ) : isFetching && !error ? (
        <OrderTrackingSkeleton />
      ) : (
        <TrackingFailed isGone={isGone} isFetching={isFetching} retry={refetch} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  skeleton: { flex: 1, gap: 8, padding: ScreenSpacing.DEFAULT },
  header: { flexDirection: 'row', alignItems: 'center', paddingRight: 8, paddingBottom: 8 },
  back: { width: 52, height: 44, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1 },
  title: { ...typography.body.default, fontWeight: FontWeights.BOLD, color: colors.neutral.black },
  date: { ...typography.body.small, color: colors.gray.medium },
  failed: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: ScreenSpacing.DEFAULT },
  failure: { ...typography.body.default, textAlign: 'center' },
  buttons: { alignSelf: 'stretch', gap: 12 },
});
