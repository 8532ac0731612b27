import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { Bill } from '@/components/bill/bill';
import { AppStrings } from '@/core/app-strings';
import { FontWeights, Text, colors, typography } from '@/design-system';
import { FadeIn } from '@/design-system/fade-in';
import type { PayableReview } from '@/features/checkout/order-review';
import type { PaymentMethod } from '@/features/checkout/payment-methods';
import { getPriceRows, getTotal, type Membership, type PriceRow } from '@/features/checkout/price-rows';
import { useCurrency, useIsPriceInclusiveOfTax } from '@/state/app-init';
import { useIsActiveSubscriber } from '@/state/subscription';
import { useSubscriptionCheckoutMessage } from '@/state/vip-config';
import { useSubscriptionLabels } from '@/state/vip-texts';

const { TOTAL_AMOUNT, YOU_ARE_SAVING, ON_THIS_ORDER, VIEW_BREAK_UP, HIDE_BREAK_UP } = AppStrings.orderReview;

function useMembership(): Membership {
  const { subscriptionTitle } = useSubscriptionLabels();
  return {
    isMember: useIsActiveSubscriber(),
    planTitle: subscriptionTitle,
    message: useSubscriptionCheckoutMessage(),
  };
}

const Row = ({ isCredit, ...row }: PriceRow) => (
  <Bill
    {...row}
    subTextColor={colors.accent.secondary}
    accentColor={isCredit ? colors.accent.secondary : undefined}
    popupTitle={isCredit ? `T&C - ${row.name}` : undefined}
    showDescriptionInWebView={Boolean(isCredit)}
  />
);

/**
 * Returns the React key of a price row. The key contains the name, so that only new rows fade in, and a count, because several rows can
 * have the same name.
 */
const getKey = (rows: PriceRow[], index: number): string =>
  `${rows[index]?.name}-${rows.slice(0, index).filter(({ name }) => name === rows[index]?.name).length}`;

interface Props {
  reviewData: PayableReview;
  selectedPaymentMethod: PaymentMethod | null;
}

/** Price details and total amount of the order. */
export function PriceBreakup({ reviewData, selectedPaymentMethod }: Props) {
  const currency = useCurrency();
  const member = useMembership();
  const isTaxIncluded = useIsPriceInclusiveOfTax();
  const { all, collapsed, isTogglable } = getPriceRows(reviewData, member, selectedPaymentMethod, isTaxIncluded);
  const [isOpen, setOpen] = useState(!isTogglable);
  const rows = isOpen || !isTogglable ? all : collapsed;
  return (
    <View style={styles.bill}>
      {rows.map((row, index) => (
        <FadeIn key={getKey(rows, index)} duration={200}>
          <Row {...row} />
        </FadeIn>
      ))}
      <View style={styles.line} />
      <Bill
        isBold
        name={TOTAL_AMOUNT}
        amount={getTotal(reviewData, selectedPaymentMethod)}
        accentColor={colors.accent.primary}
        subText={reviewData.savings > 0 ? `${YOU_ARE_SAVING} ${currency}${reviewData.savings} ${ON_THIS_ORDER}` : ''}
        subTextColor={colors.state.error}
      />
      {isTogglable && (
        <Pressable
          accessibilityRole="button"
          aria-expanded={isOpen}
          hitSlop={12}
          onPress={() => setOpen(!isOpen)}
          style={styles.toggle}
          testID="priceToggle"
        >
          <Text style={styles.toggleText}>{isOpen ? HIDE_BREAK_UP : VIEW_BREAK_UP}</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bill: { marginTop: 16 },
  line: { height: 1, marginTop: 10, backgroundColor: colors.line.light },
  toggle: { alignSelf: 'flex-end', marginTop: 8 },
  toggleText: {
    ...typography.body.default,
    fontWeight: FontWeights.MEDIUM,
    color: colors.accent.secondary,
    textDecorationLine: 'underline',
  },
});
