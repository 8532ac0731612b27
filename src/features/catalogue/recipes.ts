import { queryOptions, useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries } from '@/core/constants';
import type { RecipeConfig } from '@/core/records/app-init';
import type { ProductModel } from '@/core/records/product';
import { asTextOrEmpty, asId, asListOf, asRecord, asText, withValidTitle, orEmptyList } from '@/core/records/readers';
import type { Id } from '@/core/records/server-values';

/** Title, image and author of a recipe that a customer has sent in. */
export interface RecipeHeading {
  title?: string;
  title_image?: string;
  customer_name?: string;
  customer_created_at?: string;
}
export interface RecipeEntry extends RecipeHeading {
  id: Id;
}
export interface Recipe extends RecipeHeading {
  images?: string[];
  description?: string;
  ingredients?: string;
  cooking_instructions?: string;
  /** The IDs of the products that the recipe needs. */
  ingredient_ids?: Id[];
  blog_url?: string;
}

const STALE_TIME_MS = 5 * 60_000;
const heading = { title: asText, title_image: asText, customer_name: asText, customer_created_at: asText };
const asRecipe = withValidTitle(
  asRecord<Recipe>({
    ...heading,
    images: asListOf(asText),
    description: asText,
    ingredients: asText,
    cooking_instructions: asText,
    ingredient_ids: asListOf(asId),
    blog_url: asText,
  }),
);
const asRecipeEntry = withValidTitle(asRecord<RecipeEntry>({ id: asId, ...heading }, ['id']));
export const asRecipes = asRecord({ data: orEmptyList(asListOf(asRecipeEntry)) }, ['data']);
// If a recipe was removed, the response may contain no data or an empty list.
const isNone = (value: unknown) => value === undefined || value === null || (Array.isArray(value) && !value.length);
export const asRecipeResponse = asRecord({ data: (value) => (isNone(value) ? null : asRecipe(value)) }, ['data']);
const asTerms = asRecord({ terms: (value) => asTextOrEmpty(value) || undefined }, ['terms']);

export const useRecipeListQuery = (productId: Id) =>
  useQuery({
    queryKey: [Queries.RECIPE_LIST, productId],
    queryFn: async () => {
      const params = { product_id: productId };
      return (await Api.get({ baseURL: apiEndpoints.getRecipeUrl(), endpoint: '/getRecipes', params, read: asRecipes })).data;
    },
    staleTime: STALE_TIME_MS,
    gcTime: STALE_TIME_MS,
  });

/** `data` is null if the response contains no recipe. */
export const useRecipeDetailsQuery = (recipeId: Id) =>
  useQuery({
    queryKey: [Queries.RECIPE_BY_ID, recipeId],
    queryFn: async () => {
      const params = { id: recipeId };
      return (await Api.get({ baseURL: apiEndpoints.getRecipeUrl(), endpoint: '/getRecipeById', params, read: asRecipeResponse })).data;
    },
    // A recipe that was removed may be published again, so refetch it.
    staleTime: ({ state }) => (state.data ? Infinity : 0),
    gcTime: Infinity,
  });

/** Query options to fetch the terms for publishing recipes. */
export const recipeTerms = (storeId: Id) =>
  queryOptions({
    queryKey: [Queries.RECIPE_TERMS, storeId],
    queryFn: async () => {
      const params = { store_id: storeId };
      return (await Api.get({ baseURL: apiEndpoints.getRecipeUrl(), endpoint: '/getTerms', params, read: asTerms })).terms;
    },
    staleTime: Infinity,
    gcTime: Infinity,
  });

export function canShowRecipeTab({
  product,
  recipeConfig,
}: {
  product: Pick<ProductModel, 'category_id'>;
  recipeConfig?: RecipeConfig;
}): boolean {
  if (!recipeConfig?.active || !recipeConfig.included_categories) return false;
  const included = new Set(recipeConfig.included_categories.map(String));
  return (product.category_id ?? []).some((id) => included.has(String(id)));
}

interface SharedRecipe {
  urlKey?: string;
  city: string;
  recipeId: Id;
  blogURL?: string;
}

/** Returns the link to share a recipe. If the product is unknown, it opens the recipe in the app, not a blog or product page. */
export function generateRecipeProductShareUrl({ urlKey, city, recipeId, blogURL }: SharedRecipe): string {
  const query = { recipeId, city, utm_source: 'recipe-share-btn-ps' };
  const site = apiEndpoints.getWebsiteUrl();
  if (!urlKey) return `${site}mobile/app/recipeDetails/${encodeURIComponent(recipeId)}?${Api.formatPostData(query)}`;
  if (blogURL) return `${blogURL.replace(/\/$/, '')}?${Api.formatPostData({ urlKey, ...query })}`;
  return `${site}${urlKey}.html?${Api.formatPostData(query)}`;
}

/** Returns all images of a recipe, starting with the dish. */
export const getRecipeImages = ({ title_image: dish = '', images = [] }: Recipe): string[] => [dish, ...images].filter(Boolean);
