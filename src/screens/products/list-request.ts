import { DEAL_OF_THE_DAY, EXPRESS_SUB_CATEGORY, getIsExpressCategory } from '@/core/app-data-model';
import type { CategoryRecord, PriceRange } from '@/core/records/app-init';
import { recordsOf, type Id } from '@/core/records/server-values';
import type { ProductsScreenData, SubCategoryFilter } from '@/features/catalogue/category-list';

interface Choice {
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

interface ListRequest {
  categoryIds?: Id[];
  productIds: Id[];
  pinnedProductsIds: Id[] | null;
  priceRange?: PriceRange;
  /** A fixed list has no kinds to choose from. */
  isFixed: boolean;
}

/** Quick delivery is offered among the kinds, and is none. */
const isKind = (subCategoryId: string): boolean => subCategoryId !== '' && subCategoryId !== EXPRESS_SUB_CATEGORY;

function getCollection({ collection, ownCollection, category, subCategoryId }: Choice): Id[] {
  // A category may have nothing but its collection.
  const hasMore = isKind(subCategoryId) || category?.categories?.length || category?.products?.length;
  return collection.length || hasMore ? collection : ownCollection;
}

function getFixedProducts({ categoryId, category, dealProducts }: Choice): Id[] | undefined {
  if (categoryId === DEAL_OF_THE_DAY && dealProducts) return dealProducts;
  return category?.products?.length ? category.products : undefined;
}

function getPriceRange({ categoryId, category, filter, subCategoryId }: Choice): PriceRange | undefined {
  if (getIsExpressCategory(categoryId)) return filter?.price ?? category?.price;
  const kind = isKind(subCategoryId) && recordsOf(category?.subcategories).find(({ id }) => String(id) === subCategoryId);
  return (kind ? kind.price : undefined) ?? category?.price;
}

function getCategoryIds({ categoryId, subCategoryId, screenData }: Choice): Id[] | undefined {
  if (getIsExpressCategory(categoryId)) return subCategoryId === '' ? undefined : screenData.categories;
  return isKind(subCategoryId) ? [Number(subCategoryId)] : screenData.categories;
}

/** What a list asks the catalogue for: a collection, the products that the shop has chosen, or all of its categories. */
export function getListRequest(choice: Choice): ListRequest {
  const { categoryId, filter, screenData } = choice;
  const collection = getCollection(choice);
  const fixedProducts = getFixedProducts(choice);
  const request = {
    productIds: [],
    pinnedProductsIds: collection.length ? null : screenData.pinnedProductsIds,
    priceRange: getPriceRange(choice),
    isFixed: fixedProducts !== undefined,
  };
  if (collection.length) return { ...request, productIds: collection };
  if (fixedProducts) return { ...request, productIds: fixedProducts };
  const expressProducts = getIsExpressCategory(categoryId) && !screenData.categories.length ? filter?.products : undefined;
  if (expressProducts?.length) return { ...request, productIds: expressProducts };
  return { ...request, categoryIds: getCategoryIds(choice) };
}
