import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { CartActionsWithVariants } from '@/components/add-to-cart/cart-actions-with-variants';
import { CardFrame, CardName } from '@/components/product-card/card-frame';
import { HorizontalProductTextStyles as textStyles } from '@/components/product-card/product-text-styles';
import { AspectRatio } from '@/core/constants';
import { formatCompactPrice } from '@/core/product-service';
import { BorderRadius, Text, colors } from '@/design-system';
import { Image } from '@/design-system/image';
import { usePriceText } from '@/state/app-init';

import { isSameCartItem, type CartCardProps } from './cart-product-card';
import { ChangedDeliveryTime, CartItemDeliveryTime } from './cart-item-delivery-time';
import { RemoveButton, useRemoveCartItem } from './remove-cart-item';
import { getQuantityText, useCartItemProduct, useOpenCartItem } from './use-cart-item-product';

const RIDER_SIZE = 16;

/** Compact variant of `CartProductCard`, shown to a part of the customers in an A/B test. */
export const CompactCartCard = memo(function CompactCartCard({ cartItem }: CartCardProps) {
  const { product, isKnown, isLoading } = useCartItemProduct(cartItem);
  const open = useOpenCartItem(cartItem);
  const { askToRemove, popup } = useRemoveCartItem(cartItem, product);
  const priceText = usePriceText(formatCompactPrice);
  const canStep = isLoading || (Boolean(product.qty_increments) && !product.hasChildren);
  return (
    <>
      <CardFrame product={product} onPress={open} style={styles.card}>
        <View style={styles.row}>
          <Image source={{ uri: product.medium_image }} contentFit="cover" style={styles.image} />
          <View style={styles.texts}>
            <CardName product={product} onPress={open}>
              <Text numberOfLines={2} style={textStyles.name}>
                {cartItem.short_name || cartItem.name}
              </Text>
            </CardName>
            <View style={styles.prices}>
              <Text style={[textStyles.sellingPrice, styles.price]}>{priceText(cartItem.cart_total)}</Text>
              {isKnown && <Text style={textStyles.quantityInfo}>{getQuantityText(cartItem, product)}</Text>}
            </View>
          </View>
          <View style={styles.actions}>
            {canStep ? (
              <CartActionsWithVariants product={product} cartItem={cartItem} />
            ) : (
              <RemoveButton name={cartItem.name} onPress={askToRemove} />
            )}
          </View>
        </View>
        <CartItemDeliveryTime cartItem={cartItem} iconSize={RIDER_SIZE} />
        <ChangedDeliveryTime cartItem={cartItem} iconSize={RIDER_SIZE} />
      </CardFrame>
      {popup}
    </>
  );
}, isSameCartItem);

const styles = StyleSheet.create({
  card: { gap: 6, paddingVertical: 10 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 4 },
  image: { width: '15%', aspectRatio: AspectRatio.KLV, borderRadius: BorderRadius.SMALL },
  texts: { flexBasis: '55%', flexShrink: 1 },
  prices: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  price: { color: colors.accent.primary },
  actions: { alignItems: 'flex-end' },
});
