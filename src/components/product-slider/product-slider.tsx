/*
 * Shows a horizontal row of product cards in a `ProductSection`, with an optional intro banner in
 * front. Duplicate products are removed first, and a tap on a card runs `openProduct`, which
 * records the tap and then navigates. The props in `section` go to the frame and also serve as the
 * target of the intro banner, so the banner and "View All" open the same list.
 */
import { StackActions, useNavigation } from '@react-navigation/native';
import { useCallback, useMemo } from 'react';
import { FlatList, Pressable, StyleSheet } from 'react-native';

import { FirebaseAnalytics } from '@/analytics/firebase';
import { removeDuplicatesBy } from '@/core/lists';
import type { ProductModel } from '@/core/records/product';
import { BorderRadius, ScreenSpacing } from '@/design-system';
import { Image } from '@/design-system/image';
import { useGetDeliveryTimeFn } from '@/state/delivery-time';

import { BORDER_LESS_PRODUCT_CARD_WIDTH, ProductCard, type ProductPress } from '../product-card/product-card';
import { ProductSection, hasBackground, useViewAll, type ProductSectionProps, type ViewAllTarget } from './product-section';

interface ProductSliderProps extends Omit<ProductSectionProps, 'children'> {
  productsData?: ProductModel[];
  introBannerData?: { introBanner?: string; introBannerWidth: number; aspectRatio?: number };
  /** Where the slider is, for analytics. With "RecipeProducts", a tap on a card does nothing. */
  source?: string;
  usePushNavigation?: boolean;
  cardWidth?: number;
}

/**
 * Without a target, the banner stays visible as a plain image: the press is disabled and it has no
 * button role. With an aspect ratio, the height follows from the width, e.g. a width of 100 and a
 * ratio of 0.5 give a height of 200.
 */
function IntroBanner({ banner, target }: { banner: NonNullable<ProductSliderProps['introBannerData']>; target: ViewAllTarget }) {
  const viewAll = useViewAll(target);
  return (
    <Pressable
      disabled={!viewAll}
      accessibilityRole={viewAll ? 'button' : undefined}
      onPress={viewAll}
      style={[styles.intro, !banner.aspectRatio && styles.fullHeight]}
      testID="introBanner"
    >
      <Image
        source={{ uri: banner.introBanner }}
        style={[
          styles.introImage,
          { width: banner.introBannerWidth },
          banner.aspectRatio ? { aspectRatio: banner.aspectRatio } : styles.fullHeight,
        ]}
      />
    </Pressable>
  );
}

/** Horizontal list of product cards, with a title. */
export function ProductSlider({
  productsData = [],
  introBannerData,
  source = '',
  usePushNavigation = false,
  cardWidth = BORDER_LESS_PRODUCT_CARD_WIDTH,
  ...section
}: ProductSliderProps) {
  const navigation = useNavigation();
  const getDeliveryTime = useGetDeliveryTimeFn();
  // The list uses `entity_id` as the key, so a product that occurs twice would give two items the
  // same key.
  const products = useMemo(() => removeDuplicatesBy(productsData, 'entity_id'), [productsData]);
  // Uses the same rule as the frame, so the cards are borderless exactly where the section gets no
  // extra padding.
  const isBorderLess = !hasBackground(section);
  const { analyticsOrigin, analyticsSearchKey } = section;

  const openProduct = useCallback(
    ({ urlKey }: ProductPress) => {
      // Returns before the analytics call, so such a tap is not recorded either.
      if (source === 'RecipeProducts') return;
      FirebaseAnalytics.trackGoToProduct({ source });
      const params = { urlKey, hasUrlKey: 1 as const, analyticsOrigin, analyticsSearchKey };
      // If a `Product` screen is already the current one, `navigate` reuses it with the new
      // params. `push` adds another screen, so the customer can go back to the previous product.
      if (usePushNavigation) navigation.dispatch(StackActions.push('Product', params));
      else navigation.navigate('Product', params);
    },
    [navigation, source, usePushNavigation, analyticsOrigin, analyticsSearchKey],
  );

  // Keeps its identity until one of the dependencies changes, so that an unrelated render of the
  // slider doesn't make the list render its cards again. A new prop of the card that comes from
  // this scope has to be added to the dependencies, or the cards keep the old value.
  const renderCard = useCallback(
    ({ item }: { item: ProductModel }) => (
      <ProductCard
        product={item}
        isBorderLess={isBorderLess}
        hideDeliveryTime
        getDeliveryTime={getDeliveryTime}
        analyticsOrigin={analyticsOrigin}
        onProductPress={openProduct}
        cardContainerStyle={[styles.card, { width: cardWidth }]}
      />
    ),
    [isBorderLess, getDeliveryTime, analyticsOrigin, openProduct, cardWidth],
  );

  // `windowSize` is measured in visible widths: 3 keeps the visible part and one width on either
  // side rendered. If two cards fit on the screen, about six are mounted at a time.
  return (
    <ProductSection {...section}>
      <FlatList
        horizontal
        bounces={false}
        showsHorizontalScrollIndicator={false}
        data={products}
        keyExtractor={(product) => String(product.entity_id)}
        renderItem={renderCard}
        initialNumToRender={3}
        maxToRenderPerBatch={3}
        windowSize={3}
        removeClippedSubviews
        contentContainerStyle={styles.row}
        ListHeaderComponent={introBannerData?.introBanner ? <IntroBanner banner={introBannerData} target={section} /> : null}
      />
    </ProductSection>
  );
}

const styles = StyleSheet.create({
  // The padding at the top leaves space for the tags that overlap the edge of the cards.
  row: { gap: ScreenSpacing.DEFAULT, paddingTop: ScreenSpacing.DEFAULT, paddingHorizontal: ScreenSpacing.DEFAULT },
  card: { marginBottom: ScreenSpacing.SMALL },
  intro: { marginBottom: ScreenSpacing.DEFAULT },
  // Without an aspect ratio, the image gets its height from the row of cards.
  fullHeight: { flex: 1 },
  introImage: { borderRadius: BorderRadius.LARGE },
});
