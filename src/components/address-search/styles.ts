import { StyleSheet } from 'react-native';

import { BorderRadius, FontWeights, ScreenSpacing, colors, typography } from '@/design-system';

export const styles = StyleSheet.create({
  screen: { flex: 1, paddingHorizontal: ScreenSpacing.DEFAULT, paddingTop: ScreenSpacing.SMALL, backgroundColor: colors.neutral.white },
  currentLocation: { marginTop: 6 },
  message: {
    ...typography.body.default,
    fontWeight: FontWeights.MEDIUM,
    marginVertical: ScreenSpacing.DEFAULT,
    padding: ScreenSpacing.DEFAULT,
    borderWidth: 1,
    borderRadius: BorderRadius.LARGE,
    borderColor: colors.gray.extraLight,
    textAlign: 'center',
  },
  sectionTitle: {
    ...typography.body.small,
    color: colors.gray.medium,
    letterSpacing: 0.5,
    textTransform: 'uppercase',
    marginTop: ScreenSpacing.DEFAULT,
    marginBottom: ScreenSpacing.EXTRA_SMALL,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderColor: colors.line.light,
  },
  rowText: { flex: 1 },
  rowTitle: { ...typography.subtitle.default },
  rowLine: { ...typography.body.small, color: colors.gray.dark },
  viewMore: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: ScreenSpacing.EXTRA_SMALL, minHeight: 44 },
  viewMoreText: { ...typography.subtitle.default, color: colors.accent.primary },
});
