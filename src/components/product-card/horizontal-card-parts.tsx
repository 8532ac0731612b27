/*
 * Provides the parts that the full and the compact horizontal card share: props, delivery time,
 * image, names and prices. The parts get the product from the card and read the language,
 * currency, tax settings and delivery times from app state through hooks. The delivery time and
 * the price labels leave themselves out when they have no value, so the cards don't check for that
 * first. The image fills the width of its container, so the card decides its size.
 */
import { StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { AspectRatio } from '@/core/constants';
import { ProductService } from '@/core/product-service';
import type { ProductModel } from '@/core/records/product';
import { CustomIconNames, Icon, Text, colors } from '@/design-system';
import { Image } from '@/design-system/image';
import { useCurrency, useGetShortTaxLabel, useIsPriceInclusiveOfTax, useLabelForInclusiveOfTax } from '@/state/app-init';
import { useNativeLanguage } from '@/state/customer';
import { useGetDeliveryTimeFn } from '@/state/delivery-time';
import { useIsGCC } from '@/state/location-info';

import { DietMark } from './diet-mark';
import type { ProductPress } from './product-card';
import { HorizontalProductTextStyles as textStyles } from './product-text-styles';

export interface HorizontalProductCardProps {
  product: ProductModel;
  onProductPress: (press: ProductPress) => void;
  /** True if the card shows one of several cuts of a product. Its title is then only the cut, if the product name contains it. */
  shownAsCutItem?: boolean;
  showOffers?: boolean;
  showMrp?: boolean;
  nameLineLimit?: number;
  hideInclusiveOfTaxLabel?: boolean;
  analyticsOrigin?: string;
  analyticsSearchKey?: string;
  cardContainerStyle?: StyleProp<ViewStyle>;
}

export function ProductDeliveryTime({
  product,
  iconStyle,
  textStyle,
}: {
  product: ProductModel;
  iconStyle?: StyleProp<TextStyle>;
  textStyle?: StyleProp<TextStyle>;
}) {
  // The hook returns a function, which is called here for this product. Without a time, the icon
  // is dropped together with the text.
  const deliveryTime = useGetDeliveryTimeFn()(product);
  if (!deliveryTime) return null;
  return (
    <View style={styles.delivery}>
      <Icon name={CustomIconNames.RIDER} size={18} style={iconStyle} />
      <Text numberOfLines={1} style={[styles.shrinking, textStyle]}>
        {deliveryTime}
      </Text>
    </View>
  );
}

interface ImageProps {
  product: ProductModel;
  borderRadius: number;
  dietMarkWidth?: number;
}

/**
 * The container gets its height from its aspect ratio, so the space is reserved before the image
 * has loaded. The diet mark comes second in order to lie on top of the image. Its default width of
 * 10 also gives it a height of 10.
 */
export function ProductImage({ product, borderRadius, dietMarkWidth = 10 }: ImageProps) {
  return (
    <View style={styles.image}>
      <Image source={{ uri: product.medium_image }} contentFit="contain" style={[StyleSheet.absoluteFill, { borderRadius }]} />
      <DietMark product={product} style={{ width: dietMarkWidth }} />
    </View>
  );
}

interface NamesProps {
  product: ProductModel;
  shownAsCutItem: boolean;
  nameLineLimit: number;
  showInfoIcon?: boolean;
}

export function HorizontalCardNames({ product, shownAsCutItem, nameLineLimit, showInfoIcon = false }: NamesProps) {
  const language = useNativeLanguage();
  // An empty cut name falls through to the full name below, so the card still has a title. The
  // subtitle stays hidden in that case too, because `shownAsCutItem` is still true.
  const cutName = shownAsCutItem ? ProductService.getCutName({ name: product.name }) : '';
  if (cutName) {
    return (
      <View style={styles.cutName}>
        <Text numberOfLines={nameLineLimit} style={[textStyles.name, styles.shrinking]}>
          {cutName}
        </Text>
        {showInfoIcon && <Icon name="information-circle-outline" size={12} color={colors.gray.medium} />}
      </View>
    );
  }
  return (
    <View>
      <Text numberOfLines={nameLineLimit} style={textStyles.name}>
        {ProductService.getCardName(product)}
      </Text>
      {product.name_alias !== '' && (
        <Text numberOfLines={2} style={textStyles.secondaryLabel}>
          {ProductService.getSecondaryLabel({ product, language })}
        </Text>
      )}
      {product.subtitle !== '' && !shownAsCutItem && <Text style={textStyles.subtext}>{product.subtitle}</Text>}
    </View>
  );
}

/**
 * The short label wins regardless of the region. The longer one is used just in the GCC and gets
 * parentheses: `incl. VAT` becomes `(incl. VAT)`. An empty result means that no label is shown.
 * The hooks run before the first return because their order must not change between renders.
 */
function useTaxLabel(): string {
  const shortLabel = useGetShortTaxLabel();
  const label = useLabelForInclusiveOfTax();
  const isGCC = useIsGCC();
  if (shortLabel) return shortLabel;
  return isGCC && label ? `(${label})` : '';
}

interface PricesProps {
  product: ProductModel;
  showMrp: boolean;
  hideInclusiveOfTaxLabel: boolean;
}

export function HorizontalCardPrices({ product, showMrp, hideInclusiveOfTaxLabel }: PricesProps) {
  const currency = useCurrency();
  const taxLabel = useTaxLabel();
  const isTaxIncluded = useIsPriceInclusiveOfTax();
  const originalPrice = ProductService.getOriginalDisplayPrice({ product, currency });
  // Converts to numbers because strings would be compared character by character, where '1000' is
  // less than '399'. With 399 and 450 the original price can be shown. With equal prices, or an
  // undefined one that becomes NaN, it stays hidden.
  const isReduced = Number(product.final_price) < Number(product.price);
  return (
    <View style={styles.prices}>
      <Text style={textStyles.sellingPrice}>{ProductService.getSellingDisplayPrice({ product, currency })}</Text>
      {!hideInclusiveOfTaxLabel && isTaxIncluded && taxLabel !== '' && <Text style={styles.taxLabel}>{taxLabel}</Text>}
      {showMrp && isReduced && originalPrice !== '' && <Text style={textStyles.originalPrice}>{originalPrice}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  delivery: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  shrinking: { flexShrink: 1 },
  image: { width: '100%', aspectRatio: AspectRatio.KLV },
  cutName: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  prices: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  taxLabel: { ...textStyles.subtext, fontSize: 10, lineHeight: 15 },
});
