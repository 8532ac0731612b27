/*
 * Building blocks of a vertical product card, from the image with its cart buttons down to the
 * offers and the delivery time. The parts keep no state of their own: the card passes in the
 * product and the values it has already worked out, while language and currency come from hooks.
 * Labels and prices are strings from ProductService, and an empty string means that there is
 * nothing to draw. The parts also depend on each other's measurements, because some of them hang
 * over the edge of their own area.
 */
import { Platform, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { AspectRatio } from '@/core/constants';
import { ProductService } from '@/core/product-service';
import { staticFile } from '@/core/static-files';
import { BorderRadius, Icon, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { windowSize } from '@/design-system/window-size';
import { useCurrency } from '@/state/app-init';
import { useNativeLanguage } from '@/state/customer';

import { CartActionsWithVariants } from '../add-to-cart/cart-actions-with-variants';
import { SubscriptionPrice } from '../membership/member-price';
import { OffersOfProduct } from '../product-offers/offers-of-product';
import { DeliveryLine, MinutesChip } from './delivery-info';
import { DietMark } from './diet-mark';
import type { DisplayedProduct } from './displayed-product';
import { productTextStyles } from './product-text-styles';

const CLM_LOGO = staticFile('images/mobile/icons/corlane-market.png');

/**
 * The limit applies to the product name alone; the secondary label has its own limit of two lines.
 */
export const getNameLineLimit = ({ isComboItem }: { isComboItem: boolean }): number => (isComboItem ? 3 : 2);

interface PartProps {
  product: DisplayedProduct;
}

interface CardImageProps extends PartProps {
  isClmProduct: boolean;
  /**
   * Puts the cart buttons 8 from the right edge on iOS too, where they are otherwise 10 away. On
   * other platforms the distance is 8 in both cases.
   */
  isBorderLess: boolean;
  analyticsOrigin?: string;
}

/** The product image, with the cart buttons on its lower edge. */
export function CardImage({ product, isClmProduct, isBorderLess, analyticsOrigin }: CardImageProps) {
  // The logo and the cart buttons are positioned absolutely, so they take no space in the layout.
  // The buttons come last and are therefore drawn above the image where they overlap.
  return (
    <View style={styles.imageArea}>
      <Image source={{ uri: product.medium_image }} contentFit="contain" style={styles.image} />
      <DietMark product={product} style={styles.dietMark} />
      {isClmProduct && <Image source={{ uri: CLM_LOGO }} style={styles.clmLogo} />}
      <View style={[styles.cartButtons, isBorderLess && styles.borderLessCartButtons]}>
        <CartActionsWithVariants product={product} analyticsOrigin={analyticsOrigin} />
      </View>
    </View>
  );
}

/**
 * The quantity takes all the free width, so the chip stays at the right end even if the quantity
 * is an empty string. The chip uses a ternary because `minutes && ...` would return 0 for 0
 * minutes, and React Native can't render a bare number outside a Text.
 */
export function QuantityRow({ quantity, minutes }: { quantity: string; minutes: number | undefined }) {
  return (
    <View style={styles.quantityRow}>
      <Text numberOfLines={1} style={[productTextStyles.quantityInfo, styles.quantity]}>
        {quantity}
      </Text>
      {minutes ? <MinutesChip minutes={minutes} /> : null}
    </View>
  );
}

/**
 * `isFirst` means that no quantity row stands above the names; they then get their own top margin
 * of 12. The minimum height of 32 equals two name lines of 16, so a one-line name takes as much
 * space as a two-line name. A combo name of three lines needs 48 and grows past it.
 */
export function Names({ product, isFirst }: PartProps & { isFirst: boolean }) {
  const language = useNativeLanguage();
  const secondaryLabel = ProductService.getSecondaryLabel({ product, language });
  return (
    <View style={[styles.names, secondaryLabel !== '' && styles.bothNames, isFirst && styles.spaced]}>
      <Text numberOfLines={getNameLineLimit({ isComboItem: product.combo })} style={productTextStyles.name}>
        {ProductService.getCardName(product)}
      </Text>
      {secondaryLabel !== '' && (
        <Text numberOfLines={2} style={productTextStyles.secondaryLabel}>
          {secondaryLabel}
        </Text>
      )}
    </View>
  );
}

/**
 * Shows the time it is given without checking it. The caller decides whether the cutoff applies to
 * the product.
 */
export function CutoffMessage({ cutoffTime, style }: { cutoffTime: string; style?: StyleProp<ViewStyle> }) {
  return (
    <View style={[styles.cutoff, style]}>
      <Icon name="time-outline" size={14} color={colors.accent.secondary} />
      <Text style={styles.cutoffText}>{`${AppStrings.product.ORDER_BEFORE} ${cutoffTime}`}</Text>
    </View>
  );
}

export function Prices({ product }: PartProps) {
  const currency = useCurrency();
  // Both prices are formatted strings, and the comparison below is between these strings. With 450
  // before and 399 now, both are shown; if both come out as the same text, it appears once.
  const sellingPrice = ProductService.getSellingDisplayPrice({ product, currency });
  const originalPrice = ProductService.getOriginalDisplayPrice({ product, currency });
  return (
    <View style={styles.prices}>
      <View style={styles.price}>
        <Text style={productTextStyles.sellingPrice}>{sellingPrice}</Text>
        {originalPrice !== '' && originalPrice !== sellingPrice && <Text style={productTextStyles.originalPrice}>{originalPrice}</Text>}
      </View>
      <SubscriptionPrice product={product} showBenefit={false} />
    </View>
  );
}

/** The offers, and below them the delivery time or the alert that replaces it. */
export function OffersAndDelivery({ product, deliveryTime, alert }: PartProps & { deliveryTime: string; alert: string | undefined }) {
  // The offers connect to the delivery line only if there is a time and no alert. A time with an
  // alert still draws the line, but the offers stay separate; an alert without a time draws it
  // too. With neither, only the offers remain.
  const areJoined = deliveryTime !== '' && !alert;
  return (
    <>
      <OffersOfProduct product={product} showTopBorder={areJoined} style={areJoined && styles.joinedOffers} />
      {(deliveryTime !== '' || alert) && <DeliveryLine deliveryTime={deliveryTime} alert={alert} />}
    </>
  );
}

/**
 * Some numbers belong together. `cartButtons` hangs 16 below the image area, and the bottom margin
 * of 16 in `imageArea` keeps the next row clear of it. The -6 margins of `joinedOffers` cancel the
 * padding of 6 in the `details` style of the product card. The minimum button width is 90 from a
 * window width of 360 upwards and 80 at 320; on a card 144 wide, half would be 72, so the minimum
 * applies.
 */
const styles = StyleSheet.create({
  imageArea: { width: '100%', aspectRatio: AspectRatio.KLV, marginBottom: 16 },
  image: {
    width: '100%',
    height: '100%',
    borderTopLeftRadius: BorderRadius.LARGE,
    borderTopRightRadius: BorderRadius.LARGE,
  },
  dietMark: { width: '7%' },
  clmLogo: { position: 'absolute', top: -4, right: 0, width: '25%', aspectRatio: 1, opacity: 0.7 },
  // Half the width of the card, but wide enough that a thumb doesn't hit "-" and "+" at the same time.
  cartButtons: {
    position: 'absolute',
    right: Platform.OS === 'ios' ? 10 : 8,
    bottom: -16,
    width: '50%',
    minWidth: Math.min(90, windowSize.width / 4),
  },
  borderLessCartButtons: { right: 8 },
  quantityRow: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  quantity: { flex: 1 },
  names: { minHeight: 32 },
  bothNames: { minHeight: 42 },
  spaced: { marginTop: 12 },
  cutoff: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  cutoffText: { ...typography.body.small, color: colors.accent.secondary },
  // On a narrow card, the member price moves to the next line, so that no price is split over two lines.
  prices: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 4, marginTop: 4 },
  price: { flexGrow: 1 },
  // Extends the offers to both edges of the card, and down to the delivery time.
  joinedOffers: { marginHorizontal: -6, marginBottom: -6 },
});
