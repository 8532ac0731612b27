import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { staticFile } from '@/core/static-files';
import { Icon, IconSizes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import type { UnpaidOrder } from '@/features/payments/unpaid-order';

import { OrderRetryShipment } from './order-retry-shipment';

const texts = AppStrings.orderRetry;
const FORGOTTEN_ITEMS = staticFile('images/mobile/icons/forgot-to-add-items-icon.png');

const ForgottenItems = () => (
  <View style={styles.notice}>
    <Image source={{ uri: FORGOTTEN_ITEMS }} contentFit="contain" style={styles.image} />
    <Text style={styles.title}>Forgot to add items</Text>
    <Text style={styles.text}>Add new items to cart and combine them with this order on checkout</Text>
  </View>
);

const PaymentFailed = () => (
  <View style={styles.notice}>
    <Icon name="alert-circle-outline" size={IconSizes.EXTRA_LARGE} color={colors.state.error} />
    <Text style={styles.title}>{texts.PAYMENT_FAILED}</Text>
    <Text style={styles.text}>{texts.PAYMENT_COULD_NOT_PROCEED}</Text>
  </View>
);

interface Props {
  order: UnpaidOrder;
  canEditCart: boolean;
}

/** Message about the payment. If the payment status is unknown, it must not say that the payment has failed. */
function PaymentMessage({ order: { view, status, isUnknown }, canEditCart }: Props) {
  if (isUnknown) return <Text style={styles.title}>{texts.FAILED_MESSAGE}</Text>;
  if (status?.isOther) return <Text style={styles.title}>{texts.OTHER_ORDER}</Text>;
  if (view === 'gaveUp') return <PaymentFailed />;
  return (
    <>
      {!canEditCart && <Text style={styles.title}>{texts.NOT_RECEIVE_PAYMENT}</Text>}
      {status?.message ? <Text style={styles.text}>{status.message}</Text> : null}
    </>
  );
}

/** The unpaid order, a message about its payment, and the buttons below. After the app has given up waiting, only message and buttons. */
export function UnpaidOrderView({ order, canEditCart, children }: Props & { children: ReactNode }) {
  const { view, status } = order;
  const hasGivenUp = view === 'gaveUp';
  return (
    <ScrollView bounces={false} contentContainerStyle={[styles.content, hasGivenUp && styles.centred]}>
      {canEditCart && !hasGivenUp && <ForgottenItems />}
      {status && !hasGivenUp && <OrderRetryShipment status={status} canEditCart={canEditCart} />}
      <PaymentMessage order={order} canEditCart={canEditCart} />
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { gap: 16, padding: ScreenSpacing.DEFAULT },
  centred: { flexGrow: 1, justifyContent: 'center' },
  notice: { alignItems: 'center', gap: 8 },
  image: { width: 96, height: 96 },
  title: { ...typography.title.bold, textAlign: 'center' },
  text: { ...typography.body.default, textAlign: 'center', color: colors.gray.dark },
});
