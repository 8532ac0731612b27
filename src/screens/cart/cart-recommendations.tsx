import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { Divider } from '@/components/divider';
import { ProductSlider } from '@/components/product-slider/product-slider';
import type { ProductModel } from '@/core/records/product';
import { useCatalogQuery } from '@/features/catalogue/catalogue-query';

const MAX_PRODUCTS = 4;
const CANDIDATES = { isQueryEnabled: true, from: 0, size: 50 };
const ORIGIN = Analytics.generateAddToCartOrigin({ source: 'widget', value: 'cart_recommendations' });

/** Returns the first products that one tap can add and that are not in the cart yet. */
export function getCartRecommendations(products: readonly ProductModel[], inCart: readonly string[]): ProductModel[] {
  const isAddable = ({ available_children, singleChildId }: ProductModel) => !available_children.length || Boolean(singleChildId);
  const isMissing = ({ entity_id, singleChildId }: ProductModel) => ![entity_id, singleChildId].some((id) => inCart.includes(String(id)));
  return products.filter((product) => isAddable(product) && isMissing(product)).slice(0, MAX_PRODUCTS);
}

/** `inCart` holds the product IDs of the cart items in one string, so that a changed quantity doesn't re-render the recommendations. */
export const CartRecommendations = memo(function CartRecommendations({ inCart }: { inCart: string }) {
  const { data } = useCatalogQuery({}, CANDIDATES);
  const products = useMemo(() => getCartRecommendations(data ?? [], inCart.split(',')), [data, inCart]);
  if (!products.length) return null;
  return (
    <View style={styles.box} testID="cartRecommendations">
      <Divider />
      <ProductSlider
        title={`Exclusive ${products.length > 1 ? 'offers' : 'offer'} for you`}
        productsData={products}
        source="cart"
        analyticsOrigin={ORIGIN}
      />
    </View>
  );
});

const styles = StyleSheet.create({ box: { gap: 8 } });
