import { useRoute, type RouteProp } from '@react-navigation/native';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Divider } from '@/components/divider';
import { LoadingFailed } from '@/components/loading-failed';
import { DeliveryOTP } from '@/components/orders/delivery-otp';
import { useCancelOrder } from '@/components/orders/use-cancel-order';
import { useLeaveOnFailure } from '@/components/use-leave-on-failure';
import { AppStrings } from '@/core/app-strings';
import type { RouteParams } from '@/core/routes';
import { BorderRadius, FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { LARGE_BUTTON_HEIGHT } from '@/design-system/button-styles';
import { useOrderDetailsQuery, type OrderDetails } from '@/features/orders/order-details';
import { ORDER_CANCELED, getShownStatus } from '@/features/orders/order-rules';

import { OrderActions } from './order-actions';
import { Payments, PriceBreakDown, Refunds } from './order-amounts';
import { OrderDetailsSkeletonLoader } from './order-details-skeleton-loader';
import { OrderDetailsHeader } from './order-header';
import { OrderInvoice } from './order-invoice';
import { OrderedDetailsProduct } from './ordered-details-product';

const texts = AppStrings.orderDetails;

const OrderDetailsInfo = ({ title, body }: { title: string; body: string | null }) =>
  body ? (
    <View>
      <Text style={styles.infoTitle}>{title}</Text>
      <Text style={styles.info}>{body}</Text>
    </View>
  ) : null;

const OrderInfo = ({ order }: { order: OrderDetails }) => (
  <View style={styles.section}>
    <OrderDetailsInfo title={texts.ORDERED_ON} body={order.orderedOn} />
    <OrderDetailsInfo title={texts.PHONE_NUMBER} body={order.phone} />
    {!order.isVirtual && <OrderDetailsInfo title={texts.DELIVER_TO} body={order.address} />}
    <OrderDetailsInfo title={texts.DELIVERY_INSTRUCTIONS} body={order.customerNote} />
    {order.sellerInfo && <Text style={styles.seller}>{order.sellerInfo.join('\n')}</Text>}
  </View>
);

/** Details of an order: its items, prices, payments, refunds and delivery address. */
export function OrderDetailsScreen() {
  const { orderId, createdTimeStamp, orderStatus = '', downloadInvoice = false } = useRoute<RouteProp<RouteParams, 'Order'>>().params;
  const { data: order, error, isLoadingError, refetch } = useOrderDetailsQuery({ orderId, createdTimeStamp });
  const { askToCancel, popups } = useCancelOrder();
  const paddingBottom = useBottomInset() + LARGE_BUTTON_HEIGHT;
  useLeaveOnFailure(isLoadingError, error);

  if (isLoadingError) {
    return (
      <View style={[styles.page, styles.section]}>
        <LoadingFailed retry={refetch} />
      </View>
    );
  }
  if (!order) return <OrderDetailsSkeletonLoader />;

  const status = getShownStatus(order.orderedStatus, orderStatus);
  return (
    <View style={styles.page}>
      <ScrollView bounces={false} contentContainerStyle={{ paddingBottom }}>
        <View style={styles.section}>
          <OrderDetailsHeader orderId={order.orderedID} orderStatus={status} parentOrderId={order.parent} deliveryAt={order.deliveryAt} />
          {order.deliveryNotice && <Text style={styles.notice}>{order.deliveryNotice}</Text>}
          {order.deliveryOtp && orderStatus.toLowerCase() !== ORDER_CANCELED && <DeliveryOTP deliveryOtp={order.deliveryOtp} />}
          {order.items.map((item, index) => (
            <OrderedDetailsProduct key={`${item.productId}-${index}`} item={item} />
          ))}
          <PriceBreakDown order={order} />
        </View>
        <Payments order={order} />
        <Refunds order={order} />
        {order.invoiceUrl !== '' && <OrderInvoice order={order} opensByItself={downloadInvoice} />}
        <Divider />
        <OrderInfo order={order} />
      </ScrollView>
      <OrderActions order={order} params={{ orderId, createdTimeStamp }} onCancelPress={() => askToCancel(orderId)} />
      {popups}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  section: { gap: ScreenSpacing.DEFAULT, padding: ScreenSpacing.DEFAULT },
  notice: { ...typography.body.default, color: colors.accent.secondary },
  infoTitle: { ...typography.body.default, fontWeight: FontWeights.BOLD, color: colors.neutral.black },
  info: { ...typography.body.default, marginTop: 4, color: colors.gray.dark },
  seller: {
    ...typography.body.small,
    padding: 12,
    borderRadius: BorderRadius.LARGE,
    color: colors.gray.dark,
    backgroundColor: colors.background.lightGrey,
  },
});
