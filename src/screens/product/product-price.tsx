/*
 * Builds the price line from the product's price and unit, and adds a tax label and a note about
 * gross weight where they apply. The currency and the tax settings come from the app's start-up
 * state, the rest from the product.
 */
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { ProductService } from '@/core/product-service';
import type { ProductModel } from '@/core/records/product';
import { Text, colors, typography } from '@/design-system';
import { useCurrency, useIsPriceInclusiveOfTax, useLabelForInclusiveOfTax } from '@/state/app-init';

/** Price per 500 g or per sales unit, for a product with several cuts. */
export function ProductPrice({ product }: { product: ProductModel }) {
  const currency = useCurrency();
  const taxLabel = useLabelForInclusiveOfTax();
  // The hook must stay on the left of `&&`. On the right it would be skipped for products without
  // the tax flag, and the order of hooks could change between renders.
  const showsTax = useIsPriceInclusiveOfTax() && product.price_includes_tax;
  // Both conditions are needed: a product sold by kg that isn't of the type "simple" gets its
  // price per kg.
  const isByWeight = product.type_id === 'simple' && product.sell_by === 'kg';
  // For a price of 250, the unit "pack" and the currency "$", the second form gives "$250 /pack".
  const price = isByWeight
    ? ProductService.getQuantityInfoBy500g(product.final_price, currency)
    : `${currency}${product.final_price} /${product.sell_by}`;
  return (
    <View style={styles.box}>
      <Text style={styles.price}>
        {price}
        {showsTax && taxLabel ? <Text style={styles.note}> {taxLabel}</Text> : null}
      </Text>
      {!product.is_klvd && <Text style={styles.note}>{AppStrings.product.PRICE_BASED_ON_GROSS_WEIGHT}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { marginTop: 8 },
  price: { ...typography.price.default },
  note: { ...typography.body.small, color: colors.extras.tax },
});
