import { isEqual } from 'es-toolkit/predicate/isEqual';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { CartActionsWithVariants } from '@/components/add-to-cart/cart-actions-with-variants';
import { CartSubscriptionBenefit, CartSubscriptionPrice } from '@/components/membership/member-price';
import { CardFrame, CardName } from '@/components/product-card/card-frame';
import { ProductImage } from '@/components/product-card/horizontal-card-parts';
import { HorizontalProductTextStyles as textStyles } from '@/components/product-card/product-text-styles';
import { formatCompactPrice } from '@/core/product-service';
import type { CartItemModel } from '@/core/records/cart';
import { BorderRadius, Text, colors } from '@/design-system';
import { usePriceText } from '@/state/app-init';

import { ChangedDeliveryTime, CartItemDeliveryTime } from './cart-item-delivery-time';
import { RemoveButton, useRemoveCartItem } from './remove-cart-item';
import { getQuantityText, useCartItemProduct, useOpenCartItem } from './use-cart-item-product';

export interface CartCardProps {
  cartItem: CartItemModel;
}

/**
 * Compares cart items by value. After an item is removed, the items below it are new objects with the same values, and their cards
 * don't have to re-render.
 */
export const isSameCartItem = ({ cartItem: before }: CartCardProps, { cartItem: after }: CartCardProps): boolean => isEqual(before, after);

/** One cart item: its name, price and delivery time, and the buttons to change its quantity or remove it. */
export const CartProductCard = memo(function CartProductCard({ cartItem }: CartCardProps) {
  const { product, isKnown, isLoading } = useCartItemProduct(cartItem);
  const open = useOpenCartItem(cartItem);
  const { askToRemove, popup } = useRemoveCartItem(cartItem, product);
  const priceText = usePriceText(formatCompactPrice);
  const { name, name_alias, cart_total, cart_subtotal, vip_price_discount_subtotal: memberDiscount } = cartItem;
  // Keep the height of the quantity line while the product loads. Otherwise, the items below would jump.
  const quantity = isKnown ? getQuantityText(cartItem, product) : isLoading ? ' ' : '';
  return (
    <>
      <CardFrame product={product} onPress={open} style={styles.card}>
        <View style={styles.top}>
          <View style={styles.texts}>
            {quantity !== '' && <Text style={textStyles.quantityInfo}>{quantity}</Text>}
            <CardName product={product} onPress={open}>
              <Text numberOfLines={2} style={textStyles.name}>
                {name}
              </Text>
              {name_alias !== '' && (
                <Text numberOfLines={2} style={textStyles.secondaryLabel}>
                  {name_alias}
                </Text>
              )}
            </CardName>
            {!memberDiscount && <CartSubscriptionBenefit cartItem={cartItem} />}
            <View style={styles.prices}>
              <Text style={textStyles.sellingPrice}>{priceText(cart_total)}</Text>
              {cart_total !== cart_subtotal && <Text style={textStyles.originalPrice}>{priceText(cart_subtotal)}</Text>}
              <CartSubscriptionPrice cartItem={cartItem} image={product.medium_image} />
            </View>
            {memberDiscount ? <CartSubscriptionBenefit cartItem={cartItem} style={styles.benefit} /> : null}
          </View>
          <View style={styles.image}>
            <ProductImage product={product} borderRadius={BorderRadius.LARGE} />
          </View>
        </View>
        <View style={styles.bottom}>
          <View style={styles.delivery}>
            <CartItemDeliveryTime cartItem={cartItem} iconSize={12} />
          </View>
          <CartActionsWithVariants product={product} cartItem={cartItem} withCutOptions={false} />
        </View>
        <ChangedDeliveryTime cartItem={cartItem} iconSize={18} />
        <RemoveButton name={cartItem.name} onPress={askToRemove} />
      </CardFrame>
      {popup}
    </>
  );
}, isSameCartItem);

const styles = StyleSheet.create({
  card: {
    gap: 8,
    padding: 12,
    borderWidth: 1,
    borderColor: colors.line.light,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.neutral.white,
  },
  top: { flexDirection: 'row', justifyContent: 'space-between' },
  texts: { width: '65%', gap: 4 },
  image: { width: '30%' },
  prices: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6, rowGap: 4 },
  benefit: { marginTop: 6 },
  bottom: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  delivery: { flexBasis: '70%', flexShrink: 1 },
});
