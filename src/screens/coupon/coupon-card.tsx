import { useState } from 'react';
import { Pressable, StyleSheet, View, type LayoutChangeEvent } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { BorderRadius, FontWeights, Text, colors, typography } from '@/design-system';
import { SHADOW_DEFAULT } from '@/design-system/tokens';
import type { Coupon } from '@/features/checkout/active-coupons';

const { APPLY, MORE, TNC } = AppStrings.orderReview;
const DEFAULT_NUMBER_OF_LINES = 3;
const LINE_HEIGHT = 19.6;

interface Props {
  coupon: Coupon;
  onApplyPress: (code: string) => void;
}

/** One of the coupons of the customer. At first, a long description is shortened, and the terms below a description are hidden. */
export function CouponCard({ coupon: { code, description = '', tnc = '' }, onApplyPress }: Props) {
  const [lines, setLines] = useState(0);
  const [isOpen, setOpen] = useState(description === '');
  const hasMore = !isOpen && lines > 0 && (lines > DEFAULT_NUMBER_OF_LINES || tnc !== '');
  // Calculate the number of lines from the height, because browsers don't report it. Keep the maximum: the collapsed text has fewer lines.
  const measure = ({ nativeEvent }: LayoutChangeEvent) =>
    setLines((known) => Math.max(known, Math.round(nativeEvent.layout.height / LINE_HEIGHT)));
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <Text style={styles.code}>{code.toUpperCase()}</Text>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`${APPLY} ${code}`}
          hitSlop={12}
          onPress={() => onApplyPress(code)}
          testID="applyButton"
        >
          <Text style={styles.apply}>{APPLY}</Text>
        </Pressable>
      </View>
      {description !== '' && (
        <Text
          numberOfLines={!isOpen && lines > DEFAULT_NUMBER_OF_LINES ? DEFAULT_NUMBER_OF_LINES : undefined}
          onLayout={measure}
          style={styles.text}
        >
          {description}
        </Text>
      )}
      {hasMore && (
        <Pressable accessibilityRole="button" hitSlop={12} onPress={() => setOpen(true)} testID="moreButton">
          <Text style={styles.more}>{MORE}</Text>
        </Pressable>
      )}
      {isOpen && tnc !== '' && (
        <View>
          <Text style={styles.heading}>{TNC}</Text>
          <Text style={styles.text}>{tnc}</Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...SHADOW_DEFAULT, gap: 8, padding: 16, borderRadius: BorderRadius.LARGE, backgroundColor: colors.neutral.white },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  code: {
    ...typography.body.default,
    flexShrink: 1,
    paddingVertical: 4,
    paddingHorizontal: 12,
    fontWeight: FontWeights.BOLD,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.extras.orange,
    backgroundColor: colors.extras.lightOrange,
  },
  apply: { ...typography.body.default, fontWeight: FontWeights.BOLD, textTransform: 'uppercase', color: colors.extras.orange },
  text: { ...typography.body.small, lineHeight: LINE_HEIGHT, color: colors.gray.dark },
  more: { ...typography.body.small, fontWeight: FontWeights.BOLD, color: colors.accent.secondary },
  heading: { ...typography.body.small, fontWeight: FontWeights.BOLD },
});
