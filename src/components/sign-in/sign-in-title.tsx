import { StyleSheet } from 'react-native';

import { Text, colors, typography } from '@/design-system';

/** Heading of two words, the second one in the accent colour. */
export const SignInTitle = ({ first, second }: { first: string; second: string }) => (
  <Text accessibilityRole="header" style={styles.title}>
    {`${first.trim()} `}
    <Text style={[styles.title, styles.accent]}>{second}</Text>
  </Text>
);

const styles = StyleSheet.create({
  title: typography.heading.default,
  accent: { color: colors.accent.primary },
});
