import { Pressable, StyleSheet, type PressableProps } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { Icon, Text, colors, typography } from '@/design-system';

export function ViewAll({ label = AppStrings.home.VIEW_ALL, ...props }: Omit<PressableProps, 'style'> & { label?: string }) {
  return (
    <Pressable accessibilityRole="link" hitSlop={10} style={styles.row} {...props}>
      <Text style={styles.label}>{label}</Text>
      <Icon name="chevron-forward-circle" size={24} color={colors.accent.secondary} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  label: { ...typography.subtitle.default, color: colors.neutral.black },
});
