import { StackActions, useNavigation } from '@react-navigation/native';
import { useCallback, useImperativeHandle, useRef, type Ref } from 'react';
import { FlatList, Platform, StyleSheet, View, useWindowDimensions, type ViewProps } from 'react-native';

import type { ProductModel } from '@/core/records/product';
import { useGetDeliveryTimeFn } from '@/state/delivery-time';

import { ProductCard, type ProductPress } from '../product-card/product-card';
import { ProductSection, type ProductSectionProps } from '../product-slider/product-section';

interface ProductGridProps extends Omit<ProductSectionProps, 'children'> {
  productsData?: ProductModel[];
  columns: number;
  rows?: number;
  analyticsOrigin?: string;
}

const GUTTER = 16;

interface Measured extends Pick<View, 'measureLayout'> {
  getScrollableNode: () => View | null;
}

/**
 * Replaces the scroll view of the grid on the web. The grid is a list inside the list of the screen, and has to know its position
 * there. Browsers measure this position relative to the visible area, so `measureLayout` adds the scroll offset.
 */
function MeasurableView({ ref, ...props }: ViewProps & { ref?: Ref<Measured> }) {
  const view = useRef<View>(null);
  useImperativeHandle(ref, () => ({
    // Without this method, FlatList would look for it again and again in a timer, even after the grid has unmounted.
    getScrollableNode: () => view.current,
    measureLayout: (page, onSuccess, onFail) =>
      view.current?.measureLayout(
        page,
        (x, y, width, height) => onSuccess(x, y + (page as unknown as Element).scrollTop, width, height),
        onFail,
      ),
  }));
  return <View {...props} ref={view} />;
}
const renderScrollComponent = Platform.OS === 'web' ? (props: ViewProps) => <MeasurableView {...props} /> : undefined;

/**
 * Grid of product cards, with a title. It may contain a whole category, so it is a FlatList, which renders only the rows near the
 * visible area.
 */
export function ProductGrid({ productsData = [], columns, rows, ...section }: ProductGridProps) {
  const navigation = useNavigation();
  const getDeliveryTime = useGetDeliveryTimeFn();
  const { analyticsOrigin } = section;
  const openProduct = useCallback(
    ({ urlKey }: ProductPress) => navigation.dispatch(StackActions.push('Product', { urlKey, hasUrlKey: 1, analyticsOrigin })),
    [navigation, analyticsOrigin],
  );
  const { width } = useWindowDimensions();
  const cell = { width: (width - GUTTER * (columns + 1)) / columns, marginLeft: GUTTER, marginBottom: GUTTER };
  return (
    <ProductSection {...section}>
      <FlatList
        key={columns}
        data={rows ? productsData.slice(0, columns * rows) : productsData}
        numColumns={columns}
        keyExtractor={(product) => product.url_key || String(product.entity_id)}
        initialNumToRender={3}
        maxToRenderPerBatch={3}
        windowSize={3}
        renderScrollComponent={renderScrollComponent}
        style={styles.grid}
        renderItem={({ item }) => (
          <View style={cell}>
            <ProductCard
              product={item}
              isBorderLess
              hideDeliveryTime
              getDeliveryTime={getDeliveryTime}
              analyticsOrigin={analyticsOrigin}
              onProductPress={openProduct}
              cardContainerStyle={styles.card}
            />
          </View>
        )}
      />
    </ProductSection>
  );
}

const styles = StyleSheet.create({ grid: { paddingTop: GUTTER }, card: { flex: 1 } });
