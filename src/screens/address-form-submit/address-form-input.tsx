import { StyleSheet, View, type TextInputProps } from 'react-native';

import { Text, colors, typography } from '@/design-system';
import { TextInput } from '@/design-system/text-input';

/** Compact text field, so that two of them fit next to each other. */
export const AddressFormInput = ({ label, style, ...props }: TextInputProps & { label: string }) => (
  <View>
    <Text style={styles.label}>{label}</Text>
    <TextInput accessibilityLabel={label} hitSlop={6} placeholderTextColor={colors.gray.light} {...props} style={[styles.input, style]} />
  </View>
);

const styles = StyleSheet.create({
  label: { ...typography.body.small, fontSize: 11, textTransform: 'uppercase', color: colors.accent.primary },
  input: {
    ...typography.body.default,
    lineHeight: undefined,
    minHeight: 32,
    padding: 0,
    borderBottomWidth: 1,
    borderBottomColor: colors.gray.extraLight,
    color: colors.neutral.black,
  },
});
