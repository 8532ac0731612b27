import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { useCallback, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ProductModel } from '@/core/records/product';
import { useBottomInset } from '@/design-system/bottom-inset';
import { useGetDeliveryTimeFn } from '@/state/delivery-time';
import { useCanShowProgressiveOffers } from '@/state/progressive-offers';

import { ProductCard, type ProductPress } from '../product-card/product-card';

const COLUMNS = 2;
/** Extra padding at the end of the list while the footer is higher because of a progressive offer. */
export const OFFER_HEIGHT = 90;

interface ProductListGridProps extends Pick<
  FlashListProps<ProductModel>,
  'onEndReached' | 'onScroll' | 'scrollEventThrottle' | 'ListHeaderComponent' | 'ListFooterComponent'
> {
  ref?: Ref<FlashListRef<ProductModel>>;
  products: ProductModel[];
  /** Width of the list. The cells need a fixed width, because they are also measured while another screen hides the list. */
  width: number;
  gutter: number;
  /** Space below the last row, so that the footer doesn't cover it. */
  spaceBelow: number;
  /** Additional space below each card. */
  spaceBelowCard?: number;
  onProductPress: (press: ProductPress) => void;
  analyticsOrigin?: string;
  isClmProduct?: boolean;
  disableExpressAlert?: boolean;
}

/** Product cards in two columns. Only those near the visible area are rendered. */
export function ProductListGrid({
  ref,
  products,
  width,
  gutter,
  spaceBelow,
  spaceBelowCard = 8,
  onProductPress,
  analyticsOrigin,
  isClmProduct = false,
  disableExpressAlert,
  ...list
}: ProductListGridProps) {
  const getDeliveryTime = useGetDeliveryTimeFn();
  const paddingBottom = useBottomInset() + spaceBelow + (useCanShowProgressiveOffers() ? OFFER_HEIGHT : 0);
  const cellWidth = (width - gutter * (COLUMNS + 1)) / COLUMNS;
  const renderItem = useCallback(
    ({ item, index }: { item: ProductModel; index: number }) => (
      // FlashList gives each column the same width. These margins make the gaps between and beside the cards equal.
      <View
        style={[
          styles.cell,
          { width: cellWidth, marginLeft: gutter - ((index % COLUMNS) * gutter) / COLUMNS, marginBottom: gutter + spaceBelowCard },
        ]}
      >
        <ProductCard
          product={item}
          isClmProduct={isClmProduct}
          getDeliveryTime={getDeliveryTime}
          disableExpressAlert={disableExpressAlert}
          analyticsOrigin={analyticsOrigin}
          onProductPress={onProductPress}
          cardContainerStyle={styles.cell}
        />
      </View>
    ),
    [cellWidth, gutter, spaceBelowCard, isClmProduct, disableExpressAlert, getDeliveryTime, analyticsOrigin, onProductPress],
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
      contentContainerStyle={{ paddingTop: gutter, paddingBottom }}
    />
  );
}

// Stretches all cards of a row to the height of the tallest one.
const styles = StyleSheet.create({ cell: { flexGrow: 1 } });
