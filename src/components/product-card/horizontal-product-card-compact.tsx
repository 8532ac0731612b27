/*
 * Lays out a card with a small image on the left and the delivery time, names, prices and cart
 * actions next to it. Offers and the out-of-stock note follow below. The shared parts take their
 * texts from the product, and a tap on the card or its name passes the URL keys to
 * `onProductPress`. Unlike in the full card, the cart actions are still rendered when the product
 * is out of stock; just the quantity goes away.
 */
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { ProductService } from '@/core/product-service';
import { BorderRadius, FontWeights, Text, colors } from '@/design-system';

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
import { HorizontalProductTextStyles as textStyles } from './product-text-styles';
import { withSingleChild } from './with-single-child';

/** Compact product card in full width, for the variants of a product. */
function HorizontalProductCardCompactComponent({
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
  // `url_key` may belong to the parent product while `own_url_key` holds the key of the variant
  // itself, so the receiver gets both. The frame and the name inside it share this handler. The
  // inner element handles a tap on the name alone, so the product opens once.
  const open = () => onProductPress({ urlKey: product.url_key, ownUrlKey: product.own_url_key });
  // Empty for a product that is out of stock, which hides the text above the prices. The note at
  // the bottom appears instead.
  const quantity = product.in_stock ? ProductService.getQuantityInfo(product) : '';

  return (
    <CardFrame product={product} onPress={open} style={cardContainerStyle}>
      <View style={styles.card}>
        <View style={styles.top}>
          <View style={styles.image}>
            <ProductImage product={product} borderRadius={BorderRadius.SMALL} />
          </View>
          <View style={styles.info}>
            <ProductDeliveryTime product={product} iconStyle={styles.deliveryIcon} textStyle={styles.deliveryText} />
            <CardName product={product} onPress={open}>
              <HorizontalCardNames product={product} shownAsCutItem={shownAsCutItem} nameLineLimit={nameLineLimit} />
            </CardName>
            <View style={styles.purchase}>
              <View style={styles.amounts}>
                {quantity !== '' && <Text style={[textStyles.quantityInfo, styles.quantity]}>{quantity}</Text>}
                <View style={styles.prices}>
                  <HorizontalCardPrices product={product} showMrp={showMrp} hideInclusiveOfTaxLabel={hideInclusiveOfTaxLabel} />
                  <SubscriptionPrice product={product} />
                </View>
              </View>
              <CartActionsWithVariants
                product={product}
                analyticsOrigin={analyticsOrigin}
                analyticsSearchKey={analyticsSearchKey}
                fillColorForAddToCart={shownAsCutItem}
                withCutOptions={false}
              />
            </View>
          </View>
        </View>
        {showOffers && <OffersOfProduct product={product} style={styles.offers} />}
        {!product.in_stock && <Text style={textStyles.quantityInfo}>{AppStrings.product.OUT_OF_STOCK}</Text>}
      </View>
    </CardFrame>
  );
}

export const HorizontalProductCardCompact = withSingleChild(HorizontalProductCardCompactComponent);

/**
 * The left margin of the offers equals the image width of 20%, so that they start below the texts.
 * With 300 points of inner width, the image takes 60 and the texts start at 70, after the gap. The
 * offers start at 68: the margin of 60 plus 8 of padding. Change both percentages together.
 */
export const styles = StyleSheet.create({
  card: { padding: 12, borderRadius: BorderRadius.LARGE, backgroundColor: colors.neutral.white },
  top: { flexDirection: 'row', gap: 10 },
  image: { width: '20%' },
  info: { flex: 1 },
  deliveryIcon: { color: colors.extras.deliveryTime },
  deliveryText: { ...textStyles.deliveryTimeText, fontSize: 10, fontWeight: FontWeights.MEDIUM },
  purchase: { flexDirection: 'row', alignItems: 'flex-end', gap: 12, marginTop: 8 },
  amounts: { flex: 1 },
  quantity: { fontSize: 10 },
  prices: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  offers: { marginTop: 8, marginLeft: '20%', paddingLeft: 8 },
});
