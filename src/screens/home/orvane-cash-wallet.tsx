import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { formatPrice } from '@/core/product-service';
import { CustomIconNames, FontWeights, Icon, Text, colors, typography } from '@/design-system';
import { useCreditInfoQuery } from '@/features/account/credit-info';
import { useCurrency, useIsHomeStoreCreditBalanceDisabled } from '@/state/app-init';
import { useIsLoggedIn } from '@/state/customer';

/** The cash that the customer can spend; null while there is none to show. */
export function useOrvaneCash(): number | null {
  const isLoggedIn = useIsLoggedIn();
  const isHidden = useIsHomeStoreCreditBalanceDisabled();
  const { data, isError } = useCreditInfoQuery();
  const balance = Number(data?.storecredit?.balance);
  return isLoggedIn && !isHidden && !isError && data?.status === 'success' && balance > 0 && Number.isFinite(balance) ? balance : null;
}

export function OrvaneCashWallet({ balance }: { balance: number }) {
  const navigation = useNavigation();
  const currency = useCurrency();
  const { data } = useCreditInfoQuery();
  const screenHeader = data?.storecredit?.label || AppStrings.account.STORE_CREDIT;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${screenHeader} ${currency}${formatPrice(balance)}`}
      hitSlop={8}
      onPress={() => navigation.navigate('StoreCredit', { screenHeader })}
      style={styles.chip}
      testID="orvaneCashWallet"
    >
      <Icon name={CustomIconNames.WALLET} size={18} color={colors.neutral.white} />
      <Text numberOfLines={1} style={styles.balance} testID="orvaneCashWalletBalance">
        {`${currency}${formatPrice(balance)}`}
      </Text>
    </Pressable>
  );
}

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
