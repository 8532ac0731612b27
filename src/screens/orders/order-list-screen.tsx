import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';

import { Divider } from '@/components/divider';
import { LoadingFailed } from '@/components/loading-failed';
import { useCancelOrder } from '@/components/orders/use-cancel-order';
import { SignInRequired } from '@/components/sign-in/sign-in-required';
import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { Button, ButtonSize, ButtonTypes, FontWeights, Icon, ScreenSpacing, Spinner, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { LocalImage } from '@/design-system/local-image';
import { runWithLoader } from '@/design-system/loader';
import { refreshOrders, useOrderListMutation, useOrderListQuery, type OrderList, type OrderRow } from '@/features/orders/order-list';
import { isOrderId } from '@/features/orders/order-rules';
import { useIsLoggedIn } from '@/state/customer';

import noOrders from '../../../assets/png/emptyOrders.png';
import { OrderListSkeletonLoader } from './order-list-skeleton-loader';
import { OrderedItem } from './ordered-item';

const texts = AppStrings.ordered;

/** Opens the order of a deep link, once for each tap on the link. Going back then shows the list. */
function useLinkedOrder(list: OrderList | undefined): void {
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<RouteParams, 'Orders'>>();
  const orderId = params?.orderId;
  const opened = useRef<typeof params>(undefined);
  useEffect(() => {
    if (!list || !isOrderId(orderId) || opened.current === params) return;
    opened.current = params;
    const order = list.items.find(({ entityId }) => entityId === orderId);
    navigation.navigate('Order', { orderId, createdTimeStamp: order?.createdTimeStamp, downloadInvoice: true });
  }, [list, params, orderId, navigation]);
}

const refresh = () => to(runWithLoader(refreshOrders));

function Orders() {
  const navigation = useNavigation();
  const paddingBottom = useBottomInset();
  const { data, isError, isFetching } = useOrderListQuery();
  const { mutate: loadMore, isPending: isLoadingMore } = useOrderListMutation();
  const { askToCancel, popups } = useCancelOrder();
  useLinkedOrder(data);

  if (!data && isFetching) return <OrderListSkeletonLoader />;
  if (!data && isError) {
    return (
      <View style={[styles.page, styles.failed]}>
        <LoadingFailed retry={refresh} />
      </View>
    );
  }

  const { items = [], total = 0 } = data ?? {};
  function openOrder({ entityId: orderId, createdTimeStamp, orderedStatus: orderStatus }: OrderRow): void {
    navigation.navigate('Order', { orderId, createdTimeStamp, orderStatus });
  }
  const idOf = ({ entityId: orderId, createdTimeStamp }: OrderRow) => ({ orderId, createdTimeStamp });
  return (
    <View style={styles.page}>
      <Pressable accessibilityRole="button" hitSlop={4} onPress={() => void refresh()} style={styles.refresh} testID="refreshView">
        <Text style={styles.refreshText}>{texts.REFRESH_ORDERS}</Text>
        <Icon name="refresh-outline" size={18} color={colors.neutral.black} />
      </Pressable>
      <FlatList
        bounces={false}
        data={items}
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
            <LocalImage source={noOrders} resizeMode={LocalImage.resizeMode.contain} style={styles.image} />
            <Text style={styles.emptyText}>{texts.NO_ORDERS_AVAILABLE}</Text>
          </View>
        }
        ListFooterComponent={
          isLoadingMore ? (
            <Spinner />
          ) : (
            <View style={styles.footer}>
              {items.length < total && (
                <Button
                  size={ButtonSize.LARGE}
                  type={ButtonTypes.OUTLINE}
                  title={texts.LOAD_MORE}
                  onPress={() => loadMore({ offset: items.length })}
                  testID="loadMoreButton"
                />
              )}
            </View>
          )
        }
        contentContainerStyle={{ paddingBottom }}
      />
      {popups}
    </View>
  );
}

/** Lists all orders of the customer, newest first. */
export const OrderListScreen = () => (useIsLoggedIn() ? <Orders /> : <SignInRequired />);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  failed: { padding: ScreenSpacing.DEFAULT },
  refresh: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: ScreenSpacing.DEFAULT,
    paddingBottom: 16,
    borderBottomWidth: 1,
    borderBottomColor: colors.gray.extraLight,
  },
  refreshText: { ...typography.body.default, fontWeight: FontWeights.MEDIUM },
  empty: { alignItems: 'center' },
  // The image and its margin together form a square as wide as the screen.
  image: { width: '80%', height: undefined, aspectRatio: 1, margin: '10%' },
  emptyText: { ...typography.title.semiBold },
  footer: { padding: ScreenSpacing.DEFAULT },
});
