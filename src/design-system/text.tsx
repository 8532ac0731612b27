import { StyleSheet, Text as PlatformText, type TextProps } from 'react-native';

import { wrapTextNodes } from './wrap-text-nodes';
import { colors, typography } from './tokens';

export function Text({ style, children, ...props }: TextProps) {
  return (
    <PlatformText {...props} allowFontScaling={false} style={[styles.text, style]}>
      {wrapTextNodes(children)}
    </PlatformText>
  );
}

const styles = StyleSheet.create({
  text: { ...typography.defaults, color: colors.neutral.black },
});
