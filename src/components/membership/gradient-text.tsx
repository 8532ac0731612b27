import type { ReactNode } from 'react';
import { Platform, StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { Text, colors } from '@/design-system';

// Only a browser paints letters with a gradient by itself; a phone shows them in plain gold.
const painted = Platform.select<object>({
  web: { backgroundImage: `linear-gradient(90deg, ${colors.subscription.gold_gradient.join()})`, backgroundClip: 'text', color: 'transparent' },
});

export const GradientText = ({ children, style }: { children: ReactNode; style?: StyleProp<TextStyle> }) => (
  <Text accessibilityRole="header" style={[styles.gold, style, painted]}>
    {children}
  </Text>
);

const styles = StyleSheet.create({ gold: { color: colors.subscription.gold } });
