import { ScrollView, StyleSheet } from 'react-native';

import { CategoryGrid } from '@/components/categories/category-grid';
import { useOpenCategory } from '@/components/categories/use-open-category';
import { useCategoriesColumns } from '@/components/grid/categories-columns';
import { WidgetUnits } from '@/core/constants';
import { ScreenSpacing, colors } from '@/design-system';
import { useCategoryTiles } from '@/state/categories';

export function CategoriesScreen() {
  const columns = useCategoriesColumns({ unit: WidgetUnits.CATEGORY });
  return (
    <ScrollView bounces={false} overScrollMode="never" style={styles.page} contentContainerStyle={styles.content}>
      <CategoryGrid categories={useCategoryTiles()} columns={columns} onCategoryPress={useOpenCategory('category')} />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { paddingVertical: ScreenSpacing.DEFAULT },
});
