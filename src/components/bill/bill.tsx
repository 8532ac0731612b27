/*
 * Lays out one line of a bill, with the label on the left and the amounts on the right. An
 * optional description adds an info icon, and tapping it opens a popup owned by this row. Amounts
 * arrive as text and are converted to numbers only to compare them or to format a negative one.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { FontWeights, Icon, IconSizes, Text, colors, typography } from '@/design-system';
import { InfoPopup } from '@/design-system/info-popup';
import { useCurrency } from '@/state/app-init';

interface Props {
  /**
   * Also the accessibility label of the info icon, the fallback title of the popup and the start
   * of the row's test IDs, so two rows with the same name share their IDs.
   */
  name: string;
  amount?: string;
  /** The amount before a discount. It is struck through if it is higher than `amount`, and hidden otherwise. */
  actualAmount?: string;
  /**
   * Second line below the name. An empty string leaves it out.
   */
  subText?: string;
  subTextColor?: string;
  /**
   * Colours the name and the final amount, but not the tax label, the struck amount or `subText`.
   */
  accentColor?: string;
  /**
   * Gives the name a medium weight and the final amount the price typography.
   */
  isBold?: boolean;
  taxLabel?: string;
  /** Text of the popup that the info icon opens. */
  description?: string;
  /**
   * If this is missing or empty, the popup shows `name`.
   */
  popupTitle?: string;
  showDescriptionInWebView?: boolean;
  /** True to add no currency to the amounts, because they already include it. */
  hideCurrency?: boolean;
}

/** Puts the minus sign before the currency: "-AED50.00". */
function getAmountText(amount: string, currency: string): string {
  // With the currency "AED", "-12.5" becomes "-AED12.50", whereas "12.5" stays as received and
  // becomes "AED12.5". Text that isn't a number gives NaN, which isn't below 0, so it is also
  // shown unchanged after the currency.
  const value = Number(amount);
  return value < 0 ? `-${currency}${Math.abs(value).toFixed(2)}` : `${currency}${amount}`;
}

/** A row of the bill, for example a charge or the total. */
export function Bill({
  name,
  amount = '',
  actualAmount = '',
  subText = '',
  subTextColor = colors.neutral.black,
  accentColor = colors.neutral.black,
  isBold = false,
  taxLabel = '',
  description = '',
  popupTitle,
  showDescriptionInWebView = true,
  hideCurrency = false,
}: Props) {
  // Each row keeps its own state, so opening one popup doesn't affect the other rows.
  const [isOpen, setOpen] = useState(false);
  const currency = useCurrency();
  // An empty prefix lets both amounts go through the same code with or without a currency.
  const prefix = hideCurrency ? '' : currency;
  return (
    <View style={styles.row} testID={name}>
      <View style={styles.texts}>
        <View style={styles.label}>
          <Text style={[styles.text, isBold && styles.medium, { color: accentColor }]}>
            {name}
            {taxLabel ? <Text style={styles.tax}>{` ${taxLabel}`}</Text> : null}
          </Text>
          {description !== '' && (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={name}
              hitSlop={14}
              onPress={() => setOpen(true)}
              testID={`${name}-showInfo`}
            >
              <Icon name="information-circle" size={IconSizes.MEDIUM} color={colors.gray.medium} />
            </Pressable>
          )}
        </View>
        {subText !== '' && <Text style={[styles.subText, { color: subTextColor }]}>{subText}</Text>}
      </View>
      <View style={styles.label}>
        {actualAmount !== '' && Number(actualAmount) > Number(amount) && (
          <Text style={styles.struck} testID={`${name}-ActualAmount`}>{`${prefix}${actualAmount}`}</Text>
        )}
        <Text style={[isBold ? styles.price : styles.text, { color: accentColor }]} testID={`${name}-finalAmount`}>
          {getAmountText(amount, prefix)}
        </Text>
      </View>
      <InfoPopup
        visible={isOpen}
        title={popupTitle || name}
        body={description}
        showInWebView={showDescriptionInWebView}
        addBodyPadding
        width={90}
        okText={AppStrings.product.CLOSE}
        closePopup={() => setOpen(false)}
      />
    </View>
  );
}

/**
 * `texts` may shrink and takes at most 80% of the row, so a long name wraps and leaves room for
 * the amounts.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 8, marginTop: 10 },
  texts: { flexShrink: 1, maxWidth: '80%' },
  label: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { ...typography.body.default, flexShrink: 1 },
  medium: { fontWeight: FontWeights.MEDIUM },
  price: { ...typography.price.small },
  tax: { ...typography.body.small, color: colors.gray.medium },
  subText: { ...typography.body.small },
  struck: { ...typography.strokedPrice.small, color: colors.gray.medium },
});
