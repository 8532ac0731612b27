/*
 * Lays out category tiles in a Grid and hands the pressed category back to the caller. An empty
 * `icon` falls back to `img`.
 */
import type { CategoryRecord } from '@/core/records/app-init';

import { CategoryItem } from '../grid/category-item';
import { Grid } from '../grid/grid';

/** Gap between the tiles of a category grid. */
export const GUTTER = 8;

interface CategoryGridProps {
  categories: CategoryRecord[];
  columns: number;
  onCategoryPress: (category: CategoryRecord) => void;
}

/**
 * The images take more of the tile when tiles are narrow: 4 columns give 92%, 3 columns give 65%.
 */
export const CategoryGrid = ({ categories, columns, onCategoryPress }: CategoryGridProps) => (
  <Grid
    data={categories}
    columns={columns}
    gutter={GUTTER}
    keyExtractor={({ id }) => id}
    renderItem={({ item }) => (
      <CategoryItem
        imageURL={item.icon || item.img}
        categoryTitle={item.label}
        imageWidth={columns > 3 ? '92%' : '65%'}
        onPress={() => onCategoryPress(item)}
      />
    )}
  />
);
