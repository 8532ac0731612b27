import { DEAL_OF_THE_DAY, EXPRESS_SUB_CATEGORY, getIsExpressCategory } from '@/core/app-data-model';
import type { CategoryRecord, PriceRange } from '@/core/records/app-init';
import { recordsOf, type Id } from '@/core/records/server-values';
import type { ProductsScreenData, SubCategoryFilter } from '@/features/catalogue/category-list';

interface Chosen {
  categoryId: Id;
  category: CategoryRecord | undefined;
  /** The chosen filter; none stands for "All". */
  filter: SubCategoryFilter | undefined;
  subCategoryId: string;
  screenData: ProductsScreenData;
  /** The products of the collections that the route and the category name. */
  collection: Id[];
  ownCollection: Id[];
  /** Today's offers, once the shop has any. */
  dealProducts: Id[] | null | undefined;
}

interface ListQuery {
  categoryIds?: Id[];
  productIds: Id[];
  pinnedProductsIds: Id[] | null;
  priceRange?: PriceRange;
  /** A fixed list has no kinds to choose from. */
  isFixed: boolean;
}

/** What a list asks the catalogue for. */
export function getListQuery(chosen: Chosen): ListQuery {
  const { categoryId, category, filter, subCategoryId, screenData, dealProducts } = chosen;
  const isExpress = getIsExpressCategory(categoryId);
  const isKind = subCategoryId !== '' && subCategoryId !== EXPRESS_SUB_CATEGORY;
  const kind = isKind ? recordsOf(category?.subcategories).find(({ id }) => String(id) === subCategoryId) : undefined;
  const priceRange = (isExpress ? filter?.price : kind?.price) ?? category?.price;
  // A category may have nothing but its collection.
  const hasMore = isKind || category?.categories?.length || category?.products?.length;
  const collection = chosen.collection.length || hasMore ? chosen.collection : chosen.ownCollection;
  const pinnedProductsIds = collection.length ? null : screenData.pinnedProductsIds;

  const fixed = categoryId === DEAL_OF_THE_DAY && dealProducts ? dealProducts : category?.products?.length ? category.products : undefined;
  if (collection.length) return { productIds: collection, pinnedProductsIds, priceRange, isFixed: fixed !== undefined };
  if (fixed) return { productIds: fixed, pinnedProductsIds, priceRange, isFixed: true };
  if (isExpress && !screenData.categories.length && filter?.products?.length)
    return { productIds: filter.products, pinnedProductsIds, priceRange, isFixed: false };

  const isWholeExpress = isExpress && subCategoryId === '';
  const categoryIds = isWholeExpress ? undefined : !isExpress && isKind ? [Number(subCategoryId)] : screenData.categories;
  return { categoryIds, productIds: [], pinnedProductsIds, priceRange, isFixed: false };
}
