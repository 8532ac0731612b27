import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet, View } from 'react-native';

import { ProductService } from '@/core/product-service';
import type { CartItemModel } from '@/core/records/cart';
import type { ProductModel } from '@/core/records/product';
import { FontWeights, Text, colors, typography } from '@/design-system';
import { allowRepeatedPress } from '@/platform/double-press';

import { CardActions } from '../product-card/card-frame';
import { openProductVariants } from '../product-variants/product-variants';
import { AddButtonWithVariants, AddToCartButton, SelectButton, styles as buttonStyles } from './cart-buttons';
import { useCartQuantity } from './use-cart-quantity';

interface CartActionsProps {
  product: ProductModel;
  /** Cart item that the buttons change. By default, the first cart item of the product. */
  cartItem?: CartItemModel;
  screen?: string;
  analyticsOrigin?: string;
  analyticsSearchKey?: string;
  fillColorForAddToCart?: boolean;
  showQtyInOneLine?: boolean;
  /** True if the button of a product with variants opens the variants sheet, false if it opens the product screen. */
  withCutOptions?: boolean;
  /** Called when a tap increases the quantity or opens the product screen. */
  updateRecentSearch?: () => void;
}

/** Extends the touch areas of "-" and "+" on the outer sides only. On the inner sides, the areas would overlap. */
const HIT_SLOP = {
  '-': { top: 6, bottom: 6, left: 6 },
  '+': { top: 6, bottom: 6, right: 6 },
};

interface StepProps {
  sign: '-' | '+';
  label: string;
  onPress: () => void;
  /** False until the product of a cart item has loaded. If false, the button is disabled, because the quantity step is unknown. */
  isKnown: boolean;
}

function StepButton({ sign, label, onPress, isKnown }: StepProps) {
  return (
    <Pressable
      disabled={!isKnown}
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={HIT_SLOP[sign]}
      onPress={onPress}
      style={({ pressed }) => [styles.step, sign === '+' && styles.atEnd, pressed && styles.pressed]}
      testID={sign === '+' ? 'increment' : 'decrement'}
      {...(sign === '+' && allowRepeatedPress)}
    >
      <Text style={[styles.sign, !isKnown && styles.pressed]}>{sign}</Text>
    </Pressable>
  );
}

/**
 * Cart control of a product card: an add button, or "-" and "+" around the quantity once the product is in the cart.
 * For a product with variants, a button to select a variant.
 */
export function CartActionsWithVariants({
  product,
  cartItem,
  screen = '',
  analyticsOrigin,
  analyticsSearchKey = '',
  fillColorForAddToCart = false,
  showQtyInOneLine = false,
  withCutOptions = true,
  updateRecentSearch,
}: CartActionsProps) {
  const navigation = useNavigation();
  const { quantity, incrementQuantity, decrementQuantity } = useCartQuantity(
    product,
    { screen, analyticsOrigin, analyticsSearchKey },
    cartItem,
  );
  const add = () => void incrementQuantity(updateRecentSearch);

  if (product.hasChildren && withCutOptions) {
    const numberOfVariants = product.available_children.length;
    return (
      <AddButtonWithVariants
        name={product.name}
        numberOfVariants={numberOfVariants}
        onPress={() => numberOfVariants > 0 && openProductVariants(product)}
      />
    );
  }
  if (product.hasChildren) {
    // Show the product even if express mode hides it, because some lists with this button, such as the favourites, contain hidden products.
    const openProduct = () => {
      updateRecentSearch?.();
      const analytics = { analyticsOrigin, ...(analyticsSearchKey && { analyticsSearchKey }) };
      navigation.navigate('Product', { urlKey: product.url_key, hasUrlKey: 1, ignoreExpressMode: true, ...analytics });
    };
    return <SelectButton solidBorder={false} onPress={openProduct} />;
  }
  if (quantity === 0) {
    return <AddToCartButton name={product.name} onPress={add} showFillColor={fillColorForAddToCart} solidBorder={withCutOptions} />;
  }

  const unit = ProductService.canShowSellByUnit(product) ? product.sell_by : '';
  const isInOneLine = showQtyInOneLine && unit !== '';
  const isKnown = Boolean(product.qty_increments);
  return (
    <CardActions style={[buttonStyles.box, withCutOptions ? buttonStyles.solid : [buttonStyles.faint, styles.inRow]]}>
      <StepButton sign="-" label={`Remove one ${product.name}`} onPress={() => void decrementQuantity()} isKnown={isKnown} />
      <View accessibilityLiveRegion="polite" style={styles.quantity}>
        <Text style={styles.number}>{isInOneLine ? `${quantity} ${unit}` : quantity}</Text>
        {unit !== '' && !isInOneLine && <Text style={styles.unit}>{unit}</Text>}
      </View>
      <StepButton sign="+" label={`Add ${product.name}`} onPress={add} isKnown={isKnown} />
    </CardActions>
  );
}

const styles = StyleSheet.create({
  inRow: { minWidth: 90 },
  // "-" and "+" each fill half of the box, to be easier to tap. The quantity is rendered on top of these buttons.
  step: { flex: 1, justifyContent: 'center', alignSelf: 'stretch', paddingHorizontal: 10 },
  atEnd: { alignItems: 'flex-end' },
  pressed: { opacity: 0.5 },
  sign: { ...typography.title.bold, color: colors.accent.primary },
  quantity: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  number: { ...typography.body.small, lineHeight: 16, fontWeight: FontWeights.BOLD, color: colors.neutral.black },
  unit: { ...typography.body.extraSmall, fontSize: 9, lineHeight: 10, color: colors.gray.medium },
});
