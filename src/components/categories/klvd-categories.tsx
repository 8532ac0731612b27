/*
 * Shows a two-column grid of daily categories, leaving out those that a lookup from state assigns
 * to the main categories. The filter runs on each render, and a press opens the product list of
 * that category, with its id as the analytics origin.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { ScreenSpacing } from '@/design-system';
import { useGetKlvdCategoriesShownInMainCategory, useKlvdCategories } from '@/state/categories';

import { Grid } from '../grid/grid';
import { GUTTER } from './category-grid';
import { GroceryItem } from './grocery-item';

/** Grid of the KLV Daily categories, except those that are listed among the main categories instead. */
export function KlvdCategories() {
  const navigation = useNavigation();
  const shownInMain = useGetKlvdCategoriesShownInMainCategory();
  // A category stays if the lookup is not there, has no entry for it, or has an entry that sets
  // `is_show_inside_klvd`. Only an entry without that flag removes it.
  const categories = useKlvdCategories().filter(({ categoryId }) => {
    // The lookup uses `categoryId`, whereas the navigation and the keys use `id`.
    const entry = shownInMain?.[String(categoryId)];
    return !entry || entry.is_show_inside_klvd;
  });
  return (
    <Grid
      data={categories}
      columns={2}
      gutter={GUTTER}
      wrapperStyles={styles.grid}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <GroceryItem
          isCircularImage
          category={item}
          onPress={() =>
            navigation.navigate('Products', {
              categoryId: item.id,
              analyticsOrigin: Analytics.generateAddToCartOrigin({ source: 'category', value: item.id }),
            })
          }
          testID="groceryItemPress"
        />
      )}
    />
  );
}

const styles = StyleSheet.create({ grid: { marginVertical: ScreenSpacing.DEFAULT } });
