import { Pressable, StyleSheet, type PressableProps, type StyleProp, type TextStyle } from 'react-native';

import { Icon, IconSizes, ScreenSpacing, Text, colors, typography } from '@/design-system';

interface SelectItemProps extends Omit<PressableProps, 'children' | 'style'> {
  iconName?: string;
  title: string;
  titleStyle?: StyleProp<TextStyle>;
  showRightIcon?: boolean;
  hideSeparator?: boolean;
}

/** Selectable row whose title may wrap onto several lines. */
export const SelectItem = ({
  iconName = '',
  title,
  titleStyle,
  showRightIcon = true,
  hideSeparator = false,
  ...props
}: SelectItemProps) => (
  <Pressable accessibilityRole="button" {...props} style={[styles.row, !hideSeparator && styles.separated]}>
    {iconName ? <Icon name={iconName} size={24} /> : null}
    <Text style={[styles.title, titleStyle]}>{title}</Text>
    {showRightIcon ? <Icon name="chevron-forward-outline" size={IconSizes.MEDIUM} color={colors.gray.dark} /> : null}
  </Pressable>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: ScreenSpacing.SMALL, minHeight: 52, padding: ScreenSpacing.DEFAULT },
  separated: { borderBottomWidth: 1, borderBottomColor: colors.line.light },
  title: { ...typography.body.default, flex: 1 },
});
