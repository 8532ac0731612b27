import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors } from '@/design-system';

/** Rows that belong together; a broad band parts them from the next ones. */
export const AccountSection = ({ children }: { children: ReactNode }) => <View style={styles.section}>{children}</View>;

const styles = StyleSheet.create({
  section: { borderBottomWidth: 8, borderBottomColor: colors.line.light, backgroundColor: colors.neutral.white },
});
