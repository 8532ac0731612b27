/*
 * Decides whether the customer's store credit is worth showing, and renders it as a chip that
 * opens the store credit screen. The decision is a pure function, and a hook feeds it with the
 * login state and the credit query. The chip reads the same query itself but doesn't repeat the
 * decision, so the caller must check the hook first.
 */
import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { CustomIconNames, FontWeights, Icon, Text, colors, typography } from '@/design-system';
import { useCreditInfoQuery, type CreditInfo } from '@/features/account/credit-info';
import { usePriceText, useIsHomeStoreCreditBalanceDisabled } from '@/state/app-init';
import { useIsLoggedIn } from '@/state/customer';

interface CreditState {
  isLoggedIn: boolean;
  isError: boolean;
  data: CreditInfo | undefined;
}

/**
 * Accepts numbers and numeric texts: '75.25' gives 75.25, while 'soon' gives NaN and therefore
 * undefined. Null needs its own check, because `Number(null)` is 0 and would pass as a real
 * balance.
 */
export function getOrvaneCashBalance(info: CreditInfo | undefined): number | undefined {
  const balance = info?.storecredit?.balance;
  return balance === undefined || balance === null || !Number.isFinite(Number(balance)) ? undefined : Number(balance);
}

/**
 * An unknown balance counts as 0 here, so it fails the comparison just as zero and negative
 * balances do.
 */
export const canShowOrvaneCashWallet = ({ isLoggedIn, isError, data }: CreditState): boolean =>
  isLoggedIn && !isError && data?.status === 'success' && (getOrvaneCashBalance(data) ?? 0) > 0;

/** Returns true if the customer has store credit and the server's configuration doesn't hide it. */
export function useCanShowOrvaneCashWallet(): boolean {
  // Call all three hooks before combining their results, because React needs the same hooks in the
  // same order on each render.
  const isLoggedIn = useIsLoggedIn();
  const isHidden = useIsHomeStoreCreditBalanceDisabled();
  const { data, isError } = useCreditInfoQuery();
  return !isHidden && canShowOrvaneCashWallet({ isLoggedIn, isError, data });
}

export function OrvaneCashWallet() {
  const navigation = useNavigation();
  const priceText = usePriceText();
  const { data } = useCreditInfoQuery();
  const balance = getOrvaneCashBalance(data) ?? 0;
  // Serves both as the spoken label and as the title passed to the next screen, so the two match.
  const screenHeader = data?.storecredit?.label || AppStrings.account.STORE_CREDIT;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${screenHeader} ${priceText(balance)}`}
      hitSlop={8}
      onPress={() => navigation.navigate('StoreCredit', { screenHeader })}
      style={styles.chip}
      testID="orvaneCashWallet"
    >
      <Icon name={CustomIconNames.WALLET} size={18} color={colors.neutral.white} />
      <Text numberOfLines={1} style={styles.balance} testID="orvaneCashWalletBalance">
        {priceText(balance)}
      </Text>
    </Pressable>
  );
}

/**
 * The radius is half the height, which makes the ends round. A long balance shrinks and is cut to
 * one line within half the row.
 */
const styles = StyleSheet.create({
  chip: {
    maxWidth: '50%',
    height: 32,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: colors.overlay.dot,
  },
  balance: { ...typography.body.default, flexShrink: 1, fontWeight: FontWeights.BOLD, color: colors.neutral.white },
});
