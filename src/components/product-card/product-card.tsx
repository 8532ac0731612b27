/*
 * Lays out the vertical product card and exports it in a memoised form. The component works out
 * delivery time, alert and quantity once, then hands them to the parts, so that these agree on
 * which lines exist. The wrapper around it may replace the product with its only available variant
 * before the component sees it. Since the card is memoised, a change outside its props reaches it
 * only through a hook called inside it or its children.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { ProductService } from '@/core/product-service';
import type { ProductModel } from '@/core/records/product';
import { BorderRadius, Text, colors } from '@/design-system';
import { windowSize } from '@/design-system/window-size';
import { useStandardSlotForKLVDaily } from '@/state/app-init';
import { useDeliveryTimeSources, useExpressCloseAlertText } from '@/state/delivery-time';
import { deliverySlotTime } from '@/state/store-slots';

import { OffersOfProduct } from '../product-offers/offers-of-product';
import { CardFrame, CardName } from './card-frame';
import { CardImage, CutoffMessage, Names, OffersAndDelivery, Prices, QuantityRow } from './product-card-parts';
import { ProductTags } from './product-tags';
import { productTextStyles } from './product-text-styles';
import { withSingleChild } from './with-single-child';

/** Card width at which two cards and the edge of a third card fit on the screen. */
export const BORDER_LESS_PRODUCT_CARD_WIDTH = windowSize.width * 0.4;

export interface ProductPress {
  urlKey: string;
  ownUrlKey?: string;
}

interface ProductCardProps {
  product: ProductModel;
  /**
   * An empty string, null and undefined all count as no delivery time.
   */
  getDeliveryTime: (product: ProductModel) => string | null | undefined;
  onProductPress: (press: ProductPress) => void;
  analyticsOrigin?: string;
  /** True if the product is from Corlane Market. The card then shows the logo of the market. */
  isClmProduct?: boolean;
  /** True to hide the line with the delivery time. A time of up to 90 minutes is shown next to the quantity instead. */
  hideDeliveryTime?: boolean;
  /**
   * True by default, so a list has to pass false to ask for the alert. The alert isn't drawn if
   * `hideDeliveryTime` is set, because only OffersAndDelivery receives it.
   */
  disableExpressAlert?: boolean;
  /**
   * Lets the details keep their natural height instead of filling the card, and changes the
   * position of the cart buttons.
   */
  isBorderLess?: boolean;
  cardContainerStyle?: StyleProp<ViewStyle>;
}

export function ProductCardComponent({
  product,
  getDeliveryTime,
  onProductPress,
  analyticsOrigin,
  isClmProduct = false,
  hideDeliveryTime = false,
  disableExpressAlert = true,
  isBorderLess = false,
  cardContainerStyle,
}: ProductCardProps) {
  const deliversInStandardSlot = useStandardSlotForKLVDaily();
  const alert = useExpressCloseAlertText(product, disableExpressAlert);
  // Re-renders the memoised card when `getDeliveryTime` may return another time.
  useDeliveryTimeSources();
  const deliveryTime = getDeliveryTime(product) || '';
  // Worked out only if the delivery line is hidden, so that the same time doesn't appear twice on
  // the card.
  const minutes = hideDeliveryTime ? deliverySlotTime(deliveryTime) : undefined;
  const quantity = ProductService.getQuantityInfo(product);
  // Decides both whether the row is drawn and whether the names come first, so the two can't
  // disagree. An empty quantity with 25 minutes still gives a row; an empty quantity without
  // minutes gives none, and the names get the extra margin.
  const hasQuantityRow = quantity !== '' || Boolean(minutes);
  // Takes the keys from the product that is drawn, which can be the single variant. The frame and
  // the name share this function, so both open the same product.
  const open = () => onProductPress({ urlKey: product.url_key, ownUrlKey: product.own_url_key });

  // The empty stretched view takes the free height between the names and the prices. In a card
  // taller than its content, this pushes prices and offers to the bottom.
  return (
    <CardFrame product={product} onPress={open} style={cardContainerStyle}>
      <View style={styles.card}>
        <ProductTags product={product} />
        <CardImage product={product} isClmProduct={isClmProduct} isBorderLess={isBorderLess} analyticsOrigin={analyticsOrigin} />
        <View style={[styles.details, !isBorderLess && styles.stretched]}>
          {hasQuantityRow && <QuantityRow quantity={quantity} minutes={minutes} />}
          <CardName product={product} onPress={open}>
            <Names product={product} isFirst={!hasQuantityRow} />
          </CardName>
          {product.combo && product.size && product.sell_by !== 'pack' && <Text style={productTextStyles.subtext}>{product.size}</Text>}
          {product.cutOffTime && !deliversInStandardSlot && <CutoffMessage cutoffTime={product.cutOffTime} style={styles.cutoff} />}
          <View style={styles.stretched} />
          <Prices product={product} />
          {hideDeliveryTime ? (
            <OffersOfProduct product={product} />
          ) : (
            <OffersAndDelivery product={product} deliveryTime={deliveryTime} alert={alert} />
          )}
        </View>
      </View>
    </CardFrame>
  );
}

/**
 * Wrapped once at module level. Wrapping during a render would create a new component type each
 * time, and React would then remount the cards.
 */
export const ProductCard = withSingleChild(ProductCardComponent);

const styles = StyleSheet.create({
  card: { flex: 1, borderRadius: BorderRadius.LARGE, backgroundColor: colors.neutral.white },
  details: { gap: 2, paddingHorizontal: 6, paddingTop: 8, paddingBottom: 6 },
  stretched: { flex: 1 },
  cutoff: { marginTop: 12 },
});
