import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import type { FlashListRef } from '@shopify/flash-list';
import { useCallback, useEffect, useRef, type ComponentProps } from 'react';
import { StyleSheet, View, useWindowDimensions, type FlatList } from 'react-native';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { Analytics } from '@/analytics/analytics';
import { FirebaseAnalytics } from '@/analytics/firebase';
import { Experiment } from '@/analytics/feature-flags';
import { AppFooter } from '@/components/app-footer/app-footer';
import { AwaitAppInit } from '@/components/app-init-gate/app-init-gate';
import { LoadingFailed } from '@/components/loading-failed';
import { LocationPermissionRequiredModal } from '@/components/location-prompts/location-permission-required-modal';
import type { ProductPress } from '@/components/product-card/product-card';
import { NoProductsAvailable } from '@/components/product-list/no-products-available';
import { ProductListGrid } from '@/components/product-list/product-list-grid';
import { ProductListHeader } from '@/components/product-list/product-list-header';
import { ProductListSkeletonLoader } from '@/components/product-list/product-list-skeleton-loader';
import { useNextPage } from '@/components/product-list/use-next-page';
import { useLeaveIf } from '@/components/use-leave-if';
import { EXPRESS_CATEGORY_ID, EXPRESS_SUB_CATEGORY } from '@/core/app-data-model';
import { AppStrings } from '@/core/app-strings';
import type { ProductModel } from '@/core/records/product';
import type { RouteParams } from '@/core/routes';
import { ScreenSpacing, Spinner, colors } from '@/design-system';
import { LARGE_BUTTON_HEIGHT } from '@/design-system/button-styles';
import { canShowVerticalNav, type SubCategoryFilter } from '@/features/catalogue/category-list';
import { useAreCategoriesLoaded } from '@/features/launch/daily-store-categories';
import { useIsAppInitialized } from '@/state/app-init';

import { EmptyList } from './empty-list';
import { ExpressCountdownTimer } from './express-countdown-timer';
import { ChipRow, VERTICAL_NAV_SCREEN_WIDTH, VERTICAL_NAV_WIDTH, VerticalNav } from './sub-category-nav';
import { useListHeader } from './use-list-header';
import { useProductList } from './use-product-list';
import { SoldOutHeading, useWholeCategoryProducts } from './whole-category';

const { products: texts } = AppStrings;
const MARINATED = 'marinated';

type List = ReturnType<typeof useProductList>;

/**
 * Opens the home screen if the category doesn't exist for this delivery location, once the categories have loaded.
 * This is a separate component, so that a change of `useAreCategoriesLoaded` doesn't re-render the product list.
 */
function LeaveUnknownCategory({ hasCategory }: { hasCategory: boolean }) {
  const navigation = useNavigation();
  useLeaveIf(useAreCategoriesLoaded() && !hasCategory, () => navigation.navigate('HomeTab', { screen: 'Home' }));
  return null;
}

function useListAnalytics(
  params: RouteParams['Products'],
  { category, subCategoryId }: List,
  isVertical: boolean,
  canBeVertical: boolean,
): void {
  const { categoryId } = params;
  const label = category?.label;
  useEffect(() => Analytics.trackViewCategory({ categoryName: String(categoryId) }), [categoryId]);
  useEffect(() => {
    if (label) AdjustAnalytics.trackCategoryPageView({ categoryName: label, subCategoryId, route: 'Products' });
  }, [label, subCategoryId]);
  useEffect(() => {
    if (canBeVertical) Experiment.verticalNav.startExperiment();
    if (isVertical) FirebaseAnalytics.trackEvent('vertical_nav_view');
  }, [categoryId, subCategoryId, canBeVertical, isVertical]);
}

const PageLoadingFailed = ({ retry }: { retry: () => unknown }) => (
  <View style={styles.failure}>
    <LoadingFailed retry={retry} />
  </View>
);

type ListView = 'wholeCategory' | 'empty' | 'products' | 'failed' | 'loading';

/** Returns what the screen shows. For a sold-out subcategory, this can be the products of the whole category. */
function getListView({ query, products, category, isEmpty, isClosed, market }: List, canShowWholeCategory: boolean): ListView {
  if (market.needsLocation) return 'empty';
  // If there is nothing to request for the category, the query is disabled and stays pending.
  const isRequested = !category || !query.isPending || query.isFetching;
  if (isClosed || !isRequested || isEmpty) return canShowWholeCategory ? 'wholeCategory' : 'empty';
  if (products.length) return 'products';
  return query.isError && !query.isFetching ? 'failed' : 'loading';
}

interface CategoryProductsProps extends Omit<ComponentProps<typeof ProductListGrid>, 'products'> {
  list: List;
  /** True if the next page could not be loaded. */
  hasNextPageFailed: boolean;
  carouselWidth?: number;
  showAll: () => void;
}

/** Product grid of the selected category or subcategory, with its banners. Buttons below it retry a failed page or show all products. */
function CategoryProducts({ list, hasNextPageFailed, carouselWidth, showAll, ...grid }: CategoryProductsProps) {
  const { query, products, category, screenData, subCategoryId, expressStoreId, isExpress } = list;
  return (
    <ProductListGrid
      {...grid}
      products={products}
      ListHeaderComponent={
        <>
          <ProductListHeader data={screenData} carouselWidth={carouselWidth} isMarinatedCategory={category?.id === MARINATED} />
          {isExpress && query.isSuccess && <ExpressCountdownTimer storeId={expressStoreId} />}
        </>
      }
      ListFooterComponent={
        <>
          {hasNextPageFailed && <PageLoadingFailed retry={query.fetchNextPage} />}
          {subCategoryId === EXPRESS_SUB_CATEGORY && (
            <NoProductsAvailable
              bodyText={texts.SHOWING_ONLY_EXPRESS_PRODUCTS}
              buttonTitle={texts.SHOW_ALL_PRODUCTS}
              onButtonPress={showAll}
            />
          )}
        </>
      }
    />
  );
}

