import { StyleSheet, View } from 'react-native';

import { FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { LazyHTML } from '@/design-system/lazy-html';
import { getFormattedOrderDate } from '@/features/orders/order-rules';

interface Props {
  comment: { created?: string; done_by_staff?: unknown; body?: string };
}

/** One comment on an issue. Comments by customer support have a filled dot, comments by the customer an empty one. */
export const IssueComments = ({ comment: { created, done_by_staff, body = '' } }: Props) => (
  <View>
    <View style={styles.row}>
      <View style={[styles.dot, Boolean(Number(done_by_staff)) && styles.staff]} />
      <Text style={styles.date}>{getFormattedOrderDate({ date: created, dateFormat: 'MMM DD, YYYY hh:mm A' })}</Text>
    </View>
    <View style={styles.body}>
      <LazyHTML body={`<div>${body}</div>`} tagsStyles={listStyles} />
    </View>
  </View>
);

const list = { ...typography.body.small, margin: 0, color: colors.gray.medium, listStyleType: 'circle' } as const;
const listStyles = { ul: list, li: { marginLeft: 8 } };

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  dot: { width: 16, height: 16, borderRadius: 8, borderWidth: 2, borderColor: colors.accent.primary },
  staff: { backgroundColor: colors.accent.primary },
  date: { ...typography.body.small, fontWeight: FontWeights.BOLD, color: colors.gray.medium },
  body: {
    marginLeft: 8,
    marginBottom: ScreenSpacing.EXTRA_LARGE,
    paddingLeft: '5%',
    borderLeftWidth: 2,
    borderLeftColor: colors.accent.primary,
  },
});
