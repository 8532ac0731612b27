import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { Button, ButtonSize, CustomIconNames, ScreenSpacing, Text, colors, typography } from '@/design-system';

import { NavigationTransparentButton } from './navigation-transparent-button';
import { useTopInset } from './top-inset';

const { RETRY, GO_BACK } = AppStrings.product;

interface LoadingFailedProps {
  retry: () => unknown;
  textStyle?: StyleProp<TextStyle>;
  testID?: string;
}

/** The words and the way on for whatever products could not be loaded. */
export function LoadingFailed({ retry, textStyle, testID = 'retry' }: LoadingFailedProps) {
  return (
    <View style={styles.panel}>
      <Text accessibilityRole="alert" style={[styles.text, textStyle]}>
        {AppStrings.errors.SOMETHING_WENT_WRONG_PLEASE_TRY_AGAIN}
      </Text>
      <Button size={ButtonSize.LARGE} title={RETRY} onPress={() => void retry()} testID={testID} />
    </View>
  );
}

/** In place of a product page that has no product. */
export function NoProduct({ retry }: { retry: () => unknown }) {
  const navigation = useNavigation();
  const top = useTopInset();
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <NavigationTransparentButton iconName={CustomIconNames.ARROW_LEFT} onPress={navigation.goBack} testID="goBack" />
      <View style={styles.picture} />
      <View style={styles.sheet}>
        <LoadingFailed retry={retry} testID="retryButton" />
        <Button size={ButtonSize.LARGE} type="outline" title={GO_BACK} onPress={navigation.goBack} testID="goBackButton" />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background.medium },
  picture: { height: '30%' },
  sheet: { flex: 1, gap: ScreenSpacing.DEFAULT, padding: ScreenSpacing.DEFAULT, backgroundColor: colors.neutral.white },
  panel: { gap: ScreenSpacing.DEFAULT },
  text: { ...typography.body.default, marginVertical: ScreenSpacing.DEFAULT, textAlign: 'center' },
});
