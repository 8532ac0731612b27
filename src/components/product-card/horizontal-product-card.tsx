/*
 * Lays out a bordered card in levels: texts and image at the top, offers below them, then a row
 * with the delivery time and the cart actions. Stock decides that row: without stock, a single
 * note replaces both parts, so the card offers no way to add the product. `shownAsCutItem` changes
 * several places at once: the title becomes the cut, the add-to-cart button gets its fill flag,
 * and the product tags appear at the end.
 */
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { ProductService } from '@/core/product-service';
import { BorderRadius, Text, colors } from '@/design-system';

import { CartActionsWithVariants } from '../add-to-cart/cart-actions-with-variants';
import { SubscriptionPrice } from '../membership/member-price';
import { OffersOfProduct } from '../product-offers/offers-of-product';
import { CardFrame, CardName } from './card-frame';
import {
  HorizontalCardNames,
  HorizontalCardPrices,
  ProductDeliveryTime,
  ProductImage,
  type HorizontalProductCardProps,
} from './horizontal-card-parts';
import { ProductTagList } from './product-tag';
import { HorizontalProductTextStyles as textStyles } from './product-text-styles';
import { withSingleChild } from './with-single-child';

/** Product card in full width, with the texts on the left and the image on the right. */
export function HorizontalProductCardComponent({
  product,
  onProductPress,
  shownAsCutItem = false,
  showOffers = true,
  showMrp = true,
  nameLineLimit = 2,
  hideInclusiveOfTaxLabel = false,
  analyticsOrigin,
  analyticsSearchKey,
  cardContainerStyle,
}: HorizontalProductCardProps) {
  // Passes both keys because a variant may carry the `url_key` of its parent. `own_url_key` then
  // tells the receiver which variant was tapped.
  const open = () => onProductPress({ urlKey: product.url_key, ownUrlKey: product.own_url_key });
  // Depends on the stock, so that the quantity and the out-of-stock note don't appear together.
  const quantity = product.in_stock ? ProductService.getQuantityInfo(product) : '';

  return (
    <CardFrame product={product} onPress={open} style={cardContainerStyle}>
      <View style={styles.card}>
        <View style={styles.top}>
          <View style={styles.info}>
            {quantity !== '' && <Text style={textStyles.quantityInfo}>{quantity}</Text>}
            <CardName product={product} onPress={open}>
              <HorizontalCardNames product={product} shownAsCutItem={shownAsCutItem} nameLineLimit={nameLineLimit} showInfoIcon />
            </CardName>
            <View style={styles.prices}>
              <HorizontalCardPrices product={product} showMrp={showMrp} hideInclusiveOfTaxLabel={hideInclusiveOfTaxLabel} />
              <SubscriptionPrice product={product} />
            </View>
          </View>
          <View style={styles.image}>
            <ProductImage product={product} borderRadius={BorderRadius.LARGE} />
          </View>
        </View>
        {showOffers && <OffersOfProduct product={product} style={styles.offers} />}
        {product.in_stock ? (
          <View style={styles.bottom}>
            <View style={styles.delivery}>
              <ProductDeliveryTime product={product} iconStyle={styles.deliveryIcon} textStyle={textStyles.deliveryTimeText} />
            </View>
            <View style={styles.stepper}>
              <CartActionsWithVariants
                product={product}
                analyticsOrigin={analyticsOrigin}
                analyticsSearchKey={analyticsSearchKey}
                fillColorForAddToCart={shownAsCutItem}
                withCutOptions={false}
                showQtyInOneLine
              />
            </View>
          </View>
        ) : (
          <Text style={textStyles.quantityInfo}>{AppStrings.product.OUT_OF_STOCK}</Text>
        )}
        {shownAsCutItem && <ProductTagList tags={ProductService.getProductTags(product)} size="small" style={styles.tags} />}
      </View>
    </CardFrame>
  );
}

export const HorizontalProductCard = withSingleChild(HorizontalProductCardComponent);

/**
 * The texts take 65% and the image 30% of the top row, and `space-between` turns the remaining 5%
 * into the gap: 195, 90 and 15 points of 300. In the bottom row, the delivery time has a wrapper
 * with a fixed 70%. The wrapper keeps this width even if `ProductDeliveryTime` returns null, so
 * the cart actions stay on the right in the remaining 30%.
 */
const styles = StyleSheet.create({
  card: {
    padding: 12,
    borderWidth: 1,
    borderColor: colors.line.light,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.neutral.white,
  },
  top: { flexDirection: 'row', justifyContent: 'space-between' },
  info: { width: '65%', gap: 4 },
  image: { width: '30%' },
  prices: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 10 },
  offers: { marginTop: 8 },
  bottom: { flexDirection: 'row', alignItems: 'center', marginTop: 6 },
  delivery: { width: '70%', paddingRight: 8 },
  deliveryIcon: { color: colors.extras.deliveryTime },
  stepper: { flex: 1 },
  tags: { marginTop: 16 },
});
