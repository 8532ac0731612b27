import { useNavigation } from '@react-navigation/native';
import { ScrollView, StyleSheet } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { CategoryItem } from '@/components/grid/category-item';
import { useCategoriesColumns } from '@/components/grid/categories-columns';
import { Grid } from '@/components/grid/grid';
import { COMBINED_EXPRESS_ID, EXPRESS_CATEGORY_ID } from '@/core/app-data-model';
import { WidgetUnits } from '@/core/constants';
import type { Category } from '@/core/records/app-init';
import type { Id } from '@/core/records/server-values';
import { ScreenSpacing, colors } from '@/design-system';
import { useCategoriesToShow, useExpressCategories, useKlvdCategories } from '@/state/categories';
import { useActiveExpressStores } from '@/state/stores';

const GUTTER = 8;

const originOf = (id: Id) => Analytics.generateAddToCartOrigin({ source: 'category', value: id });

function useOpenCategory(): (category: Category) => void {
  const navigation = useNavigation();
  const hasSeveralDailyCategories = useKlvdCategories().length > 1;
  const storeIds = useActiveExpressStores()
    .filter((store) => !store.isMiniFactoryAsFactory)
    .map((store) => store.store_id);
  const track = (categoryName: string | undefined, categoryId: Id) =>
    Analytics.trackCategoryClick({ categoryName: categoryName ?? '', categoryId, route: 'Categories' });

  return (category) => {
    const { id, label, collection_id } = category;
    if (category.isExpress) {
      track(label, EXPRESS_CATEGORY_ID);
      const expressStoreIds = id === COMBINED_EXPRESS_ID ? storeIds : [id];
      const analyticsOrigin = originOf(EXPRESS_CATEGORY_ID);
      navigation.navigate('Products', { categoryId: EXPRESS_CATEGORY_ID, expressStoreIds, analyticsOrigin });
    } else if (category.isKlvd && !category.shownAsCategory && hasSeveralDailyCategories) {
      navigation.navigate('Groceries');
      track('Groceries', id);
    } else {
      track(label, id);
      const shelf = category.isKlvd && category.shownAsCategory ? {} : { collection_id };
      navigation.navigate('Products', { categoryId: id, ...shelf, analyticsOrigin: originOf(id) });
    }
  };
}

/** Everything that can be bought here, by kind. */
export function CategoriesScreen() {
  const columns = useCategoriesColumns({ unit: WidgetUnits.CATEGORY });
  const expressTiles = useExpressCategories();
  const categories = useCategoriesToShow().filter((category) => category.active);
  const openCategory = useOpenCategory();

  return (
    <ScrollView bounces={false} overScrollMode="never" style={styles.page} contentContainerStyle={styles.content}>
      <Grid
        data={[...expressTiles, ...categories]}
        columns={columns}
        gutter={GUTTER}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <CategoryItem
            imageURL={item.icon || item.img}
            categoryTitle={item.label}
            imageWidth={columns > 3 ? '92%' : '65%'}
            onPress={() => openCategory(item)}
          />
        )}
      />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { paddingVertical: ScreenSpacing.DEFAULT },
});
