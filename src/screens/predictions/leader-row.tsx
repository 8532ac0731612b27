import { StyleSheet, View } from 'react-native';

import { Text, colors, typography } from '@/design-system';
import type { PredictionLeaderItem } from '@/features/predictions/prediction-records';
import { useCurrency } from '@/state/app-init';

export function LeaderRow({ leader: { name, mobile, cashback_won: won = 0 } }: { leader: PredictionLeaderItem }) {
  const currency = useCurrency();
  return (
    <View style={styles.row}>
      <Text numberOfLines={1} style={[styles.text, styles.wide]}>
        {name}
      </Text>
      <Text numberOfLines={1} style={[styles.text, styles.wide]}>
        {mobile}
      </Text>
      <Text numberOfLines={1} style={[styles.text, styles.amount]}>{`${currency}${won}`}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginBottom: 12 },
  text: { ...typography.body.default, color: colors.gray.extraDark },
  wide: { flexBasis: '40%', flexShrink: 1, paddingRight: 8 },
  // Never truncate the amount: the name and the phone number shrink instead.
  amount: { minWidth: '20%', flexShrink: 0, textAlign: 'center' },
});
