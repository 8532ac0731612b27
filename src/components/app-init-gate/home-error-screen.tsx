/*
 * Centres an icon, an optional title, a fixed message and a retry button on a white page, and
 * leaves the retry itself to the caller.
 */
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { Button, ButtonSize, ButtonTypes, CustomIconNames, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';

/** Full-screen error message with a retry button, for a screen that failed to load or to render. */
export function HomeErrorScreen({ title = 'Home Error', onRetry }: { title?: string; onRetry: () => void }) {
  // The default title applies only if `title` is undefined. An empty string removes the header,
  // while the icon, message and button stay.
  return (
    <View style={styles.page} testID="homeError">
      <Icon name={CustomIconNames.HOME} size={48} color={colors.gray.light} />
      {title !== '' && (
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      )}
      <Text style={styles.message}>{AppStrings.errors.SOMETHING_WENT_WRONG}</Text>
      <Button size={ButtonSize.LARGE} type={ButtonTypes.FILL} title={AppStrings.product.RETRY} onPress={onRetry} testID="retry" />
    </View>
  );
}

/**
 * `flex: 1` makes the page fill its parent, so the content is centred only within the height that
 * the parent provides.
 */
const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: ScreenSpacing.DEFAULT,
    padding: ScreenSpacing.EXTRA_LARGE,
    backgroundColor: colors.neutral.white,
  },
  title: { ...typography.heading.default, textAlign: 'center' },
  message: { ...typography.body.default, color: colors.gray.medium, textAlign: 'center' },
});
