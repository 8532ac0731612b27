/*
 * Puts a ready-made text into a dashed box; formatting the amount and its currency is up to the
 * caller.
 */
import { StyleSheet, View } from 'react-native';

import { BorderRadius, ScreenSpacing, Text, colors, typography } from '@/design-system';

/** Badge with the amount that a prediction can win or has won. */
export const PrizeBadge = ({ text }: { text: string }) => (
  <View style={styles.badge}>
    <Text style={styles.text}>{text}</Text>
  </View>
);

/**
 * No width is set here, so the badge takes its width from the parent's layout, and the text stays
 * centred if that is wider.
 */
const styles = StyleSheet.create({
  badge: {
    paddingVertical: ScreenSpacing.SMALL,
    paddingHorizontal: ScreenSpacing.DEFAULT,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.state.error,
    borderRadius: BorderRadius.SMALL,
    backgroundColor: colors.prediction.highlight,
  },
  text: { ...typography.body.default, color: colors.state.error, textAlign: 'center' },
});
