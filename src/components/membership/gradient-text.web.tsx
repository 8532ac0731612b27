import { StyleSheet } from 'react-native';

import { Text, colors } from '@/design-system';

import type { GradientTextProps } from './gradient-text';

/** On the web, CSS can fill the text with a gradient, so no mask is needed. */
export const GradientText = ({ children, style }: GradientTextProps) => (
  <Text accessibilityRole="header" style={[style, styles.painted]}>
    {children}
  </Text>
);

const styles = StyleSheet.create({
  painted: {
    backgroundImage: `linear-gradient(90deg, ${colors.subscription.gold_gradient.join()})`,
    backgroundClip: 'text',
    color: 'transparent',
  } as object,
});
