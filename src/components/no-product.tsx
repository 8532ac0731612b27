import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { Button, ButtonSize, CustomIconNames, ScreenSpacing, colors } from '@/design-system';

import { LoadingFailed } from './loading-failed';
import { NavigationTransparentButton } from './navigation-transparent-button';
import { useTopInset } from './top-inset';

/** Error state of the product screen, if its product can't be loaded. */
export function NoProduct({ retry }: { retry: () => unknown }) {
  const navigation = useNavigation();
  const top = useTopInset();
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <NavigationTransparentButton iconName={CustomIconNames.ARROW_LEFT} onPress={navigation.goBack} testID="goBack" />
      <View style={styles.image} />
      <View style={styles.sheet}>
        <LoadingFailed retry={retry} testID="retryButton" />
        <Button
          size={ButtonSize.LARGE}
          type="outline"
          title={AppStrings.product.GO_BACK}
          onPress={navigation.goBack}
          testID="goBackButton"
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background.medium },
  image: { height: '30%' },
  sheet: { flex: 1, gap: ScreenSpacing.DEFAULT, padding: ScreenSpacing.DEFAULT, backgroundColor: colors.neutral.white },
});
