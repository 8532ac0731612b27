import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '@/design-system';

/** Group of menu rows, with a wide separator below. */
export const AccountSection = ({ children }: { children: ReactNode }) => (
  <View style={styles.section}>
    <View style={styles.rows}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  section: { borderBottomWidth: 8, borderBottomColor: colors.line.light, backgroundColor: colors.neutral.white, overflow: 'hidden' },
  // Clips the border of the last row, because the wide separator follows.
  rows: { marginBottom: -1 },
});
