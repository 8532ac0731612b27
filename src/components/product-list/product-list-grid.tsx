import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { useCallback, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ProductModel } from '@/core/records/product';
import { ScreenSpacing } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { LARGE_BUTTON_HEIGHT } from '@/design-system/button-styles';
import { useGetDeliveryTimeFn } from '@/state/delivery-time';

import { ProductCard, type ProductPress } from '../product-card/product-card';

const COLUMNS = 2;

interface ProductListGridProps
  extends Pick<
    FlashListProps<ProductModel>,
    'onEndReached' | 'onScroll' | 'scrollEventThrottle' | 'ListHeaderComponent' | 'ListFooterComponent'
  > {
  ref?: Ref<FlashListRef<ProductModel>>;
  products: ProductModel[];
  width: number;
  gutter: number;
  onProductPress: (press: ProductPress) => void;
  analyticsOrigin?: string;
  isClmProduct?: boolean;
}

/** Cards in two columns, drawn as they come near. */
export function ProductListGrid({
  ref,
  products,
  width,
  gutter,
  onProductPress,
  analyticsOrigin,
  isClmProduct = false,
  ...list
}: ProductListGridProps) {
  const getDeliveryTime = useGetDeliveryTimeFn();
  const bottomInset = useBottomInset();
  const cellWidth = (width - gutter * (COLUMNS + 1)) / COLUMNS;
  const renderItem = useCallback(
    ({ item, index }: { item: ProductModel; index: number }) => (
      // The list gives each column the same part of its width; the gaps between and beside the cards must be equal.
      <View style={{ width: cellWidth, marginLeft: gutter - ((index % COLUMNS) * gutter) / COLUMNS, marginBottom: gutter + 8 }}>
        <ProductCard
          product={item}
          isClmProduct={isClmProduct}
          getDeliveryTime={getDeliveryTime}
          disableExpressAlert={false}
          analyticsOrigin={analyticsOrigin}
          onProductPress={onProductPress}
        />
      </View>
    ),
    [cellWidth, gutter, isClmProduct, getDeliveryTime, analyticsOrigin, onProductPress],
  );
  return (
    <FlashList
      {...list}
      ref={ref}
      data={products}
      numColumns={COLUMNS}
      bounces={false}
      keyExtractor={({ entity_id }) => String(entity_id)}
      renderItem={renderItem}
      onEndReachedThreshold={0.5}
      contentContainerStyle={{ ...styles.content, paddingBottom: bottomInset + ScreenSpacing.DEFAULT + 2 * LARGE_BUTTON_HEIGHT }}
    />
  );
}

const styles = StyleSheet.create({ content: { paddingTop: ScreenSpacing.DEFAULT } });
