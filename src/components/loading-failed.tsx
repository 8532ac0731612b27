import { StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { Button, ButtonSize, ScreenSpacing, Text, typography } from '@/design-system';

interface LoadingFailedProps {
  retry: () => unknown;
  textStyle?: StyleProp<TextStyle>;
  testID?: string;
}

/** Error message with a retry button, for content that failed to load. */
export function LoadingFailed({ retry, textStyle, testID = 'retry' }: LoadingFailedProps) {
  return (
    <View style={styles.panel}>
      <Text accessibilityRole="alert" style={[styles.text, textStyle]}>
        {AppStrings.errors.SOMETHING_WENT_WRONG_PLEASE_TRY_AGAIN}
      </Text>
      <Button size={ButtonSize.LARGE} title={AppStrings.product.RETRY} onPress={() => void retry()} testID={testID} />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: ScreenSpacing.DEFAULT },
  text: { ...typography.body.default, marginVertical: ScreenSpacing.DEFAULT, textAlign: 'center' },
});
