/*
 * Lists the cuts of a product as horizontal cards and leaves the cart handling to them. A tap on a
 * card is turned into a description of that cut, in the customer's language, before it reaches the
 * caller.
 */
import { StyleSheet, View } from 'react-native';

import { HorizontalProductCard } from '@/components/product-card/horizontal-product-card';
import { describeVariant, type ProductDescription } from '@/components/product-description/product-description';
import type { ProductModel } from '@/core/records/product';
import { ScreenSpacing } from '@/design-system';
import { useNativeLanguage } from '@/state/customer';

export interface CustomizeTabProps {
  products: ProductModel[];
  onProductPress: (description: ProductDescription) => void;
  /**
   * This and the search key are passed on to the cards unchanged.
   */
  analyticsOrigin?: string;
  analyticsSearchKey?: string;
}

/** Lists the cuts of a product, each with its own cart buttons. */
export function CustomizeTab({ products, onProductPress, ...analytics }: CustomizeTabProps) {
  const language = useNativeLanguage();
  return (
    <View style={styles.list}>
      {products.map((product) => (
        <HorizontalProductCard
          key={product.entity_id}
          product={product}
          shownAsCutItem
          showMrp={false}
          onProductPress={() => onProductPress(describeVariant(product, language))}
          {...analytics}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ list: { gap: ScreenSpacing.DEFAULT } });
