import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { BorderRadius, IconSizes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { TurningIcon } from '@/design-system/turning-icon';

interface Props {
  title: string;
  isOpen: boolean;
  onPress: () => void;
  children?: ReactNode;
}

/** Collapsible section for one issue or help topic. */
export const IssueFold = ({ title, isOpen, onPress, children }: Props) => (
  <View style={styles.item}>
    <Pressable accessibilityRole="button" aria-expanded={isOpen} onPress={onPress} style={styles.heading} testID="toggleList">
      <Text style={styles.title}>{title}</Text>
      <TurningIcon isTurned={isOpen} degrees={90} name="chevron-forward-outline" size={IconSizes.MEDIUM} color={colors.neutral.black} />
    </Pressable>
    {children}
  </View>
);

const styles = StyleSheet.create({
  item: { gap: ScreenSpacing.DEFAULT },
  heading: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: ScreenSpacing.DEFAULT,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.background.light,
  },
  title: { ...typography.subtitle.default, maxWidth: '80%' },
});
