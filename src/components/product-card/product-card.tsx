import { Platform, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { AspectRatio } from '@/core/constants';
import { ProductService } from '@/core/product-service';
import type { ProductModel } from '@/core/records/product';
import { staticFile } from '@/core/static-files';
import { AppStrings } from '@/core/app-strings';
import { BorderRadius, Icon, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { windowSize } from '@/design-system/window-size';
import { useCurrency, useStandardSlotForKLVDaily } from '@/state/app-init';
import { useNativeLanguage } from '@/state/customer';
import { useDeliveryTimeSources, useExpressCloseAlertText } from '@/state/delivery-time';
import { deliverySlotTime } from '@/state/store-slots';

import { CartActionsWithVariants } from '../add-to-cart/cart-actions-with-variants';
import { SubscriptionPrice } from '../membership/member-price';
import { OffersOfProduct } from '../product-offers/offers-of-product';
import { CardFrame, CardName } from './card-frame';
import { DeliveryLine, MinutesChip } from './delivery-info';
import { DietMark } from './diet-mark';
import type { DisplayedProduct } from './displayed-product';
import { ProductTags } from './product-tags';
import { productTextStyles } from './product-text-styles';
import { withSingleChild } from './with-single-child';

/** Card width at which two cards and the edge of a third card fit on the screen. */
export const BORDER_LESS_PRODUCT_CARD_WIDTH = windowSize.width * 0.4;

const CLM_LOGO = staticFile('images/mobile/icons/corlane-market.png');

export const getNameLineLimit = ({ isComboItem }: { isComboItem: boolean }): number => (isComboItem ? 3 : 2);

export interface ProductPress {
  urlKey: string;
  ownUrlKey?: string;
}

interface ProductCardProps {
  product: ProductModel;
  getDeliveryTime: (product: ProductModel) => string | null | undefined;
  onProductPress: (press: ProductPress) => void;
  analyticsOrigin?: string;
  /** True if the product is from the Corlane Market. The card then shows the market's logo. */
  isClmProduct?: boolean;
  hideDeliveryTime?: boolean;
  disableExpressAlert?: boolean;
  isBorderLess?: boolean;
  cardContainerStyle?: StyleProp<ViewStyle>;
}

export function CutoffMessage({ cutoffTime, style }: { cutoffTime: string; style?: StyleProp<ViewStyle> }) {
  return (
    <View style={[styles.cutoff, style]}>
      <Icon name="time-outline" size={14} color={colors.accent.secondary} />
      <Text style={styles.cutoffText}>{`${AppStrings.product.ORDER_BEFORE} ${cutoffTime}`}</Text>
    </View>
  );
}

function Names({ product, isFirst }: { product: DisplayedProduct; isFirst: boolean }) {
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

function Prices({ product }: { product: DisplayedProduct }) {
  const currency = useCurrency();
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

  useDeliveryTimeSources();
  const deliveryTime = getDeliveryTime(product) || '';
  const minutes = hideDeliveryTime && deliveryTime ? deliverySlotTime(deliveryTime) : undefined;
  const hasDeliveryLine = !hideDeliveryTime && Boolean(deliveryTime || alert);
  const quantity = ProductService.getQuantityInfo(product);
  const hasQuantityRow = quantity !== '' || Boolean(minutes);
  const open = () => onProductPress({ urlKey: product.url_key, ownUrlKey: product.own_url_key });

  return (
    <CardFrame product={product} onPress={open} style={cardContainerStyle}>
      <View style={styles.card}>
        <ProductTags product={product} />
        <View style={styles.pictureArea}>
          <Image source={{ uri: product.medium_image }} contentFit="contain" style={styles.picture} />
          <DietMark product={product} style={styles.dietMark} />
          {isClmProduct && <Image source={{ uri: CLM_LOGO }} style={styles.clmLogo} />}
          <View style={[styles.stepper, isBorderLess && styles.borderLessStepper]}>
            <CartActionsWithVariants product={product} analyticsOrigin={analyticsOrigin} />
          </View>
        </View>

        <View style={[styles.details, !isBorderLess && styles.stretched]}>
          {hasQuantityRow && (
            <View style={styles.quantityRow}>
              <Text numberOfLines={1} style={[productTextStyles.quantityInfo, styles.stretched]}>
                {quantity}
              </Text>
              {Boolean(minutes) && <MinutesChip minutes={minutes as number} />}
            </View>
          )}
          <CardName product={product} onPress={open}>
            <Names product={product} isFirst={!hasQuantityRow} />
          </CardName>
          {product.combo && product.size && product.sell_by !== 'pack' && <Text style={productTextStyles.subtext}>{product.size}</Text>}
          {product.cutOffTime && !deliversInStandardSlot && <CutoffMessage cutoffTime={product.cutOffTime} style={styles.spaced} />}
          <View style={styles.stretched} />
          <Prices product={product} />
          <OffersOfProduct
            product={product}
            showTopBorder={hasDeliveryLine && !alert}
            style={hasDeliveryLine && !alert && styles.wideOffers}
          />
          {hasDeliveryLine && <DeliveryLine deliveryTime={deliveryTime} alert={alert} />}
        </View>
      </View>
    </CardFrame>
  );
}

export const ProductCard = withSingleChild(ProductCardComponent);

export const styles = StyleSheet.create({
  card: { flex: 1, borderRadius: BorderRadius.LARGE, backgroundColor: colors.neutral.white },
  pictureArea: { width: '100%', aspectRatio: AspectRatio.KLV, marginBottom: 16 },
  picture: {
    width: '100%',
    height: '100%',
    borderTopLeftRadius: BorderRadius.LARGE,
    borderTopRightRadius: BorderRadius.LARGE,
  },
  dietMark: { width: '7%' },
  clmLogo: { position: 'absolute', top: -4, right: 0, width: '25%', aspectRatio: 1, opacity: 0.7 },
  // Half the width of the card, but wide enough that a thumb doesn't hit "-" and "+" at the same time.
  stepper: {
    position: 'absolute',
    right: Platform.OS === 'ios' ? 10 : 8,
    bottom: -16,
    width: '50%',
    minWidth: Math.min(90, windowSize.width / 4),
  },
  borderLessStepper: { right: 8 },
  details: { gap: 2, paddingHorizontal: 6, paddingTop: 8, paddingBottom: 6 },
  stretched: { flex: 1 },
  names: { minHeight: 32 },
  bothNames: { minHeight: 42 },
  quantityRow: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  // On a narrow card, the member price moves to the next line, so that no price is broken.
  prices: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 4, marginTop: 4 },
  price: { flexGrow: 1 },
  spaced: { marginTop: 12 },
  // Extends to both edges of the card, and down to the delivery line.
  wideOffers: { marginHorizontal: -6, marginBottom: -6 },
  cutoff: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  cutoffText: { ...typography.body.small, color: colors.accent.secondary },
});
