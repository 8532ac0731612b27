import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { Button, ButtonSize, ScreenSpacing, Text, typography } from '@/design-system';
import { LARGE_BUTTON_HEIGHT } from '@/design-system/button-styles';
import { useCanShowProgressiveOffers } from '@/state/progressive-offers';

/** Space for a footer with the next progressive offer and the cart button. The footer covers the end of the list. */
const FOOTER_WITH_OFFERS = 120;

interface NoProductsAvailableProps {
  bodyText?: string;
  /** Title of the button. If undefined, there is no button. */
  buttonTitle?: string;
  onButtonPress?: () => void;
  /** Content above the text, in the full width of the screen. */
  children?: ReactNode;
}

/** Empty state of a product list. Also the footer of a list filtered by express delivery, where its button shows all products. */
export function NoProductsAvailable({
  bodyText = AppStrings.product.NO_PRODUCTS_AVAILABLE,
  buttonTitle,
  onButtonPress,
  children,
}: NoProductsAvailableProps) {
  const paddingBottom = LARGE_BUTTON_HEIGHT + (useCanShowProgressiveOffers() ? FOOTER_WITH_OFFERS : 0);
  return (
    <ScrollView bounces={false} overScrollMode="never" contentContainerStyle={[styles.content, { paddingBottom }]}>
      {children}
      <Text style={styles.text}>{bodyText}</Text>
      {buttonTitle ? (
        <View style={styles.button}>
          <Button size={ButtonSize.LARGE} title={buttonTitle} onPress={onButtonPress} testID="noProductAvailableButton" />
        </View>
      ) : null}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { gap: ScreenSpacing.DEFAULT, paddingTop: ScreenSpacing.DEFAULT },
  text: { ...typography.body.default, marginHorizontal: ScreenSpacing.DEFAULT, textAlign: 'center' },
  button: { marginHorizontal: ScreenSpacing.DEFAULT },
});
