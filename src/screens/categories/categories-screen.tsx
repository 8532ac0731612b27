import { ScrollView, StyleSheet } from 'react-native';

import { useOpenCategory } from '@/components/categories/use-open-category';
import { CategoryItem } from '@/components/grid/category-item';
import { useCategoriesColumns } from '@/components/grid/categories-columns';
import { Grid } from '@/components/grid/grid';
import { WidgetUnits } from '@/core/constants';
import { ScreenSpacing, colors } from '@/design-system';
import { useCategoriesToShow, useExpressCategories } from '@/state/categories';

const GUTTER = 8;

/** Everything that can be bought here, by kind. */
export function CategoriesScreen() {
  const columns = useCategoriesColumns({ unit: WidgetUnits.CATEGORY });
  const expressTiles = useExpressCategories();
  const categories = useCategoriesToShow().filter((category) => category.active);
  const openCategory = useOpenCategory('category');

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