/** Lists the products of a category, with the subcategories beside or above them. */
export function ProductListScreen() {
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<RouteParams, 'Products'>>();
  const { categoryId, expressStoreIds = [], analyticsOrigin } = params;
  const list = useProductList(params);
  const { query, isExpress, isExpressOnly, filters, isMarket, market } = list;
  const { hasNextPageFailed, onEndReached } = useNextPage(query);
  const grid = useRef<FlashListRef<ProductModel>>(null);
  const chips = useRef<FlatList<SubCategoryFilter>>(null);

  const canBeVertical = filters.length > 0 && canShowVerticalNav(categoryId, list.category);
  const isVertical = canBeVertical && Experiment.verticalNav.canShowVerticalNav();
  const wholeCategoryProducts = useWholeCategoryProducts(list);
  useListAnalytics(params, list, isVertical, canBeVertical);
  useListHeader({ categoryId, isMarket, hasShadow: isVertical, hidesSearch: Boolean(list.category?.hide_search_icon) });

  const openList = (choice: Pick<RouteParams['Products'], 'categoryId' | 'subCategoryId' | 'collection_id'>) => {
    grid.current?.scrollToOffset({ offset: 0, animated: true });
    navigation.navigate('Products', { ...choice, expressStoreIds: isExpress ? expressStoreIds : [] });
  };
  const selectFilter = ({ id, collection_id }: SubCategoryFilter) =>
    openList({ categoryId: isExpress ? EXPRESS_CATEGORY_ID : categoryId, subCategoryId: id, collection_id });
  const showAll = () => {
    chips.current?.scrollToOffset({ offset: 0, animated: true });
    openList({ categoryId, subCategoryId: '', collection_id: params.collection_id });
  };

  const view = getListView(list, isVertical && wholeCategoryProducts.length > 0);
  // With `isExpressOnlyMode`, the product screen loads the product only from express stores. The view "wholeCategory" ignores the
  // filter for express products, so its products may come from other stores.
  const isExpressOnlyMode = view === 'wholeCategory' ? isExpress : isExpressOnly;
  const openProduct = useCallback(
    ({ urlKey, ownUrlKey }: ProductPress) => {
      FirebaseAnalytics.trackGoToProduct({ source: 'ProductsPage' });
      const key = isExpress && ownUrlKey ? ownUrlKey : urlKey;
      navigation.navigate('Product', { urlKey: key, hasUrlKey: 1, analyticsOrigin, isExpressOnlyMode });
    },
    [navigation, isExpress, isExpressOnlyMode, analyticsOrigin],
  );

  const { width } = useWindowDimensions();
  const navProps = { filters, selectedId: list.subCategoryId, onPress: selectFilter };
  const carouselWidth = isVertical ? VERTICAL_NAV_SCREEN_WIDTH : undefined;
  const isAppInitialized = useIsAppInitialized();
  if (!isAppInitialized) {
    return (
      <AwaitAppInit>
        <ProductListSkeletonLoader />
      </AwaitAppInit>
    );
  }

  const gridProps = {
    width: isVertical ? width * (1 - VERTICAL_NAV_WIDTH / 100) : width,
    gutter: isVertical ? ScreenSpacing.SMALL : ScreenSpacing.DEFAULT,
    spaceBelow: 2 * LARGE_BUTTON_HEIGHT + ScreenSpacing.DEFAULT,
    disableExpressAlert: false,
    isClmProduct: isMarket,
    analyticsOrigin,
    onProductPress: openProduct,
  };
  return (
    <View style={[styles.page, isVertical && styles.beside]}>
      <LeaveUnknownCategory hasCategory={isExpress || list.category !== undefined} />
      {isVertical ? (
        <VerticalNav {...navProps} />
      ) : (
        filters.length > 0 && <ChipRow {...navProps} ref={chips} canCentre={Boolean(params.subCategoryName)} />
      )}
      <View style={styles.products}>
        {view === 'wholeCategory' && (
          <ProductListGrid
            {...gridProps}
            products={wholeCategoryProducts}
            ListHeaderComponent={<SoldOutHeading categoryId={categoryId} />}
          />
        )}
        {view === 'empty' && <EmptyList list={list} showAll={showAll} carouselWidth={carouselWidth} />}
        {view === 'products' && (
          <CategoryProducts
            // Remount the grid for another category or subcategory. Otherwise, it would keep its scroll position,
            // and its memoised cards would keep the previous `onProductPress`.
            key={`${categoryId}/${list.subCategoryId}`}
            {...gridProps}
            {...{ list, hasNextPageFailed, onEndReached, carouselWidth, showAll }}
            ref={grid}
          />
        )}
        {view === 'failed' && <PageLoadingFailed retry={query.refetch} />}
        {view === 'loading' && <ProductListSkeletonLoader />}
        {query.isFetching && !query.isPending && (
          <View style={styles.more}>
            <Spinner />
          </View>
        )}
        <AppFooter showViewCart />
      </View>
      <LocationPermissionRequiredModal
        visible={market.needsLocation && market.isPermissionModalOpen}
        onClose={market.closePermissionModal}
        description={texts.WE_NEED_LOCATION_PERMISSION}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  beside: { flexDirection: 'row' },
  products: { flex: 1 },
  failure: { padding: ScreenSpacing.DEFAULT },
  // Leaves space for the footer below the spinner.
  more: { position: 'absolute', bottom: 140, alignSelf: 'center' },
});
