import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { useCallback, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ProductModel } from '@/core/records/product';
import { useBottomInset } from '@/design-system/bottom-inset';
import { useGetDeliveryTimeFn } from '@/state/delivery-time';
import { useCanShowProgressiveOffers } from '@/state/progressive-offers';

import { ProductCard, type ProductPress } from '../product-card/product-card';

const COLUMNS = 2;
/** What the next reward covers of a list. */
export const OFFER_HEIGHT = 90;

interface ProductListGridProps extends Pick<
  FlashListProps<ProductModel>,
  'onEndReached' | 'onScroll' | 'scrollEventThrottle' | 'ListHeaderComponent' | 'ListFooterComponent'
> {
  ref?: Ref<FlashListRef<ProductModel>>;
  products: ProductModel[];
  /** Known to the cells before they are drawn: the list measures them also while another page hides it. */
  width: number;
  gutter: number;
  /** Keeps the last row clear of what lies over the foot of the page. */
  spaceBelow: number;
  /** Between a card and the gap to the next row. */
  spaceBelowCard?: number;
  onProductPress: (press: ProductPress) => void;
  analyticsOrigin?: string;
  isClmProduct?: boolean;
  disableExpressAlert?: boolean;
}

/** Cards in two columns, drawn as they come near. */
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
      // The list gives each column the same part of its width; the gaps between and beside the cards must be equal.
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

// The cards of a row are as high as the highest.
const styles = StyleSheet.create({ cell: { flexGrow: 1 } });
