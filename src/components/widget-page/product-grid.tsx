import { StackActions, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ProductModel } from '@/core/records/product';
import { useGetDeliveryTimeFn } from '@/state/delivery-time';

import { Grid } from '../grid/grid';
import { ProductCard, type ProductPress } from '../product-card/product-card';
import { ProductSection, type ProductSectionProps } from '../product-slider/product-section';

interface ProductGridProps extends Omit<ProductSectionProps, 'children'> {
  productsData?: ProductModel[];
  columns: number;
  rows?: number;
  analyticsOrigin?: string;
}

const GUTTER = 16;

/** Products in rows, under a title. */
export function ProductGrid({ productsData = [], columns, rows, ...section }: ProductGridProps) {
  const navigation = useNavigation();
  const getDeliveryTime = useGetDeliveryTimeFn();
  const { analyticsOrigin } = section;
  const openProduct = useCallback(
    ({ urlKey }: ProductPress) =>
      navigation.dispatch(StackActions.push('Product', { urlKey, hasUrlKey: 1, analyticsOrigin })),
    [navigation, analyticsOrigin],
  );
  return (
    <ProductSection {...section}>
      <Grid
        data={rows ? productsData.slice(0, columns * rows) : productsData}
        columns={columns}
        gutter={GUTTER}
        keyExtractor={(product) => product.url_key || product.entity_id}
        wrapperStyles={styles.grid}
        renderItem={({ item }) => (
          <View style={styles.cell}>
            <ProductCard
              product={item}
              isBorderLess
              hideDeliveryTime
              getDeliveryTime={getDeliveryTime}
              analyticsOrigin={analyticsOrigin}
              onProductPress={openProduct}
              cardContainerStyle={styles.cell}
            />
          </View>
        )}
      />
    </ProductSection>
  );
}

const styles = StyleSheet.create({ grid: { paddingTop: GUTTER }, cell: { flex: 1 } });
