import type { RecipeConfig } from '@/core/records/app-init';

import { asRecipeResponse, asRecipes, canShowRecipeTab, generateRecipeProductShareUrl, getRecipeImages } from './recipes';

const product = { category_id: [12, '40'] };
const recipeConfig: RecipeConfig = { active: 1, included_categories: ['12'] };

it.each([
  ['shown for a product of an included category', product, recipeConfig, true],
  ['hidden for a product of another category', { category_id: [1] }, recipeConfig, false],
  ['hidden for a product without categories', {}, recipeConfig, false],
  ['hidden if recipes are switched off', product, { ...recipeConfig, active: 0 }, false],
  ['hidden if no category is included', product, { active: 1 }, false],
  ['hidden without a configuration for recipes', product, undefined, false],
])('the recipe tab is %s', (_, shown, config, hasRecipes) => {
  expect(canShowRecipeTab({ product: shown, recipeConfig: config })).toBe(hasRecipes);
});

const tail = 'recipeId=7&city=Navi%20Mumbai&utm_source=recipe-share-btn-ps';
it.each([
  ['the web page of its product', { urlKey: 'salmon' }, `salmon.html?${tail}`],
  ['its blog page', { urlKey: 'salmon', blogURL: 'https://shop.test/blog/curry/' }, `https://shop.test/blog/curry?urlKey=salmon&${tail}`],
  ['the recipe in the app if its product is unknown', { blogURL: 'https://shop.test/blog/curry' }, `mobile/app/recipeDetails/7?${tail}`],
])('a shared recipe links to %s', (_, recipe, link) => {
  expect(generateRecipeProductShareUrl({ ...recipe, city: 'Navi Mumbai', recipeId: '7' }).endsWith(link)).toBe(true);
});

it('a list of recipes is rejected if the titles of all recipes are invalid, but not if only some are', () => {
  expect(asRecipes({ data: [{ id: 7, title: 7 }] })).toBeUndefined();
  expect(
    asRecipes({
      data: [
        { id: 7, title: 'Curry' },
        { id: 8, title: 8 },
        { id: 9, title: null },
      ],
    }),
  ).toEqual({ data: [{ id: 7, title: 'Curry' }, { id: 9 }] });
  expect(asRecipes({ data: null })).toEqual({ data: [] });
});

it.each([{ data: null }, { data: [] }, {}])('a recipe counts as removed, and not as an error, if the response is %j', (response) => {
  expect(asRecipeResponse(response)).toEqual({ data: null });
});

it('the first image of a recipe is the dish', () => {
  expect(getRecipeImages({ title_image: 'dish', images: ['pan', 'plate'] })).toEqual(['dish', 'pan', 'plate']);
  expect(getRecipeImages({ title_image: 'dish' })).toEqual(['dish']);
});
