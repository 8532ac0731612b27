/*
 * Draws the strip with quantity and prices on the left and the cart control and delivery time on
 * the right. The tax setting picks one of two price blocks. Each block reads the currency itself
 * and gets its selling price text from `ProductService`. A product with children gets a select
 * button, and any other product gets the cart actions, which receive the footer's props unchanged.
 * The style objects at the end are built once, when the module loads.
 */
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { CountryCodes } from '@/core/constants';
import { ProductService } from '@/core/product-service';
import {
  Button,
  ButtonSize,
  ButtonTypes,
  CustomIconNames,
  FontWeights,
  Icon,
  IconSizes,
  ScreenSpacing,
  Text,
  colors,
  typography,
} from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { useCountryCode, useCurrency, useIsPriceInclusiveOfTax, useLabelForInclusiveOfTax } from '@/state/app-init';
import { useGetDeliveryTimeFn } from '@/state/delivery-time';

import { SubscriptionPrice } from '../membership/member-price';
import { ProductFooterCartActions, type ProductFooterProps } from './product-footer-cart-actions';

const { MRP, USP, INCL_OF_GST, SELECT_BUTTON } = AppStrings.product;

/**
 * Used when prices include tax. The original price appears only in India, while the tax label and
 * `usp` appear wherever they have a value.
 */
function PricesWithTax({ product }: Pick<ProductFooterProps, 'product'>) {
  const currency = useCurrency();
  const isInIndia = useCountryCode() === CountryCodes.IN;
  const taxLabel = useLabelForInclusiveOfTax();
  // `Number` makes this a numeric comparison. As strings, "90" < "120" would be false, because "9"
  // sorts after "1". As numbers, 90 < 120 is true and the original price is struck through. A
  // missing price becomes NaN, which compares as false, so nothing is struck through.
  const isReduced = Number(product.final_price) < Number(product.price);
  return (
    <>
      <View style={styles.prices}>
        <Text style={[styles.price, styles.bold]}>{ProductService.getSellingDisplayPrice({ product, currency })}</Text>
        {isInIndia && (
          <Text style={styles.note}>
            {MRP} <Text style={isReduced && styles.struck}>{ProductService.getOriginalDisplayPrice({ product, currency })}</Text>
          </Text>
        )}
      </View>
      {taxLabel ? <Text style={styles.note}>{taxLabel}</Text> : null}
      {product.usp ? <Text style={styles.note}>{`${USP}: ${product.usp}`}</Text> : null}
    </>
  );
}

/**
 * Used when prices exclude tax. The tax-inclusive price and `usp` come as a pair: if either is
 * missing, both lines are left out and only the selling price remains.
 */
function PricesBeforeTax({ product }: Pick<ProductFooterProps, 'product'>) {
  const currency = useCurrency();
  return (
    <>
      <Text style={styles.price}>{ProductService.getSellingDisplayPrice({ product, currency })}</Text>
      {product.usp && product.display_price ? (
        <>
          <Text style={styles.note}>{`${MRP}: ${product.display_price} ${INCL_OF_GST}`}</Text>
          <Text style={styles.note}>{`${USP}: ${product.usp}`}</Text>
        </>
      ) : null}
    </>
  );
}

/** Footer of the product screen: price, delivery time and cart control. */
export function ProductPageFooter(props: ProductFooterProps) {
  const { product } = props;
  // The 8 is added to the inset instead of being a minimum, so an inset of 34 gives 42, and a
  // device without an inset still gets 8.
  const paddingBottom = useBottomInset() + 8;
  const isTaxIncluded = useIsPriceInclusiveOfTax();
  // The hook returns a function, which is then called with the product. The hook itself must stay
  // here at the top level, so that it runs on every render in the same order.
  const deliveryTime = useGetDeliveryTimeFn()(product);
  // An empty string means that there is no quantity line. That is the case for a product with a
  // `size` and for one sold by the pack.
  const quantity = product.size || product.sell_by === 'pack' ? '' : ProductService.getQuantityInfo(product);
  return (
    <View style={[styles.strip, { paddingBottom }]} testID="productFooter">
      <View style={styles.left}>
        {quantity !== '' && <Text style={styles.quantity}>{quantity}</Text>}
        {isTaxIncluded ? <PricesWithTax product={product} /> : <PricesBeforeTax product={product} />}
        <SubscriptionPrice product={product} style={styles.memberPrice} />
      </View>
      <View style={styles.right}>
        <View style={styles.actions}>
          {product.hasChildren ? (
            <Button size={ButtonSize.SMALL} type={ButtonTypes.OUTLINE} title={SELECT_BUTTON} />
          ) : (
            <ProductFooterCartActions {...props} />
          )}
        </View>
        {deliveryTime ? (
          <View style={styles.delivery}>
            <Icon name={CustomIconNames.RIDER} size={IconSizes.MEDIUM} color={colors.extras.deliveryTime} />
            <Text numberOfLines={2} style={styles.deliveryText}>
              {deliveryTime}
            </Text>
          </View>
        ) : null}
      </View>
    </View>
  );
}

/**
 * Must stay above `styles`, which spreads it while the module loads. `lineHeight` comes after the
 * spread so that it overrides the value from the typography token.
 */
const small = { ...typography.body.small, lineHeight: 16 };

/**
 * The left column takes 58% of the width, and `flex: 1` gives the right one the rest. The
 * `minHeight` of `actions` reserves the same minimum space for the select button and the cart
 * actions.
 */
const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingTop: 12,
    paddingHorizontal: ScreenSpacing.DEFAULT,
    backgroundColor: colors.neutral.white,
  },
  left: { width: '58%', paddingRight: 8 },
  right: { flex: 1 },
  memberPrice: { marginTop: 8 },
  quantity: { ...small, color: colors.gray.dark },
  prices: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  price: { ...typography.price.large, fontSize: 20, fontWeight: FontWeights.MEDIUM, color: colors.accent.primary },
  bold: { fontWeight: FontWeights.BOLD },
  note: { ...small, color: colors.gray.medium },
  struck: { textDecorationLine: 'line-through' },
  actions: { minHeight: 46, justifyContent: 'center' },
  delivery: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4, marginTop: 4 },
  deliveryText: { ...small, flexShrink: 1, color: colors.extras.deliveryTime },
});
