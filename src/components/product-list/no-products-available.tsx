import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { Button, ButtonSize, ScreenSpacing, Text, typography } from '@/design-system';
import { LARGE_BUTTON_HEIGHT } from '@/design-system/button-styles';

interface NoProductsAvailableProps {
  bodyText?: string;
  /** Without a title there is no button. */
  buttonTitle?: string;
  onButtonPress?: () => void;
  /** What stands above the words. */
  children?: ReactNode;
}

/** In place of a list that has nothing to show. */
export function NoProductsAvailable({
  bodyText = AppStrings.product.NO_PRODUCTS_AVAILABLE,
  buttonTitle,
  onButtonPress,
  children,
}: NoProductsAvailableProps) {
  return (
    <ScrollView bounces={false} overScrollMode="never" contentContainerStyle={styles.content}>
      {children}
      <Text style={styles.text}>{bodyText}</Text>
      {buttonTitle ? (
        <Button size={ButtonSize.LARGE} title={buttonTitle} onPress={onButtonPress} testID="noProductAvailableButton" />
      ) : null}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { gap: ScreenSpacing.DEFAULT, padding: ScreenSpacing.DEFAULT, paddingBottom: LARGE_BUTTON_HEIGHT },
  text: { ...typography.body.default, textAlign: 'center' },
});
