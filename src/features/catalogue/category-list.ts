import { ALL_SUB_CATEGORY_FILTER, EXPRESS_SUB_CATEGORY, getIsExpressCategory } from '@/core/app-data-model';
import { AppStrings } from '@/core/app-strings';
import type { CategoryRecord, PriceRange, WidgetConfigItem } from '@/core/records/app-init';
import type { BannerItem } from '@/core/records/banner';
import { recordsOf, type Id } from '@/core/records/server-values';
import { toStringSafe } from '@/core/texts';
import { useCategories, useExpressCategories } from '@/state/categories';
import { useActiveExpressStoreIds, useExpressStoreIcon, useIsExpressMode, useIsExpressStoresCombined } from '@/state/stores';

/** With fewer images, the subcategories are shown as a row of buttons instead of a column of images. */
const MIN_IMAGES_FOR_VERTICAL_NAV = 3;

/** An option to filter the products of a category. */
export interface SubCategoryFilter {
  /** Empty for "All". */
  id: string;
  label: string;
  imageUrl: string;
  collection_id?: string;
  /** The fixed products of a category, if it has any. Only set for the categories of an express store. */
  products?: Id[];
  price?: PriceRange;
  isExpressFilter?: boolean;
}

/** The banners of a category screen, and the products that it requests. */
export interface ProductsScreenData {
  categories: Id[];
  pinnedProductsIds: Id[] | null;
  banner?: string;
  subBanner?: string;
  bannerWidgets?: WidgetConfigItem;
  bannerCTA?: BannerItem;
  bannerWithCTA?: BannerItem;
}

export const useCategoryById = (categoryId: Id | undefined): CategoryRecord | undefined =>
  useCategories().find(({ id }) => id === categoryId);

export function canShowVerticalNav(categoryId: Id, category: CategoryRecord | undefined): boolean {
  if (getIsExpressCategory(categoryId)) return true;
  return recordsOf(category?.subcategories).filter((each) => each.image_url).length >= MIN_IMAGES_FOR_VERTICAL_NAV;
}

interface FilterSources {
  categoryId: Id;
  category: CategoryRecord | undefined;
  /** The main categories and those of KLV Daily. */
  categories: CategoryRecord[];
  canFilterExpress: boolean;
  expressIcon: string;
  expressTile: CategoryRecord | undefined;
}

const toExpressEntry = ({ id, label = '', icon, img, collection_id, products, price }: CategoryRecord): SubCategoryFilter => ({
  id: String(id),
  label,
  imageUrl: icon || img || '',
  collection_id,
  products,
  price,
});

/**
 * Returns the filters of a category: "All", express products (if available) and the subcategories. For an express store,
 * returns "All" and the main categories. Returns an empty list if "All" would be the only filter.
 */
export function listSubCategoryFilters(sources: FilterSources): SubCategoryFilter[] {
  const { categoryId, category, categories, canFilterExpress, expressIcon, expressTile } = sources;
  const isExpress = getIsExpressCategory(categoryId);
  const entries = isExpress
    ? categories.filter(({ active, isKlvd, ...each }) => active && !isKlvd && (each.categories || each.products)).map(toExpressEntry)
    : recordsOf(category?.subcategories).map(({ id, label = '', image_url, collection_id, price }) => ({
        id: String(id),
        label,
        imageUrl: image_url || category?.icon || '',
        collection_id,
        price,
      }));

  const isHidden = category?.hide_express_filter && !category.isExpress;
  if (canFilterExpress && !isExpress && !isHidden && !category?.isKlvd)
    entries.unshift({
      id: EXPRESS_SUB_CATEGORY,
      label: AppStrings.products.EXPRESS_PRODUCTS,
      imageUrl: expressIcon,
      collection_id: undefined,
      price: undefined,
    });
  if (!entries.length) return [];

  const whole = isExpress ? expressTile : category;
  const all = { id: '', label: ALL_SUB_CATEGORY_FILTER, imageUrl: whole?.icon || whole?.img || '', isExpressFilter: isExpress };
  return [all, ...entries];
}

export function useSubCategoriesFilters({ categoryId, expressStoreId }: { categoryId: Id; expressStoreId: Id }): SubCategoryFilter[] {
  const tiles = useExpressCategories();
  const isCombined = useIsExpressStoresCombined();
  const hasExpressStore = useActiveExpressStoreIds().length > 0;
  const isExpressMode = useIsExpressMode();
  return listSubCategoryFilters({
    categoryId,
    category: useCategoryById(categoryId),
    categories: useCategories(),
    canFilterExpress: hasExpressStore && !isExpressMode,
    expressIcon: useExpressStoreIcon(),
    expressTile: isCombined ? tiles[0] : tiles.find(({ id }) => String(id) === toStringSafe(expressStoreId)),
  });
}

/**
 * Returns the banners, the pinned products and the catalogue categories of a category. For an express store, returns only the
 * catalogue categories of the selected main category.
 */
export function getProductsScreenData(
  categories: CategoryRecord[],
  { categoryId, subCategoryId }: { categoryId: Id; subCategoryId: string },
): ProductsScreenData {
  if (getIsExpressCategory(categoryId)) {
    const selected = subCategoryId && categories.find(({ id }) => String(id) === subCategoryId);
    return { categories: (selected && selected.categories) || [], pinnedProductsIds: null };
  }
  const category = categories.find(({ id }) => id === categoryId);
  return {
    categories: category?.categories ?? [],
    pinnedProductsIds: category?.pinned_products ?? null,
    banner: category?.banner,
    subBanner: category?.subbanner,
    bannerWidgets: category?.banner_widgets,
    bannerCTA: category?.banner_cta,
    bannerWithCTA: category?.banner_with_cta,
  };
}
export const useGetProductsScreenData = (selected: { categoryId: Id; subCategoryId: string }): ProductsScreenData =>
  getProductsScreenData(useCategories(), selected);
