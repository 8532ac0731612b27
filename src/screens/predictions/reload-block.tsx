/*
 * Fills the place of content that isn't there yet, either with a spinner or with a failure text
 * and a retry button. It has no state for success, so the caller must stop rendering it once the
 * data has arrived.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { Icon, ScreenSpacing, Spinner, Text, colors, typography } from '@/design-system';

interface ReloadBlockProps {
  /**
   * False means failed, not idle: the failure text and the button appear at once.
   */
  isLoading: boolean;
  /** Text below the spinner. */
  loadingText?: string;
  failureText: string;
  /**
   * Should lead to isLoading becoming true again, since that is what replaces the button with the
   * spinner.
   */
  onRetry: () => void;
}

/** Shows a spinner while something loads, and a retry button if that fails. */
export const ReloadBlock = ({ isLoading, loadingText, failureText, onRetry }: ReloadBlockProps) => (
  <View style={styles.block}>
    {isLoading && <Spinner />}
    {isLoading && !loadingText ? null : <Text style={styles.text}>{isLoading ? loadingText : failureText}</Text>}
    {!isLoading && (
      <Pressable accessibilityRole="button" onPress={onRetry} style={styles.retry} testID="refetch">
        <Text style={styles.retryText}>
          {`${AppStrings.prediction.RETRY} `}
          <Icon name="refresh-outline" size={18} color={colors.accent.secondary} />
        </Text>
      </Pressable>
    )}
  </View>
);

/**
 * The fixed height keeps the content below in place when the spinner changes to the failure text
 * and back.
 */
const styles = StyleSheet.create({
  block: { height: 200, alignItems: 'center', justifyContent: 'center', gap: ScreenSpacing.SMALL },
  text: { ...typography.body.default, color: colors.gray.dark },
  retry: { minHeight: 44, justifyContent: 'center', paddingHorizontal: ScreenSpacing.DEFAULT },
  retryText: { ...typography.title.semiBold, color: colors.accent.secondary },
});
