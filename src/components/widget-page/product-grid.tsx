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

/** A list finds out where it stands in the list of the page. In a browser the answer leaves out what is scrolled away. */
function Place({ ref, ...props }: ViewProps & { ref?: Ref<Measured> }) {
  const view = useRef<View>(null);
  useImperativeHandle(ref, () => ({
    // Without it the list would look for one for ever, even when it has gone.
    getScrollableNode: () => view.current,
    measureLayout: (page, tell, fail) =>
      view.current?.measureLayout(page, (x, y, width, height) => tell(x, y + (page as unknown as Element).scrollTop, width, height), fail),
  }));
  return <View {...props} ref={view} />;
}
const renderPlace = Platform.OS === 'web' ? (props: ViewProps) => <Place {...props} /> : undefined;

/** Products in rows, under a title. A whole category may stand here: inside the page's own list, only the rows near the screen are drawn. */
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
        renderScrollComponent={renderPlace}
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
