import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { BorderRadius, Button, ButtonSize, ButtonTypes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { LocalImage } from '@/design-system/local-image';
import { useCreditInfoQuery, useKelcoinData, useStoreCreditData } from '@/features/account/credit-info';

import kelcoinCoins from '../../../assets/png/kelcoin-coins.png';
import storeCreditCoins from '../../../assets/png/storecredit-coins.png';

interface KelcoinBalanceProps {
  /** `undefined` if the balance has not loaded. */
  balance: number | undefined;
  isKelcoin: boolean;
  onRetry?: () => void;
  testID?: string;
}

export function KelcoinBalance({ balance, isKelcoin, onRetry, testID }: KelcoinBalanceProps) {
  return (
    <View style={styles.card} testID={testID}>
      <View style={styles.texts}>
        <Text style={styles.title}>{AppStrings.kelcoin.AVAILABLE_BALANCE}</Text>
        {balance !== undefined && (
          <Text numberOfLines={1} style={styles.balance}>
            {balance}
          </Text>
        )}
        {onRetry && (
          <Button size={ButtonSize.SMALL} type={ButtonTypes.OUTLINE} title={AppStrings.product.RETRY} onPress={onRetry} testID="retry" />
        )}
      </View>
      <LocalImage source={isKelcoin ? kelcoinCoins : storeCreditCoins} style={styles.coins} />
    </View>
  );
}

/** Balance of the Kelcoin wallet or of the store credit. */
export function CreditBalance({ isKelcoin }: { isKelcoin: boolean }) {
  const { isError, refetch } = useCreditInfoQuery();
  const kelcoin = useKelcoinData();
  const storeCredit = useStoreCreditData();
  const { balance } = isKelcoin ? kelcoin : storeCredit;
  return (
    <KelcoinBalance
      balance={balance === undefined ? undefined : Number(balance)}
      isKelcoin={isKelcoin}
      onRetry={isError && balance === undefined ? () => void refetch() : undefined}
      testID={isKelcoin ? 'kelcoinInfo' : 'storeCreditInfo'}
    />
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: ScreenSpacing.DEFAULT,
    borderRadius: BorderRadius.EXTRA_LARGE,
    backgroundColor: colors.background.light,
  },
  texts: { flex: 1, alignItems: 'flex-start', gap: ScreenSpacing.SMALL },
  title: { ...typography.subtitle.default, color: colors.gray.dark },
  balance: { ...typography.price.large, color: colors.accent.primary },
  coins: { width: 100, height: 100 },
});
