import { useIsFocused, useRoute, type RouteProp } from '@react-navigation/native';
import { Fragment, useEffect, useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Experiment } from '@/analytics/feature-flags';
import { LoadingFailed } from '@/components/loading-failed';
import { NgeniusPayments } from '@/components/payments/ngenius-payments';
import { usePaymentOutcome } from '@/components/payments/use-payments';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { PaymentCodes } from '@/core/constants';
import type { RouteParams } from '@/core/routes';
import { staticFile } from '@/core/static-files';
import {
  Button,
  ButtonSize,
  ButtonTypes,
  CustomIconNames,
  Icon,
  IconSizes,
  ScreenSpacing,
  Text,
  colors,
  typography,
} from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { Image } from '@/design-system/image';
import { InfoPopup } from '@/design-system/info-popup';
import { useLatestCallback } from '@/design-system/use-latest-callback';
import { useGePaymentMethodsQuery } from '@/features/checkout/payment-methods';
import { canCancelUnpaidOrder } from '@/features/payments/can-cancel-unpaid-order';
import type { RetryMethod } from '@/features/payments/payment-status';
import type { UnpaidOrder } from '@/features/payments/unpaid-order';
import { onBackPress } from '@/platform/back-press';
import { useCanCancelOrder } from '@/state/app-init';
import { canRefreshLocationWriteAtom } from '@/state/can-refresh';
import { useIsGift } from '@/state/gift-choice';

import { CircularProgressBar } from './circular-progress-bar';
import { Hourglass } from './hourglass';
import { OrderRetryShipment } from './order-retry-shipment';
import { OrderRetrySkeleton } from './order-retry-skeleton';
import { useRetry } from './use-retry';
import { useUnpaidOrder } from './use-unpaid-order';

const texts = AppStrings.orderRetry;
const FORGOTTEN_ITEMS = staticFile('images/mobile/icons/forgot-to-add-items-icon.png');

function WaitingView({ status }: UnpaidOrder) {
  if (!status || !Experiment.orderRetryTimer.isNewVariant()) {
    return (
      <View style={styles.centre}>
        <Hourglass />
        <Text style={styles.text}>{texts.WAIT_MESSAGE}</Text>
      </View>
    );
  }
  return (
    <View style={styles.centre}>
      <CircularProgressBar duration={status.pollInterval} iterations={status.pollLimit} {...status.countDownTimerInfo} />
    </View>
  );
}

/** Message about the payment. If the status can't be loaded, it must not say that the payment has failed. */
function PaymentMessage({ order, canEditCart }: { order: UnpaidOrder; canEditCart: boolean }) {
  if (order.isUnknown) return <Text style={styles.title}>{texts.FAILED_MESSAGE}</Text>;
  if (order.status?.isOther) return <Text style={styles.title}>{texts.OTHER_ORDER}</Text>;
  if (order.view === 'gaveUp') {
    return (
      <View style={styles.verdict}>
        <Icon name="alert-circle-outline" size={IconSizes.EXTRA_LARGE} color={colors.state.error} />
        <Text style={styles.title}>{texts.PAYMENT_FAILED}</Text>
        <Text style={styles.text}>{texts.PAYMENT_COULD_NOT_PROCEED}</Text>
      </View>
    );
  }
  return canEditCart ? null : <Text style={styles.title}>{texts.NOT_RECEIVE_PAYMENT}</Text>;
}

/** Loads the payment methods. Gift orders have their own, so that the recipient is not asked for money. */
function usePaymentMethods() {
  const isGift = useIsGift();
  const { data = [], isError, isFetching, refetch } = useGePaymentMethodsQuery({ isGiftOrder: isGift });
  const hasFailed = isError && !isFetching;
  return {
    methods: data,
    isLoading: !data.length && !hasFailed,
    hasFailed,
    retry: refetch,
  };
}

interface ButtonsProps {
  order: UnpaidOrder;
  payment: ReturnType<typeof usePaymentMethods>;
  /** True if the payment status or the payment methods could not be loaded. */
  isStuck: boolean;
  canEditCart: boolean;
  onRetry: (method: RetryMethod) => void;
  onEditCart: () => void;
  onCancel: () => void;
  onLeave: () => void;
}

function Buttons({ order, payment, isStuck, canEditCart, onRetry, onEditCart, onCancel, onLeave }: ButtonsProps) {
  const canCancel = canCancelUnpaidOrder(order, { canCancelAnyOrder: useCanCancelOrder(), canEditCart });
  const isOver = order.view === 'gaveUp';
  const large = { size: ButtonSize.LARGE } as const;
  const methodButtons: Record<string, ReactNode> = {
    [PaymentCodes.ONLINE]: (
      <Button
        {...large}
        type={canEditCart ? ButtonTypes.OUTLINE : ButtonTypes.FILL}
        title={texts.RETRY_PAYMENT}
        onPress={() => onRetry('online')}
        testID="retryPaymentButton"
      />
    ),
    [PaymentCodes.CASH_ON_DELIVERY]: !isOver && (
      <Button
        {...large}
        type={ButtonTypes.OUTLINE}
        title={order.status?.isPayOnDelivery ? texts.PAY_ON_DELIVERY : texts.CASH_ON_DELIVERY}
        onPress={() => onRetry(PaymentCodes.CASH_ON_DELIVERY)}
        testID="cashOnDeliveryButton"
      />
    ),
  };
  // Show no buttons before the payment methods have loaded. Buttons that appear later would
  // move the others, and the customer could tap the wrong button.
  if (payment.isLoading && !isStuck) return null;
  return (
    <View style={styles.buttons}>
      {canEditCart && !isOver && (
        <Button {...large} icon={CustomIconNames.CART} title="Edit Cart" onPress={onEditCart} testID="editCartButton" />
      )}
      {payment.methods.map(({ code }, index) => (
        <Fragment key={index}>{methodButtons[code]}</Fragment>
      ))}
      {payment.hasFailed && <LoadingFailed retry={payment.retry} />}
      {canCancel && (
        <Button
          {...large}
          type={ButtonTypes.CLEAR}
          accentColor={colors.gray.medium}
          title={texts.CANCEL_ORDER}
          onPress={onCancel}
          testID="cancelOrderButton"
        />
      )}
      {(isOver || isStuck) && (
        <Button
          {...large}
          type={ButtonTypes.CLEAR}
          accentColor={colors.gray.medium}
          title={texts.GO_BACK}
          onPress={order.isUnknown ? onLeave : onEditCart}
          testID={isOver ? 'cancelOrderButton' : 'goBackButton'}
        />
      )}
    </View>
  );
}

