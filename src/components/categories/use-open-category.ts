/*
 * Decides which screen a pressed category opens and records the click. The hooks read the route,
 * the daily categories and the active express stores during render, and the returned function uses
 * those values when a tile is pressed. Express is checked first, then the shared daily tile;
 * everything else opens as a normal category.
 */
import { useNavigation, useRoute } from '@react-navigation/native';

import { Analytics } from '@/analytics/analytics';
import { COMBINED_EXPRESS_ID, EXPRESS_CATEGORY_ID } from '@/core/app-data-model';
import type { CategoryRecord } from '@/core/records/app-init';
import { useKlvdCategories } from '@/state/categories';
import { useActiveExpressStores } from '@/state/stores';

/**
 * Returns a function that opens the product list of a category. If several KLV Daily categories share one tile, the tile opens the
 * screen that lists them. `source` is only for analytics.
 */
export function useOpenCategory(source: 'category' | 'widget'): (category: CategoryRecord) => void {
  const navigation = useNavigation();
  const route = useRoute().name;
  const hasSeveralDailyCategories = useKlvdCategories().length > 1;
  // Stores flagged `isMiniFactoryAsFactory` do not count towards the combined express tile.
  const storeIds = useActiveExpressStores()
    .filter((store) => !store.isMiniFactoryAsFactory)
    .map((store) => store.store_id);

  return (category) => {
    const { id, label = '', collection_id } = category;
    const originOf = (value: typeof id) => Analytics.generateAddToCartOrigin({ source, value });
    const track = (categoryName: string, categoryId: typeof id) => Analytics.trackCategoryClick({ categoryName, categoryId, route });

    if (category.isExpress) {
      track(label, EXPRESS_CATEGORY_ID);
      // The combined tile covers all the stores collected above. For any other express tile, `id`
      // is itself the store id.
      const expressStoreIds = id === COMBINED_EXPRESS_ID ? storeIds : [id];
      // All express tiles share one category id, so a widget reports the label to tell them apart.
      const analyticsOrigin = originOf(source === 'widget' ? label : EXPRESS_CATEGORY_ID);
      navigation.navigate('Products', { categoryId: EXPRESS_CATEGORY_ID, expressStoreIds, analyticsOrigin });
    } else if (category.isKlvd && !category.shownAsCategory && hasSeveralDailyCategories) {
      navigation.navigate('Groceries');
      track('Groceries', id);
    } else {
      track(label, id);
      // A daily category shown as a category of its own opens without its `collection_id`; the
      // others pass it on.
      const collection = category.isKlvd && category.shownAsCategory ? {} : { collection_id };
      navigation.navigate('Products', { categoryId: id, ...collection, analyticsOrigin: originOf(id) });
    }
  };
}
