/*
 * Renders the page that the Kelcoin wallet and the store credit share. The calling screen passes
 * in the transactions query, and LoadedPage hands the query's data to the function that builds the
 * content. The balance receives only isKelcoin, so it does not depend on that data. The
 * transactions and the FAQ link are each left out when there is nothing to show for them.
 */
import { useNavigation } from '@react-navigation/native';
import type { UseQueryResult } from '@tanstack/react-query';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { LoadedPage } from '@/components/loaded-page';
import { Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import type { CreditTransaction, CreditTransactionsResponse } from '@/features/account/credit-transactions';

import { CreditBalance } from './credit-balance';
import { KelcoinTransactionList } from './transaction-list';

/**
 * The toggle appears from the sixth transaction on. With 5 transactions the collapsed list is
 * already complete; with 6, one stays hidden until the list is expanded.
 */
const COLLAPSED_COUNT = 5;

/**
 * Expects the newest transactions first: the collapsed list is simply the first five entries, and
 * nothing here sorts them. The expanded state is local, so it is lost when the component unmounts.
 */
function RecentTransactions({ transactions, isKelcoin }: { transactions: CreditTransaction[]; isKelcoin: boolean }) {
  const [isExpanded, setExpanded] = useState(false);
  return (
    <>
      <View style={styles.header}>
        <Text accessibilityRole="header" style={styles.title}>
          {' Your recent transactions'}
        </Text>
        {transactions.length > COLLAPSED_COUNT && (
          <Pressable
            accessibilityRole="button"
            hitSlop={12}
            onPress={() => setExpanded(!isExpanded)}
            style={styles.toggle}
            testID="toggleTransactions"
          >
            <Text style={styles.link}>{isExpanded ? 'Show less ' : 'View All '}</Text>
            <Icon name={isExpanded ? 'caret-down' : 'caret-forward'} color={colors.accent.primary} />
          </Pressable>
        )}
      </View>
      <KelcoinTransactionList transactionsList={isExpanded ? transactions : transactions.slice(0, COLLAPSED_COUNT)} isKelcoin={isKelcoin} />
    </>
  );
}

function FaqRow({ url }: { url: string }) {
  const navigation = useNavigation();
  return (
    <Pressable accessibilityRole="link" onPress={() => navigation.navigate('WebViewScreen', { url })} style={styles.faq} testID="creditFaq">
      <Text style={styles.title}>FAQs</Text>
      <Icon name="caret-forward" />
    </Pressable>
  );
}

interface CreditPageProps {
  query: UseQueryResult<CreditTransactionsResponse>;
  isKelcoin: boolean;
  /** Returns the URL of the FAQ page for this type of credit. */
  getFaqUrl: (response: CreditTransactionsResponse | undefined) => string | undefined;
}

/** Balance, recent transactions and FAQ link of the Kelcoin wallet or the store credit. */
export function CreditPage({ query, isKelcoin, getFaqUrl }: CreditPageProps) {
  return (
    <LoadedPage query={query}>
      {(data) => {
        // The data may be undefined here. getFaqUrl is called even then, so a screen can supply a
        // fallback URL and the link appears on a page without transactions.
        const faqUrl = getFaqUrl(data);
        return (
          <>
            <CreditBalance isKelcoin={isKelcoin} />
            {data?.transactions?.length ? <RecentTransactions transactions={data.transactions} isKelcoin={isKelcoin} /> : null}
            {faqUrl ? <FaqRow url={faqUrl} /> : null}
          </>
        );
      }}
    </LoadedPage>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', marginTop: ScreenSpacing.LARGE },
  title: { ...typography.title.bold },
  toggle: { flexDirection: 'row', alignItems: 'center' },
  link: { ...typography.body.default, color: colors.accent.primary },
  faq: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 56 },
});
