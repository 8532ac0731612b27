import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useCallback, useLayoutEffect } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';

import { AppFooter } from '@/components/app-footer/app-footer';
import { AwaitAppInit } from '@/components/app-init-gate/app-init-gate';
import type { ProductPress } from '@/components/product-card/product-card';
import { NoProductsAvailable } from '@/components/product-list/no-products-available';
import { ProductListGrid } from '@/components/product-list/product-list-grid';
import { ProductListHeader } from '@/components/product-list/product-list-header';
import { ProductListSkeletonLoader } from '@/components/product-list/product-list-skeleton-loader';
import { useLeaveOnFailure } from '@/components/use-leave-on-failure';
import { CORLANE_MARKET } from '@/core/app-data-model';
import { AppStrings } from '@/core/app-strings';
import type { RouteParams } from '@/core/routes';
import { ScreenSpacing, colors } from '@/design-system';
import { LARGE_BUTTON_HEIGHT } from '@/design-system/button-styles';
import { useCatalogQuery } from '@/features/catalogue/catalogue-query';
import { useSpecialList } from '@/features/catalogue/special-products';
import { useIsAppInitialized } from '@/state/app-init';

/** Lists the products that the server has grouped under the `key` in the route params. */
export function SpecialProductsScreen() {
  const navigation = useNavigation();
  const { key, analyticsOrigin } = useRoute<RouteProp<RouteParams, 'SpecialProducts'>>().params;
  const { width } = useWindowDimensions();
  const isAppInitialized = useIsAppInitialized();
  const { productIds, title } = useSpecialList(key);
  const { data: products, isLoadingError } = useCatalogQuery({ productIds }, { isQueryEnabled: productIds.length > 0 });
  useLeaveOnFailure(isLoadingError);
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);

  const openProduct = useCallback(
    ({ urlKey }: ProductPress) => navigation.navigate('Product', { urlKey, hasUrlKey: 1, analyticsOrigin }),
    [navigation, analyticsOrigin],
  );

  if (!isAppInitialized) {
    return (
      <AwaitAppInit>
        <ProductListSkeletonLoader />
      </AwaitAppInit>
    );
  }
  if (isLoadingError) return null;
  const isEmpty = productIds.length === 0 || products?.length === 0;
  return (
    <View style={styles.page}>
      {isEmpty ? (
        <NoProductsAvailable buttonTitle={AppStrings.product.GO_BACK} onButtonPress={navigation.goBack} />
      ) : products ? (
        <ProductListGrid
          products={products}
          width={width}
          gutter={ScreenSpacing.DEFAULT}
          spaceBelow={LARGE_BUTTON_HEIGHT + 2 * ScreenSpacing.DEFAULT}
          isClmProduct={key === CORLANE_MARKET}
          analyticsOrigin={analyticsOrigin}
          onProductPress={openProduct}
          ListHeaderComponent={<ProductListHeader />}
        />
      ) : (
        <ProductListSkeletonLoader />
      )}
      <AppFooter showViewCart />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: colors.neutral.white } });
