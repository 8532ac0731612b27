import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet, View } from 'react-native';

import { ProductService } from '@/core/product-service';
import type { ProductModel } from '@/core/records/product';
import { FontWeights, Text, colors, typography } from '@/design-system';

import { openProductVariants } from '../product-variants/product-variants';
import { useIsRouteRegistered } from '../use-is-route-registered';
import { AddButtonWithVariants, AddToCartButton, SelectButton, styles as buttonStyles } from './cart-buttons';
import { useCartSteps } from './use-cart-steps';

export interface CartActionsProps {
  product: ProductModel;
  screen?: string;
  analyticsOrigin?: string;
  analyticsSearchKey?: string;
  fillColorForAddToCart?: boolean;
  showQtyInOneLine?: boolean;
  /** A product with variants opens the variants sheet; without this, its page. */
  withCutOptions?: boolean;
  /** Called with every increment. */
  updateRecentSearch?: () => void;
}

function Step({ sign, label, onPress, isWide }: { sign: string; label: string; onPress: () => void; isWide: boolean }) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={{ top: 6, bottom: 6, left: 8, right: 8 }}
      onPress={onPress}
      style={({ pressed }) => [styles.step, isWide && styles.stretched, pressed && styles.pressed]}
      testID={sign === '+' ? 'increment' : 'decrement'}
    >
      <Text style={styles.sign}>{sign}</Text>
    </Pressable>
  );
}

/** The cart control of every product card: add, then more or less. */
export function CartActionsWithVariants({
  product,
  screen = '',
  analyticsOrigin,
  analyticsSearchKey = '',
  fillColorForAddToCart = false,
  showQtyInOneLine = false,
  withCutOptions = true,
  updateRecentSearch,
}: CartActionsProps) {
  const navigation = useNavigation();
  const hasProductPage = useIsRouteRegistered('Product');
  const { quantity, increment, decrement } = useCartSteps(product, { screen, analyticsOrigin, analyticsSearchKey });
  const add = () => void increment(updateRecentSearch);

  if (product.hasChildren && withCutOptions) {
    const numberOfVariants = product.available_children.length;
    return (
      <AddButtonWithVariants
        numberOfVariants={numberOfVariants}
        onPress={() => numberOfVariants > 0 && openProductVariants(product)}
      />
    );
  }
  if (product.hasChildren) {
    const openProduct = () => navigation.navigate('Product', { urlKey: product.url_key, hasUrlKey: 1, analyticsOrigin });
    return <SelectButton solidBorder={false} onPress={hasProductPage ? openProduct : () => openProductVariants(product)} />;
  }
  if (quantity === 0) {
    return <AddToCartButton onPress={add} showFillColor={fillColorForAddToCart} solidBorder={withCutOptions} />;
  }

  const unit = ProductService.canShowSellByUnit(product) ? product.sell_by : '';
  const isInOneLine = showQtyInOneLine && unit !== '';
  return (
    <View style={[buttonStyles.box, withCutOptions ? buttonStyles.solid : buttonStyles.faint]}>
      <Step sign="-" label={`Less ${product.name}`} onPress={() => void decrement()} isWide={showQtyInOneLine} />
      <View accessibilityLiveRegion="polite" style={styles.quantity}>
        <Text style={styles.number}>{isInOneLine ? `${quantity} ${unit}` : quantity}</Text>
        {unit !== '' && !isInOneLine && <Text style={styles.unit}>{unit}</Text>}
      </View>
      <Step sign="+" label={`More ${product.name}`} onPress={add} isWide={showQtyInOneLine} />
    </View>
  );
}

const styles = StyleSheet.create({
  step: { alignItems: 'center', justifyContent: 'center', minWidth: 26, alignSelf: 'stretch' },
  stretched: { flex: 1 },
  pressed: { opacity: 0.5 },
  sign: { ...typography.title.bold, color: colors.accent.primary },
  quantity: { flexGrow: 1, alignItems: 'center' },
  number: { ...typography.body.small, lineHeight: 16, fontWeight: FontWeights.BOLD, color: colors.neutral.black },
  unit: { ...typography.body.extraSmall, fontSize: 9, lineHeight: 10, color: colors.gray.medium },
});
