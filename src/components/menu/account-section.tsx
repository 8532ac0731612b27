import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '@/design-system';

/** Rows that belong together; a broad band parts them from the next ones. */
export const AccountSection = ({ children }: { children: ReactNode }) => (
  <View style={styles.section}>
    <View style={styles.rows}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  section: { borderBottomWidth: 8, borderBottomColor: colors.line.light, backgroundColor: colors.neutral.white, overflow: 'hidden' },
  // The band parts the last row from what follows, so its own line goes below the edge.
  rows: { marginBottom: -1 },
});
