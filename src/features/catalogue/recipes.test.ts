import type { RecipeConfig } from '@/core/records/app-init';

import { asRecipeAnswer, asRecipes, canShowRecipeTab, generateRecipeProductShareUrl, getRecipeImages } from './recipes';

const product = { category_id: [12, '40'] };
const recipeConfig: RecipeConfig = { active: 1, included_categories: ['12'] };

it.each([
  ['of an included category', product, recipeConfig, true],
  ['of another one', { category_id: [1] }, recipeConfig, false],
  ['without categories', {}, recipeConfig, false],
  ['while recipes are off', product, { ...recipeConfig, active: 0 }, false],
  ['when no category is included', product, { active: 1 }, false],
  ['of a shop without recipes', product, undefined, false],
])('recipe tab of a product %s', (_, shown, config, hasRecipes) => {
  expect(canShowRecipeTab({ product: shown, recipeConfig: config })).toBe(hasRecipes);
});

const tail = 'recipeId=7&city=Navi%20Mumbai&utm_source=recipe-share-btn-ps';
it.each([
  ['its product', { urlKey: 'salmon' }, `salmon.html?${tail}`],
  [
    'its page in the blog',
    { urlKey: 'salmon', blogURL: 'https://shop.test/blog/curry/' },
    `https://shop.test/blog/curry?urlKey=salmon&${tail}`,
  ],
  ['itself when it was opened by a link', { blogURL: 'https://shop.test/blog/curry' }, `mobile/app/recipeDetails/7?${tail}`],
])('a shared recipe links to %s', (_, recipe, link) => {
  expect(generateRecipeProductShareUrl({ ...recipe, city: 'Navi Mumbai', recipeId: '7' }).endsWith(link)).toBe(true);
});

it('recipes without any readable title are an error, so that they are fetched again', () => {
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

it.each([{ data: null }, { data: [] }, {}])('a recipe that was removed is null and not an error: %j', (answer) => {
  expect(asRecipeAnswer(answer)).toEqual({ data: null });
});

it('the picture of the dish comes before the other pictures', () => {
  expect(getRecipeImages({ title_image: 'dish', images: ['pan', 'plate'] })).toEqual(['dish', 'pan', 'plate']);
  expect(getRecipeImages({ title_image: 'dish' })).toEqual(['dish']);
});