/** Screen for an unpaid order. It checks whether the payment has arrived, and otherwise lets the customer pay, edit or cancel the order. */
export function OrderRetryScreen() {
  const { sid = '' } = useRoute<RouteProp<RouteParams, 'Retry'>>().params ?? {};
  const { top: paddingTop } = useSafeAreaInsets();
  const paddingBottom = useBottomInset();
  const isInFront = useIsFocused();
  const { onPaymentSuccess } = usePaymentOutcome();
  const { order, ...statusRequests } = useUnpaidOrder(sid);
  const { cancelled, retryPayment, editCart, leaveIfStatusUnknown, leaveCancelled } = useRetry({ sid, order, ...statusRequests });
  const payment = usePaymentMethods();
  const [isAsking, setAsking] = useState(false);
  const canEditCart = Boolean(order.status?.canEditCart) && Experiment.editCart.isNewVariant();

  const { view, status } = order;
  const isSettled = view === 'main' || view === 'gaveUp' || view === 'cancelled';
  const isStuck = isSettled && (order.isUnknown || payment.hasFailed);
  // Don't refresh the delivery location while an order is unpaid, because that could change the stores.
  // Usually the checkout has already disabled the refresh, but the app can also open this screen at launch.
  useEffect(() => store.set(canRefreshLocationWriteAtom, false), []);
  const succeed = useLatestCallback(onPaymentSuccess);
  useEffect(() => {
    if (view === 'paid' && status) succeed({ orderId: status.orderId });
  }, [view, status, succeed]);

  // Block back navigation, which would open the review of an order that is already placed. If the payment
  // status is unknown, the back button works like the "Go back" button on the screen.
  const goBack = useLatestCallback(() => {
    if (isSettled && order.isUnknown) void leaveIfStatusUnknown();
    return true;
  });
  useEffect(() => (isInFront ? onBackPress(goBack) : undefined), [isInFront, goBack]);

  return (
    <View style={[styles.page, { paddingTop, paddingBottom }]}>
      {(view === 'loading' || view === 'paid') && <OrderRetrySkeleton />}
      {view === 'waiting' && <WaitingView {...order} />}
      {isSettled && (
        <ScrollView bounces={false} contentContainerStyle={[styles.content, view === 'gaveUp' && styles.centred]}>
          {canEditCart && view !== 'gaveUp' && (
            <View style={styles.verdict}>
              <Image source={{ uri: FORGOTTEN_ITEMS }} contentFit="contain" style={styles.picture} />
              <Text style={styles.title}>Forgot to add items</Text>
              <Text style={styles.text}>Add new items to cart and combine them with this order on checkout</Text>
            </View>
          )}
          {status && view !== 'gaveUp' && <OrderRetryShipment status={status} canEditCart={canEditCart} />}
          <PaymentMessage order={order} canEditCart={canEditCart} />
          {status?.message && view !== 'gaveUp' && !order.isUnknown && !status.isOther ? (
            <Text style={styles.text}>{status.message}</Text>
          ) : null}
          <Buttons
            order={order}
            payment={payment}
            isStuck={isStuck}
            canEditCart={canEditCart}
            onRetry={(method) => void retryPayment(method)}
            onEditCart={() => void editCart()}
            onCancel={() => setAsking(true)}
            onLeave={() => void leaveIfStatusUnknown()}
          />
        </ScrollView>
      )}
      <ConfirmationPopup
        visible={isAsking}
        title={texts.CANCEL_POPUP_TITLE}
        message={texts.CONFIRM_CANCELLATION}
        okText={texts.CANCEL_OK}
        cancelText={texts.CANCEL_REJECT}
        onOkPress={() => {
          setAsking(false);
          void retryPayment('cancel');
        }}
        onClose={() => setAsking(false)}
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

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { gap: 16, padding: ScreenSpacing.DEFAULT },
  centred: { flexGrow: 1, justifyContent: 'center' },
  centre: { flex: 1, justifyContent: 'center', gap: 16, padding: ScreenSpacing.LARGE },
  verdict: { alignItems: 'center', gap: 8 },
  picture: { width: 96, height: 96 },
  title: { ...typography.title.bold, textAlign: 'center' },
  text: { ...typography.body.default, textAlign: 'center', color: colors.gray.dark },
  buttons: { gap: 12 },
});
