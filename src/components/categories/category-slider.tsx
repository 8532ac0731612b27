/*
 * Shows categories as a row of fixed-width tiles that scrolls horizontally, built on Carousel. One
 * flag selects both the tile component and its width, and a press returns the category to the
 * caller.
 */
import { StyleSheet, View } from 'react-native';

import type { CategoryRecord } from '@/core/records/app-init';
import { ScreenSpacing } from '@/design-system';

import { Carousel } from '../carousel/carousel';
import { CategoryItem } from '../grid/category-item';
import { GroceryItem } from './grocery-item';

/**
 * Widths without the gap between tiles.
 */
const [TILE_WIDTH, DAILY_TILE_WIDTH] = [70, 100];

interface CategorySliderProps {
  categories: CategoryRecord[];
  onCategoryPress: (category: CategoryRecord) => void;
  autoScroll?: boolean;
  loop?: boolean;
  /** True for the categories of KLV Daily, which have larger tiles. */
  isKlvdCategory?: boolean;
}

/**
 * The rest props hold only `autoScroll` and `loop`. If the caller leaves them out, the defaults of
 * Carousel apply, and both are off.
 */
export function CategorySlider({ categories, onCategoryPress, isKlvdCategory = false, ...carouselProps }: CategorySliderProps) {
  const width = isKlvdCategory ? DAILY_TILE_WIDTH : TILE_WIDTH;
  return (
    <Carousel
      {...carouselProps}
      data={categories}
      slideWidth={width + ScreenSpacing.SMALL}
      keyExtractor={({ id }) => String(id)}
      renderItem={({ item }) => (
        <View style={[styles.tile, { width }]}>
          {isKlvdCategory ? (
            <GroceryItem category={item} onPress={() => onCategoryPress(item)} testID={`category-${item.label}`} />
          ) : (
            <CategoryItem
              imageURL={item.icon || item.img}
              categoryTitle={item.label}
              imageWidth="100%"
              onPress={() => onCategoryPress(item)}
            />
          )}
        </View>
      )}
    />
  );
}

/**
 * This margin has to equal the spacing added to `slideWidth`. Otherwise, the offsets that Carousel
 * calculates drift further from the tiles with each index.
 */
const styles = StyleSheet.create({ tile: { marginLeft: ScreenSpacing.SMALL } });
