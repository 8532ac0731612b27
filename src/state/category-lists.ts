import { partition } from 'es-toolkit/array/partition';

import { COMBINED_EXPRESS_ID, DEAL_OF_THE_DAY } from '@/core/app-data-model';
import { StoreTypes } from '@/core/constants';
import type { AppInitResponse, CategoryMap, CategoryRecord } from '@/core/records/app-init';
import { recordsOf, type Amount, type Id } from '@/core/records/server-values';
import type { ExpressStoreConfig, KlvDailyStoreInfo } from '@/core/records/slot';
import { toStringSafe } from '@/core/texts';

type Maybe<T> = T | null | undefined;

interface DeliveryLocation {
  /** Express stores that serve the location, open or closed. */
  storeIds: readonly Id[];
  locality: Maybe<string>;
  subcity: Maybe<string>;
}

/** Checks whether a category or a widget, which may be limited to certain stores or localities, is available at a location. */
export function isAvailableAt(
  { hub_store_ids: stores, localities }: Pick<CategoryRecord, 'hub_store_ids' | 'localities'>,
  location: DeliveryLocation,
): boolean {
  if (!stores && !localities) return true;
  const storeIds = location.storeIds.map(String);
  if (Array.isArray(stores) && stores.some((id) => storeIds.includes(String(id)))) return true;

  if (!location.locality || !Array.isArray(localities)) return false;
  const locality = location.locality.toLowerCase();
  const names = [locality, `${(location.subcity ?? '').toLowerCase()}::${locality}`];
  return localities.some((name) => names.includes(toStringSafe(name).toLowerCase()));
}

/**
 * Returns the main categories available at the location, active ones first. The deal of the day counts as inactive if the
 * configuration has a list of deal products, even an empty one, and express categories if no express store is active.
 */
export function listCategories(
  map: Maybe<CategoryMap>,
  { canShow, hasDeal, isExpressActive }: { canShow: (category: CategoryRecord) => boolean; hasDeal: boolean; isExpressActive: boolean },
): CategoryRecord[] {
  const withActiveState = (category: CategoryRecord, isOpen: boolean): CategoryRecord => ({
    ...category,
    active: category.active === 1 && isOpen ? 1 : 0,
    isExpress: false,
  });
  const categories = recordsOf(map)
    .filter(canShow)
    .map((category) => {
      if (category.id === DEAL_OF_THE_DAY) return withActiveState(category, !hasDeal);
      return category.express_only === 1 ? withActiveState(category, isExpressActive) : category;
    });
  return partition(categories, ({ active }) => Boolean(active)).flat();
}

/** Converts the server's position, which starts at 1, to an index. Without a valid position, an entry comes after the main categories. */
const positionOf = (sortId: Maybe<Amount>): number => (Number(sortId) > 0 ? Number(sortId) - 1 : Infinity);

/** If KLV Daily is active and has categories, inserts its tile among the main categories and appends its categories. */
export function addDailyStore(
  categories: readonly CategoryRecord[],
  store: Maybe<KlvDailyStoreInfo>,
  dailyCategories: readonly CategoryRecord[],
): CategoryRecord[] {
  const [first, ...others] = dailyCategories;
  if (!store?.active || !first) return [...categories];

  const appearance = { id: StoreTypes.KLVD, icon: store.category_icon || '', img: store.category_tile || '' };
  const tile: CategoryRecord =
    others.length && !store.show_as_category
      ? {
          ...appearance,
          label: store.category_label || '',
          active: store.active,
          isKlvd: true,
          cols: store.category_cols,
          subcategories: [],
          categories: [],
          isExpress: false,
        }
      : { ...first, ...appearance, active: 1, shownAsCategory: true };

  const position = positionOf(store.sort_id);
  return [...categories.slice(0, position), tile, ...categories.slice(position), ...dailyCategories];
}

type CategoryPosition = NonNullable<NonNullable<AppInitResponse['klvd_show_in_main_category']>['data']>[number];
export type CategoryPositions = Record<string, CategoryPosition>;

/** Moves the KLV Daily categories in `positions` to their positions among the main categories, and marks them as active. */
export function moveDailyCategories(categories: CategoryRecord[], positions: CategoryPositions | null): CategoryRecord[] {
  if (!positions) return categories;
  return categories.reduce<CategoryRecord[]>((result, category) => {
    const target = category.isKlvd && category.categoryId ? positions[category.categoryId] : undefined;
    if (!target) result.push(category);
    else result.splice(positionOf(target.sort_id), 0, { ...category, active: 1, shownAsCategory: true });
    return result;
  }, []);
}

/** Returns a tile for each express store, or a single tile if `combined` is given. Omits a mini factory that replaces the main store. */
export function listExpressTiles(activeStores: readonly ExpressStoreConfig[], combined: { label?: string } | null): CategoryRecord[] {
  const tiles = activeStores
    .filter((store) => !store.isMiniFactoryAsFactory)
    .map((store) => ({
      active: true,
      icon: store.category_icon,
      img: store.category_tile,
      label: store.category_label,
      id: store.store_id,
      isExpress: true,
      cols: store.category_cols || null,
    }));
  if (!combined) return tiles;
  return tiles.slice(0, 1).map((tile) => ({ ...tile, id: COMBINED_EXPRESS_ID, label: combined.label || tile.label, is_combined: true }));
}
