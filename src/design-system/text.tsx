import { StyleSheet, Text as PlatformText, type TextProps } from 'react-native';

import { colors, typography } from './tokens';

export function Text({ style, ...props }: TextProps) {
  return <PlatformText {...props} allowFontScaling={false} style={[styles.text, style]} />;
}

const styles = StyleSheet.create({
  text: { ...typography.defaults, color: colors.neutral.black },
});
