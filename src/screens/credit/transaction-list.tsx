/*
 * Renders credit transactions as rows of an icon, texts and an amount. Each row decides once
 * whether it is a debit, and the sign, the color and the expiry line follow from that. The list
 * keeps the order and length it is given, so sorting and shortening are up to the caller.
 */
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { staticFile } from '@/core/static-files';
import { CustomIconNames, Icon, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import type { CreditTransaction } from '@/features/account/credit-transactions';

const ICON_SIZE = 18;
const MEMBERSHIP_COIN = staticFile('images/mobile/icons/k-coin-40x40.png');

interface KelcoinTransactionProps {
  transaction: CreditTransaction;
  isKelcoin: boolean;
}

/**
 * Store credit uses the same coin image for credits and debits, so only the sign and color of the
 * amount tell them apart there.
 */
function TransactionIcon({ isKelcoin, isDebit }: { isKelcoin: boolean; isDebit: boolean }) {
  if (!isKelcoin) return <Image source={{ uri: MEMBERSHIP_COIN }} style={styles.coin} />;
  const name = isDebit ? CustomIconNames.KELSPEND : CustomIconNames.KELMERIT;
  return <Icon name={name} size={ICON_SIZE} color={isDebit ? colors.state.error : colors.accent.primary} />;
}

/**
 * Amounts are parsed before display, so a credit of '12.50' appears as 12.5, and a missing credit,
 * which parses to NaN, appears as 0.
 */
export function KelcoinTransaction({ transaction, isKelcoin }: KelcoinTransactionProps) {
  const { date, comment = '', credit = '', debit = '', expiry_date: expiryDate } = transaction;
  // A debit of '0.00' converts to 0, so the row counts as a credit.
  const isDebit = Number(debit) > 0;
  // Only credits show an expiry date. A date of blanks trims to nothing, which drops the line.
  const expiry = !isDebit && typeof expiryDate === 'string' ? expiryDate.trim() : '';
  return (
    <View style={styles.row}>
      <TransactionIcon isKelcoin={isKelcoin} isDebit={isDebit} />
      <View style={styles.texts}>
        {date ? <Text style={styles.date}>{date}</Text> : null}
        <Text style={styles.comment}>{comment}</Text>
        {expiry ? <Text style={styles.date}>{`${AppStrings.kelcoin.EXPIRES_ON} ${expiry}`}</Text> : null}
      </View>
      <Text style={[styles.amount, isDebit && styles.debit]}>
        {isDebit ? `-${Number.parseFloat(String(debit))}` : Number.parseFloat(String(credit)) || 0}
      </Text>
    </View>
  );
}

interface KelcoinTransactionListProps {
  transactionsList: CreditTransaction[];
  isKelcoin: boolean;
}

/**
 * The transaction id is the key, so it must be unique within the list. Rows then keep their
 * identity when the list expands. The line is drawn above every row but the first, which leaves it
 * only between rows.
 */
export const KelcoinTransactionList = ({ transactionsList, isKelcoin }: KelcoinTransactionListProps) => (
  <View>
    {transactionsList.map((transaction, index) => (
      <View key={transaction.transaction_id} style={index > 0 && styles.line}>
        <KelcoinTransaction transaction={transaction} isKelcoin={isKelcoin} />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12 },
  line: { borderTopWidth: 1, borderTopColor: colors.line.light },
  coin: { width: ICON_SIZE, height: ICON_SIZE },
  texts: { flex: 1 },
  date: { ...typography.body.small, color: colors.gray.dark },
  comment: { ...typography.body.default },
  amount: { ...typography.price.default, color: colors.accent.primary },
  debit: { color: colors.state.error },
});
