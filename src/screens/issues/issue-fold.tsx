import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { BorderRadius, Icon, IconSizes, ScreenSpacing, Text, colors, typography } from '@/design-system';

interface Props {
  title: string;
  isOpen: boolean;
  onPress: () => void;
  children?: ReactNode;
}

/** One thing that can be wrong with an order, under its title. */
export const IssueFold = ({ title, isOpen, onPress, children }: Props) => (
  <View style={styles.item}>
    <Pressable accessibilityRole="button" aria-expanded={isOpen} onPress={onPress} style={styles.heading} testID="toggleList">
      <Text style={styles.title}>{title}</Text>
      <View style={isOpen && styles.turned}>
        <Icon name="chevron-forward-outline" size={IconSizes.MEDIUM} color={colors.neutral.black} />
      </View>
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
  turned: { transform: [{ rotate: '90deg' }] },
});
