import { useNavigation } from '@react-navigation/native';
import { FlashList } from '@shopify/flash-list';
import { partition } from 'es-toolkit/array/partition';
import { useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { HomeErrorScreen } from '@/components/app-init-gate/home-error-screen';
import { AppFooter } from '@/components/app-footer/app-footer';
import { HorizontalProductCard } from '@/components/product-card/horizontal-product-card';
import type { ProductPress } from '@/components/product-card/product-card';
import { AppStrings } from '@/core/app-strings';
import type { ProductModel } from '@/core/records/product';
import { ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { SkeletonLoader } from '@/design-system/skeleton-loader';
import { useCatalogQuery } from '@/features/catalogue/catalogue-query';
import { useAreFavoritesLoading, useHaveFavoritesFailed, useFavorites, useFavoritesSyncMutation } from '@/features/catalogue/favourites';
import { useIsLoggedIn } from '@/state/customer';
import { useCanShowProgressiveOffers } from '@/state/progressive-offers';

const PLACEHOLDERS = [0, 1, 2, 3, 4];
/** Extra padding at the end of the list while the footer shows a progressive offer. */
const OFFER_HEIGHT = 52;

export function FavoritesScreenSkeletonLoader() {
  return (
    <View style={[styles.page, styles.skeleton]}>
      {PLACEHOLDERS.map((place) => (
        <SkeletonLoader key={place} width="95%" height={180} />
      ))}
    </View>
  );
}

function NoFavorites() {
  const hasFailed = useHaveFavoritesFailed();
  const isLoggedIn = useIsLoggedIn();
  const isLoading = useAreFavoritesLoading();
  const { mutate: retry } = useFavoritesSyncMutation();
  if (isLoading) return <FavoritesScreenSkeletonLoader />;
  if (hasFailed && isLoggedIn) return <HomeErrorScreen title="" onRetry={() => retry()} />;
  return (
    <View style={[styles.page, styles.centred]}>
      <Text style={styles.message}>{AppStrings.favorites.NO_FAVORITES}</Text>
    </View>
  );
}

/** Lists the favourite products, with those in stock first. */
export function FavoritesScreen() {
  const navigation = useNavigation();
  const paddingBottom = useBottomInset() + (useCanShowProgressiveOffers() ? OFFER_HEIGHT : 0);
  const { favorites } = useFavorites();
  const { data, isLoading, isError, refetch } = useCatalogQuery(
    { productIds: favorites },
    // Don't open the error popup. This tab may stay active behind a product screen. A tap on the heart of the product then refetches this
    // list in the background, and an error would cover the product.
    { isQueryEnabled: favorites.length > 0, showOutOfStockItems: 1, ignoreExpressMode: true, ignoreGlobalErrorHandling: true },
  );
  const products = useMemo(() => partition(data ?? [], (product) => product.in_stock).flat(), [data]);

  const openProduct = useCallback(
    ({ urlKey }: ProductPress) => navigation.navigate('Product', { urlKey, hasUrlKey: 1, ignoreExpressMode: true }),
    [navigation],
  );
  const renderCard = useCallback(
    ({ item }: { item: ProductModel }) => (
      <HorizontalProductCard
        product={item}
        showOffers={false}
        nameLineLimit={2}
        hideInclusiveOfTaxLabel
        onProductPress={openProduct}
        cardContainerStyle={styles.card}
      />
    ),
    [openProduct],
  );

  if (isLoading) return <FavoritesScreenSkeletonLoader />;
  if (!favorites.length) return <NoFavorites />;
  if (isError && !data) return <HomeErrorScreen title="" onRetry={() => void refetch()} />;
  return (
    <View style={styles.page}>
      <FlashList
        bounces={false}
        data={products}
        keyExtractor={(product) => String(product.entity_id)}
        renderItem={renderCard}
        contentContainerStyle={[styles.list, { paddingBottom }]}
      />
      <AppFooter />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  skeleton: { alignItems: 'center', gap: ScreenSpacing.DEFAULT, paddingTop: ScreenSpacing.DEFAULT },
  centred: { alignItems: 'center', justifyContent: 'center', padding: ScreenSpacing.DEFAULT },
  message: { ...typography.body.default, color: colors.neutral.black, textAlign: 'center' },
  list: { padding: ScreenSpacing.DEFAULT },
  card: { marginBottom: 16 },
});
