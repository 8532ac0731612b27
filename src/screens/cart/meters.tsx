import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { formatCompactPrice } from '@/core/product-service';
import type { Amount } from '@/core/records/server-values';
import { BorderRadius, Gradient, Text, colors, typography } from '@/design-system';
import { LinearGradient } from '@/design-system/linear-gradient';
import { roundFloat } from '@/features/cart/cart-model';
import { useCurrency, usePriceText } from '@/state/app-init';

const { FREE_SHIPPING, AWAY_FROM_FREE_SHIPPING, FREE_SHIPPING_ELIGIBLE } = AppStrings.cart;

interface MeterProps {
  title: string | undefined;
  total: number;
  /** Rendered exactly as the server sends it. */
  target: Amount;
  isSmall?: boolean;
}

/** Progress bar from zero to the target amount. */
function Meter({ title, total, target, isSmall }: MeterProps) {
  const currency = useCurrency();
  const small = isSmall && styles.small;
  const filled = Math.min(100, Math.max(0, (total / Number(target)) * 100));
  return (
    <View style={styles.box}>
      {title ? <Text style={[styles.title, small]}>{title}</Text> : null}
      <View style={styles.row}>
        <Text style={[styles.amount, small]}>{`${currency}0`}</Text>
        <View style={styles.track}>
          <LinearGradient
            colors={[Gradient.START, Gradient.END]}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={[styles.fill, { width: `${filled}%` }]}
          />
        </View>
        <Text style={[styles.amount, small]}>{`${currency}${target}`}</Text>
      </View>
    </View>
  );
}

export function EligibleForFreeShipping() {
  return (
    <View style={styles.box}>
      <Text style={styles.title}>{FREE_SHIPPING_ELIGIBLE}</Text>
    </View>
  );
}

interface PromotionCounterProps {
  cartTotal: number;
  targetAmount: Amount;
  /** "{X}" is replaced with the remaining amount. */
  progressMessageTemplate?: string;
  successMessage?: string;
}

export function PromotionCounter({ cartTotal, targetAmount, progressMessageTemplate, successMessage }: PromotionCounterProps) {
  const priceText = usePriceText(formatCompactPrice);
  const remaining = roundFloat(Math.max(0, Number(targetAmount) - cartTotal));
  const title = remaining > 0 ? progressMessageTemplate?.replace('{X}', () => priceText(remaining)) : successMessage;
  return <Meter title={title} total={cartTotal} target={targetAmount} />;
}

export function FreeShippingMeter({ limit, totalAmount }: { limit: Amount; totalAmount: number }) {
  const currency = useCurrency();
  const away = `${currency}${(Number(limit) - totalAmount).toFixed(2)} ${AWAY_FROM_FREE_SHIPPING}`;
  return <Meter title={totalAmount >= Number(limit) ? FREE_SHIPPING : away} total={totalAmount} target={limit} isSmall />;
}

const styles = StyleSheet.create({
  box: {
    alignItems: 'center',
    gap: 8,
    padding: 12,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.accent.secondary,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.background.light,
  },
  title: { ...typography.subtitle.default, color: colors.neutral.black, textAlign: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', alignSelf: 'stretch', gap: 8 },
  amount: { ...typography.price.small, color: colors.accent.primary },
  small: { fontSize: 13 },
  track: { flex: 1, height: 14, borderRadius: 7, overflow: 'hidden', backgroundColor: colors.gray.extraLight },
  fill: { height: '100%', borderRadius: 7 },
});
