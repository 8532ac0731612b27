import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import type { ProductModel } from '@/core/records/product';
import { Button, ButtonSize, FontWeights, Text, colors, typography } from '@/design-system';
import { allowRepeatedPress } from '@/platform/double-press';

import { useCartQuantity } from '../add-to-cart/use-cart-quantity';

export interface ProductFooterProps {
  product: ProductModel;
  analyticsOrigin?: string;
  analyticsSearchKey?: string;
}

/** Cart control of the product screen: an add button, or "-" and "+" around the quantity once the product is in the cart. */
export function ProductFooterCartActions({ product, analyticsOrigin, analyticsSearchKey = '' }: ProductFooterProps) {
  const { quantity, incrementQuantity, decrementQuantity } = useCartQuantity(product, {
    screen: 'Product',
    analyticsOrigin,
    analyticsSearchKey,
  });
  const add = () => void incrementQuantity();
  if (quantity === 0) {
    return (
      <Button
        size={ButtonSize.SMALL}
        title={AppStrings.product.ADD_BUTTON}
        accessibilityLabel={`Add ${product.name}`}
        titleStyle={styles.add}
        containerStyle={styles.addBox}
        onPress={add}
        testID="incrementButton"
      />
    );
  }
  const step = { size: ButtonSize.SMALL, titleStyle: styles.sign, containerStyle: styles.step, ellipsizeMode: 'clip' } as const;
  return (
    <View style={styles.row}>
      <Button
        {...step}
        title="-"
        accessibilityLabel={`Remove one ${product.name}`}
        onPress={() => void decrementQuantity()}
        testID="decrementButton"
      />
      <Text accessibilityLiveRegion="polite" style={styles.quantity}>
        {quantity}
        {product.sell_by ? <Text style={styles.unit}> {product.sell_by}</Text> : null}
      </Text>
      <Button
        {...step}
        title="+"
        accessibilityLabel={`Add ${product.name}`}
        onPress={add}
        testID="incrementButton"
        {...allowRepeatedPress}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  addBox: { minHeight: 45 },
  add: { ...typography.button.large, fontWeight: FontWeights.MEDIUM, color: colors.neutral.white },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
  step: { width: 40, height: 40 },
  sign: { fontSize: 24, lineHeight: 30 },
  quantity: { ...typography.title.bold, minWidth: 30, textAlign: 'center', color: colors.accent.primary },
  unit: { ...typography.body.extraSmall, color: colors.accent.primary },
});
