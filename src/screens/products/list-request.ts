import { DEAL_OF_THE_DAY, EXPRESS_SUB_CATEGORY, getIsExpressCategory } from '@/core/app-data-model';
import type { CategoryRecord, PriceRange } from '@/core/records/app-init';
import { recordsOf, type Id } from '@/core/records/server-values';
import type { ProductsScreenData, SubCategoryFilter } from '@/features/catalogue/category-list';

interface Choice {
  categoryId: Id;
  category: CategoryRecord | undefined;
  /** The selected filter, or undefined for "All". */
  filter: SubCategoryFilter | undefined;
  subCategoryId: string;
  screenData: ProductsScreenData;
  /** Products of the collection in the route params. */
  collection: Id[];
  /** Products of the collection that belongs to the category. */
  categoryCollection: Id[];
  /** Products of the deal of the day, if there is one. */
  dealProducts: Id[] | null | undefined;
}

interface ListRequest {
  categoryIds?: Id[];
  productIds: Id[];
  pinnedProductsIds: Id[] | null;
  priceRange?: PriceRange;
  /** True if the category has a fixed list of products. The subcategory filters are then hidden. */
  isFixed: boolean;
}

/** Returns whether a subcategory is selected. The filter for express products also has an ID, but is not a subcategory. */
const isSubcategory = (subCategoryId: string): boolean => subCategoryId !== '' && subCategoryId !== EXPRESS_SUB_CATEGORY;

function getCollection({ collection, categoryCollection, category, subCategoryId }: Choice): Id[] {
  // Use the collection of the category only if the category has nothing else to show.
  const hasOtherProducts = isSubcategory(subCategoryId) || category?.categories?.length || category?.products?.length;
  return collection.length || hasOtherProducts ? collection : categoryCollection;
}

function getFixedProducts({ categoryId, category, dealProducts }: Choice): Id[] | undefined {
  if (categoryId === DEAL_OF_THE_DAY && dealProducts) return dealProducts;
  return category?.products?.length ? category.products : undefined;
}

function getPriceRange({ categoryId, category, filter, subCategoryId }: Choice): PriceRange | undefined {
  if (getIsExpressCategory(categoryId)) return filter?.price ?? category?.price;
  const subcategory = isSubcategory(subCategoryId) && recordsOf(category?.subcategories).find(({ id }) => String(id) === subCategoryId);
  return (subcategory ? subcategory.price : undefined) ?? category?.price;
}

function getCategoryIds({ categoryId, subCategoryId, screenData }: Choice): Id[] | undefined {
  if (getIsExpressCategory(categoryId)) return subCategoryId === '' ? undefined : screenData.categories;
  return isSubcategory(subCategoryId) ? [Number(subCategoryId)] : screenData.categories;
}

/** Returns the products or categories to request from the catalogue. Neither is set for the list of all express products. */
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
