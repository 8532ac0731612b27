import { StyleSheet, type TextInputProps } from 'react-native';

import { TextInput } from './text-input';
import { BorderRadius, ScreenSpacing, colors, typography } from './tokens';

const LINE_HEIGHT = 21;

export const TextArea = ({ style, numberOfLines = 10, ...props }: TextInputProps) => (
  <TextInput
    multiline
    numberOfLines={numberOfLines}
    accessibilityLabel={props.placeholder}
    placeholderTextColor={colors.gray.light}
    {...props}
    style={[styles.box, { minHeight: numberOfLines * LINE_HEIGHT }, style]}
  />
);

const styles = StyleSheet.create({
  box: {
    ...typography.body.default,
    padding: ScreenSpacing.DEFAULT,
    borderWidth: 1,
    borderColor: colors.gray.extraLight,
    borderRadius: BorderRadius.LARGE,
    color: colors.neutral.black,
    textAlignVertical: 'top',
  },
});
