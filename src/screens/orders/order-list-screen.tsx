import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';

import { Divider } from '@/components/divider';
import { LoadingFailed } from '@/components/no-product';
import { useCancelOrder } from '@/components/orders/use-cancel-order';
import { SignInFirst } from '@/components/sign-in/sign-in-first';
import { AppStrings } from '@/core/app-strings';
import { GlobalError } from '@/core/errors';
import { to } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { Button, ButtonSize, ButtonTypes, FontWeights, Icon, ScreenSpacing, Spinner, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { LocalImage } from '@/design-system/local-image';
import { runWithLoader } from '@/design-system/loader';
import { SkeletonLoader } from '@/design-system/skeleton-loader';
import { showErrorToast } from '@/design-system/toasts';
import { refreshOrders, useOrderListQuery, type OrderRow } from '@/features/orders/order-list';
import { isOrderId } from '@/features/orders/order-rules';
import { useIsLoggedIn } from '@/state/customer';

import noOrders from '../../../assets/png/emptyOrders.png';
import { OrderedItem } from './ordered-item';

const texts = AppStrings.ordered;

/** A link to an order opens it, once for each press on it; coming back shows the list. */
function useLinkedOrder(isLoaded: boolean, orders: readonly OrderRow[]): void {
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<RouteParams, 'Orders'>>();
  const orderId = params?.orderId;
  const opened = useRef<typeof params>(undefined);
  useEffect(() => {
    if (!isLoaded || !isOrderId(orderId) || opened.current === params) return;
    opened.current = params;
    const order = orders.find(({ entityId }) => entityId === orderId);
    navigation.navigate('Order', { orderId, createdTimeStamp: order?.createdTimeStamp, orderStatus: order?.orderedStatus, downloadInvoice: true });
    // oxlint-disable-next-line react/exhaustive-deps -- the list only tells more of the order
  }, [isLoaded, params, navigation]);
}

const refresh = () => to(runWithLoader(refreshOrders));

function OrderList() {
  const navigation = useNavigation();
  const paddingBottom = useBottomInset();
  const { orders, data, isError, isFetching, isFetchingNextPage, hasNextPage, fetchNextPage } = useOrderListQuery();
  const { askToCancel, popups } = useCancelOrder();
  useLinkedOrder(data !== undefined, orders);

  if (!data && isFetching) {
    return (
      <View style={[styles.page, styles.loading]} aria-busy>
        {[1, 2, 3].map((block) => (
          <SkeletonLoader key={block} width="100%" height={220} />
        ))}
      </View>
    );
  }
  if (!data && isError) {
    return (
      <View style={[styles.page, styles.loading]}>
        <LoadingFailed retry={refresh} />
      </View>
    );
  }

  async function loadMore(): Promise<void> {
    const { isFetchNextPageError, error } = await fetchNextPage();
    // A lost connection has its own popup.
    if (isFetchNextPageError && !(error instanceof GlobalError)) showErrorToast({ error });
  }
  function openOrder({ entityId: orderId, createdTimeStamp, orderedStatus: orderStatus }: OrderRow): void {
    navigation.navigate('Order', { orderId, createdTimeStamp, orderStatus });
  }
  const idOf = ({ entityId: orderId, createdTimeStamp }: OrderRow) => ({ orderId, createdTimeStamp });
  return (
    <View style={styles.page}>
      <Pressable accessibilityRole="button" onPress={() => void refresh()} style={styles.refresh} testID="refreshView">
        <Text style={styles.refreshText}>{texts.REFRESH_ORDERS}</Text>
        <Icon name="refresh-outline" size={18} color={colors.neutral.black} />
      </Pressable>
      <FlatList
        bounces={false}
        data={orders}
        keyExtractor={({ entityId }) => entityId}
        renderItem={({ item }) => (
          <OrderedItem
            order={item}
            onPress={openOrder}
            onTrackOrderPress={(order) => navigation.navigate('Track', idOf(order))}
            onCancelOrderPress={({ entityId }) => askToCancel(entityId)}
            onReportIssuePress={(order) => navigation.navigate('Issues', idOf(order))}
          />
        )}
        ItemSeparatorComponent={Divider}
        ListEmptyComponent={
          <View style={styles.empty}>
            <LocalImage source={noOrders} style={styles.picture} />
            <Text style={styles.emptyText}>{texts.NO_ORDERS_AVAILABLE}</Text>
          </View>
        }
        ListFooterComponent={
          isFetchingNextPage ? (
            <Spinner />
          ) : hasNextPage ? (
            <Button size={ButtonSize.LARGE} type={ButtonTypes.OUTLINE} title={texts.LOAD_MORE} onPress={() => void loadMore()} testID="loadMoreButton" />
          ) : null
        }
        ListFooterComponentStyle={styles.footer}
        contentContainerStyle={{ paddingBottom }}
      />
      {popups}
    </View>
  );
}

/** Everything that the customer has ordered, newest first. */
export const OrderListScreen = () => (useIsLoggedIn() ? <OrderList /> : <SignInFirst />);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  loading: { gap: ScreenSpacing.LARGE, padding: ScreenSpacing.DEFAULT },
  refresh: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: ScreenSpacing.DEFAULT,
    borderBottomWidth: 1,
    borderBottomColor: colors.gray.extraLight,
  },
  refreshText: { ...typography.body.default, fontWeight: FontWeights.MEDIUM },
  empty: { alignItems: 'center', paddingTop: 48 },
  picture: { width: 280, height: 280 },
  emptyText: { ...typography.title.semiBold },
  footer: { margin: ScreenSpacing.DEFAULT },
});
