import { useNavigation } from '@react-navigation/native';
import { FlashList } from '@shopify/flash-list';
import type { UseInfiniteQueryResult } from '@tanstack/react-query';
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { FirebaseAnalytics } from '@/analytics/firebase';
import { Experiment } from '@/analytics/feature-flags';
import { AppFooter } from '@/components/app-footer/app-footer';
import { LoadingFailed } from '@/components/loading-failed';
import type { ProductPress } from '@/components/product-card/product-card';
import { OFFER_HEIGHT } from '@/components/product-list/product-list-grid';
import { useNextPage, type PagedQuery } from '@/components/product-list/use-next-page';
import { SearchListItem } from '@/components/search/search-list-item';
import { SearchPanels } from '@/components/search/search-panels';
import { AppStrings } from '@/core/app-strings';
import type { ProductModel } from '@/core/records/product';
import { InputField, ScreenSpacing, Spinner, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { LARGE_BUTTON_HEIGHT } from '@/design-system/button-styles';
import { InputTypes } from '@/design-system/input-types';
import { SkeletonLoader } from '@/design-system/skeleton-loader';
import { useEffectOnce } from '@/design-system/use-effect-once';
import { useDebouncedValue } from '@/design-system/use-debounced-value';
import { SEARCH_VALUE_MIN_LENGTH } from '@/features/catalogue/search';
import { useCanShowProgressiveOffers } from '@/state/progressive-offers';
import { addRecentSearch } from '@/state/recent-search';

const DEBOUNCE_MS = 400;
const ROWS = [0, 1, 2, 3, 4];
const { TYPE_PRODUCT_NAME_TO_SEARCH, NO_RESULTS_FOUND } = AppStrings.search;

function SearchSkeletonLoader() {
  return (
    <View accessibilityRole="progressbar" style={styles.skeleton}>
      {ROWS.map((row) => (
        <View key={row} style={styles.skeletonRow}>
          <SkeletonLoader width="30%" height={90} />
          <View style={styles.skeletonTexts}>
            <SkeletonLoader width="100%" height={14} />
            <SkeletonLoader width="100%" height={14} />
            <SkeletonLoader width="40%" height={14} />
            <View style={styles.skeletonButtons}>
              <SkeletonLoader width="45%" height={34} />
              <SkeletonLoader width="45%" height={34} />
            </View>
          </View>
        </View>
      ))}
    </View>
  );
}

/** The products found so far, and the query that loads more of them. */
export interface FoundProducts {
  products: ProductModel[];
  query: PagedQuery & Pick<UseInfiniteQueryResult, 'isError' | 'isFetching'> & { refetch: () => unknown };
}
interface SearchPageProps {
  useFoundProducts: (searchValue: string) => FoundProducts;
}

function useSearchResults(typed: string, useFoundProducts: SearchPageProps['useFoundProducts']) {
  const isLongEnough = typed.length >= SEARCH_VALUE_MIN_LENGTH;
  const searchValue = useDebouncedValue(typed, DEBOUNCE_MS);
  const { query, products } = useFoundProducts(searchValue);
  // Compares only the lengths. If the customer replaces the text with another
  // one of the same length, the old results stay until the new request starts.
  const isSettled = searchValue.length === typed.length;
  const hasFailed = isLongEnough && isSettled && query.isError && !products.length && !query.isFetching;
  return { isLongEnough, query, products, hasFailed, isLoading: isLongEnough && !hasFailed && (!isSettled || !query.data) };
}

/** Searches products by name. */
export function SearchPage({ useFoundProducts }: SearchPageProps) {
  const navigation = useNavigation();
  const spaceBelow = useBottomInset() + LARGE_BUTTON_HEIGHT + (useCanShowProgressiveOffers() ? OFFER_HEIGHT : 0);
  const [typed, setTyped] = useState('');
  const { isLongEnough, query, products, hasFailed, isLoading } = useSearchResults(typed, useFoundProducts);
  const { hasNextPageFailed, onEndReached } = useNextPage(query);
  useEffectOnce(() => Experiment.typeSense.trackTypeSense());

  const navigateToProduct = useCallback(
    ({ urlKey }: ProductPress) => {
      addRecentSearch(typed);
      navigation.navigate('Product', {
        urlKey,
        hasUrlKey: 1,
        ignoreExpressMode: true,
        analyticsOrigin: 'search',
        analyticsSearchKey: typed,
      });
      FirebaseAnalytics.trackGoToProduct({ source: 'Search' });
    },
    [navigation, typed],
  );
  const renderItem = useCallback(
    ({ item }: { item: ProductModel }) => (
      <SearchListItem
        product={item}
        analyticsSearchKey={typed}
        updateRecentSearch={() => addRecentSearch(typed)}
        onProductPress={navigateToProduct}
      />
    ),
    [typed, navigateToProduct],
  );

  return (
    <View style={styles.page}>
      <InputField
        type={InputTypes.SEARCH}
        placeholder={TYPE_PRODUCT_NAME_TO_SEARCH}
        value={typed}
        onChangeText={setTyped}
        onSearchClear={() => setTyped('')}
        isLoading={isLoading}
        keyboardAutoFocus
        testID="search"
      />
      {!isLongEnough && <SearchPanels onPress={setTyped} />}
      {isLoading && <SearchSkeletonLoader />}
      {hasFailed && <LoadingFailed retry={query.refetch} />}
      {isLongEnough && !isLoading && !hasFailed && !products.length && <Text style={styles.nothing}>{NO_RESULTS_FOUND}</Text>}
      {isLongEnough && !isLoading && products.length > 0 && (
        <FlashList
          data={products}
          keyExtractor={({ entity_id }) => String(entity_id)}
          renderItem={renderItem}
          ItemSeparatorComponent={Separator}
          bounces={false}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          onEndReachedThreshold={0.1}
          onEndReached={onEndReached}
          ListFooterComponent={
            <>
              {query.isFetchingNextPage && <Spinner />}
              {hasNextPageFailed && <LoadingFailed retry={query.fetchNextPage} />}
            </>
          }
          contentContainerStyle={{ paddingBottom: spaceBelow }}
        />
      )}
      {isLongEnough && <AppFooter showViewCart />}
    </View>
  );
}

const Separator = () => <View style={styles.line} />;

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: ScreenSpacing.DEFAULT, backgroundColor: colors.neutral.white },
  nothing: { ...typography.body.default, marginTop: ScreenSpacing.LARGE, textAlign: 'center' },
  line: { height: 1, backgroundColor: colors.line.light },
  skeleton: { flex: 1, gap: ScreenSpacing.DEFAULT, marginTop: ScreenSpacing.DEFAULT, overflow: 'hidden' },
  skeletonRow: { flexDirection: 'row', gap: 12, height: 150 },
  skeletonButtons: { flexDirection: 'row', justifyContent: 'space-between' },
  skeletonTexts: { flex: 1, gap: 10 },
});
