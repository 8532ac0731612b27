import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Bill } from '@/components/bill/bill';
import { Divider } from '@/components/divider';
import { AppStrings } from '@/core/app-strings';
import { BorderRadius, FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useStoreCreditData } from '@/features/account/credit-info';
import type { OrderDetails } from '@/features/orders/order-details';

const texts = AppStrings.orderDetails;

interface Amount {
  name: string;
  amount: string | null;
  isBold?: boolean;
  accentColor?: string;
}

/** Rows with a name and an amount. The server sends the amounts as text with their currency. A row is hidden if its amount is null. */
const Amounts = ({ rows }: { rows: Amount[] }) =>
  rows.map(({ amount, ...row }) => amount !== null && <Bill key={row.name} {...row} amount={amount} hideCurrency />);

export function PriceBreakDown({ order }: { order: OrderDetails }) {
  const { subTotal, shipping, tax, discount, grandTotal } = order;
  return (
    <View style={styles.prices}>
      <Amounts
        rows={[
          { name: texts.SUB_TOTAL, amount: subTotal ?? '', isBold: true },
          { name: texts.SHIPPING_AND_HANDLING, amount: shipping ?? '' },
          { name: tax.label ?? '', amount: tax.label && (tax.amount ?? '') },
          { name: texts.TOTAL_SAVED, amount: discount },
        ]}
      />
      <View style={styles.total}>
        <Bill hideCurrency isBold name={texts.TOTAL} amount={grandTotal ?? ''} accentColor={colors.accent.primary} />
      </View>
    </View>
  );
}

const PaymentDetails = ({ title, children }: { title: string; children: ReactNode }) => (
  <>
    <Divider />
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {children}
    </View>
  </>
);

export function Payments({ order }: { order: OrderDetails }) {
  const { label } = useStoreCreditData();
  return (
    <PaymentDetails title={texts.PAYMENT_DETAILS}>
      <Amounts
        rows={[
          { name: label, amount: order.amountStorecredit },
          { name: texts.KELCOIN, amount: order.amountKelmerit },
          { name: texts.ONLINE_PAYMENT, amount: order.amountOnline },
          { name: texts.AMOUNT_DUE, amount: order.amountDue, isBold: true },
        ]}
      />
    </PaymentDetails>
  );
}

export function Refunds({ order }: { order: OrderDetails }) {
  const { label } = useStoreCreditData();
  if (order.totalRefund === null) return null;
  return (
    <PaymentDetails title={texts.REFUND_DETAILS}>
      <Amounts
        rows={[
          { name: `${label} Refund`, amount: order.refundStorecredit },
          { name: texts.KELCOIN_REFUND, amount: order.refundKelmerit },
          { name: texts.ONLINE_REFUND, amount: order.refundOnline },
          { name: texts.TOTAL_REFUND, amount: order.totalRefund, isBold: true },
        ]}
      />
      {order.refundDetails.map((description) => (
        <Text key={description} style={styles.refund}>
          {description}
        </Text>
      ))}
    </PaymentDetails>
  );
}

const styles = StyleSheet.create({
  prices: { paddingTop: 4, borderTopWidth: 1, borderTopColor: colors.line.light },
  total: { marginTop: 12, borderTopWidth: 1, borderTopColor: colors.line.light },
  section: { padding: ScreenSpacing.DEFAULT },
  title: { ...typography.title.semiBold, fontWeight: FontWeights.BOLD, color: colors.neutral.black },
  refund: {
    ...typography.body.small,
    marginTop: 12,
    padding: 12,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.background.light,
  },
});
