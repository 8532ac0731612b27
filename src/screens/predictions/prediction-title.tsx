/*
 * Renders a centred heading in capitals; the header role lets screen readers jump to it.
 */
import { StyleSheet } from 'react-native';

import { Text, colors, typography } from '@/design-system';

export const PredictionTitle = ({ title }: { title: string }) => (
  <Text accessibilityRole="header" style={styles.title}>
    {title}
  </Text>
);

const styles = StyleSheet.create({
  title: { ...typography.title.bold, fontSize: 15, color: colors.gray.extraDark, textAlign: 'center', textTransform: 'uppercase' },
});
