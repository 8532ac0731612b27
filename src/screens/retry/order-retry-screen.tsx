import { useIsFocused, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Experiment } from '@/analytics/feature-flags';
import { NgeniusPayments } from '@/components/payments/ngenius-payments';
import { usePaymentOutcome } from '@/components/payments/use-payments';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import type { RouteParams } from '@/core/routes';
import { colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { InfoPopup } from '@/design-system/info-popup';
import { useLatestCallback } from '@/design-system/use-latest-callback';
import type { UnpaidOrder } from '@/features/payments/unpaid-order';
import { onBackPress } from '@/platform/back-press';
import { canRefreshLocationWriteAtom } from '@/state/can-refresh';

import { OrderRetryButtons } from './order-retry-buttons';
import { OrderRetrySkeleton } from './order-retry-skeleton';
import { UnpaidOrderView } from './unpaid-order-view';
import { usePaymentMethods } from './use-payment-methods';
import { useRetry } from './use-retry';
import { useUnpaidOrder } from './use-unpaid-order';
import { WaitingView } from './waiting-view';

const texts = AppStrings.orderRetry;

/** Returns true for the views with buttons. In the other views, the customer has to wait. */
const isActionable = ({ view }: UnpaidOrder): boolean => view === 'main' || view === 'gaveUp' || view === 'cancelled';

/**
 * Stops the app from refetching the stores in the background, because they must not change before the payment. Usually the
 * checkout has already done this, but the app can also open this screen at launch.
 */
const useFixedLocation = () => useEffect(() => store.set(canRefreshLocationWriteAtom, false), []);

function useOpenSuccessScreen({ view, status }: UnpaidOrder): void {
  const openSuccessScreen = useLatestCallback(usePaymentOutcome().onPaymentSuccess);
  useEffect(() => {
    if (view === 'paid' && status) openSuccessScreen({ orderId: status.orderId });
  }, [view, status, openSuccessScreen]);
}

/**
 * Blocks the back button, which could lead back into the checkout of an order that was already sent. If the payment status is
 * unknown and the app no longer waits for it, the back button works like the "Go back" button on the screen.
 */
function useBackButton(order: UnpaidOrder, leave: () => Promise<void>): void {
  const isInFront = useIsFocused();
  const handleBackPress = useLatestCallback(() => {
    if (isActionable(order) && order.isUnknown) void leave();
    return true;
  });
  useEffect(() => (isInFront ? onBackPress(handleBackPress) : undefined), [isInFront, handleBackPress]);
}

/** Screen for an unpaid order. It checks whether the payment has arrived, and otherwise lets the customer pay, edit or cancel the order. */
export function OrderRetryScreen() {
  const { sid = '' } = useRoute<RouteProp<RouteParams, 'Retry'>>().params ?? {};
  const { order, ...statusRequests } = useUnpaidOrder(sid);
  const { cancelled, retryPayment, editCart, leaveIfStatusUnknown, leaveCancelled } = useRetry({ sid, order, ...statusRequests });
  const paymentMethods = usePaymentMethods();
  const canEditCart = Boolean(order.status?.canEditCart) && Experiment.editCart.isNewVariant();
  const [isConfirmingCancel, setConfirmingCancel] = useState(false);
  const isInFront = useIsFocused();
  const { top: paddingTop } = useSafeAreaInsets();
  const paddingBottom = useBottomInset();
  useFixedLocation();
  useOpenSuccessScreen(order);
  useBackButton(order, leaveIfStatusUnknown);

  return (
    <View style={[styles.page, { paddingTop, paddingBottom }]}>
      {(order.view === 'loading' || order.view === 'paid') && <OrderRetrySkeleton />}
      {order.view === 'waiting' && <WaitingView status={order.status} />}
      {isActionable(order) && (
        <UnpaidOrderView order={order} canEditCart={canEditCart}>
          <OrderRetryButtons
            order={order}
            paymentMethods={paymentMethods}
            canEditCart={canEditCart}
            onRetry={(method) => void retryPayment(method)}
            onEditCart={() => void editCart()}
            onCancel={() => setConfirmingCancel(true)}
            onLeave={() => void leaveIfStatusUnknown()}
          />
        </UnpaidOrderView>
      )}
      <ConfirmationPopup
        visible={isConfirmingCancel}
        title={texts.CANCEL_POPUP_TITLE}
        message={texts.CONFIRM_CANCELLATION}
        okText={texts.CANCEL_OK}
        cancelText={texts.CANCEL_REJECT}
        onOkPress={() => {
          setConfirmingCancel(false);
          void retryPayment('cancel');
        }}
        onClose={() => setConfirmingCancel(false)}
      />
      <InfoPopup
        visible={cancelled !== '' && isInFront}
        title={texts.CANCELLED_POPUP_TITLE}
        body={cancelled}
        okText="Continue"
        closePopup={() => void leaveCancelled()}
      />
      <NgeniusPayments />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: colors.neutral.white } });
