import { Fragment, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { LoadingFailed } from '@/components/loading-failed';
import { AppStrings } from '@/core/app-strings';
import { PaymentCodes } from '@/core/constants';
import { Button, ButtonSize, ButtonTypes, CustomIconNames, colors } from '@/design-system';
import { canCancelUnpaidOrder } from '@/features/payments/can-cancel-unpaid-order';
import type { RetryMethod } from '@/features/payments/payment-status';
import type { UnpaidOrder } from '@/features/payments/unpaid-order';
import { useCanCancelOrder } from '@/state/app-init';

import type { usePaymentMethods } from './use-payment-methods';

const texts = AppStrings.orderRetry;
const large = { size: ButtonSize.LARGE } as const;
const secondary = { ...large, type: ButtonTypes.CLEAR, accentColor: colors.gray.medium } as const;

interface Props {
  order: UnpaidOrder;
  paymentMethods: ReturnType<typeof usePaymentMethods>;
  canEditCart: boolean;
  onRetry: (method: RetryMethod) => void;
  onEditCart: () => void;
  onCancel: () => void;
  /** Called by the "Go back" button if the payment status is unknown. Otherwise, that button calls `onEditCart`. */
  onLeave: () => void;
}

/** Buttons to pay, edit, cancel or leave an unpaid order. */
export function OrderRetryButtons({ order, paymentMethods, canEditCart, onRetry, onEditCart, onCancel, onLeave }: Props) {
  const canCancel = canCancelUnpaidOrder(order, { canCancelAnyOrder: useCanCancelOrder(), canEditCart });
  const hasGivenUp = order.view === 'gaveUp';
  const isStuck = order.isUnknown || paymentMethods.hasFailed;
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
    [PaymentCodes.CASH_ON_DELIVERY]: !hasGivenUp && (
      <Button
        {...large}
        type={ButtonTypes.OUTLINE}
        title={order.status?.isPayOnDelivery ? texts.PAY_ON_DELIVERY : texts.CASH_ON_DELIVERY}
        onPress={() => onRetry(PaymentCodes.CASH_ON_DELIVERY)}
        testID="cashOnDeliveryButton"
      />
    ),
  };
  // Wait for the payment methods, unless the payment status is unknown. Buttons that appear later would move the others, and
  // the customer could tap the wrong button.
  if (paymentMethods.isLoading && !isStuck) return null;
  return (
    <View style={styles.buttons}>
      {canEditCart && !hasGivenUp && (
        <Button {...large} icon={CustomIconNames.CART} title="Edit Cart" onPress={onEditCart} testID="editCartButton" />
      )}
      {paymentMethods.methods.map(({ code }, index) => (
        <Fragment key={index}>{methodButtons[code]}</Fragment>
      ))}
      {paymentMethods.hasFailed && <LoadingFailed retry={paymentMethods.retry} />}
      {canCancel && <Button {...secondary} title={texts.CANCEL_ORDER} onPress={onCancel} testID="cancelOrderButton" />}
      {(hasGivenUp || isStuck) && (
        <Button
          {...secondary}
          title={texts.GO_BACK}
          onPress={order.isUnknown ? onLeave : onEditCart}
          testID={hasGivenUp ? 'cancelOrderButton' : 'goBackButton'}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ buttons: { gap: 12 } });
