/*
 * Serves the recipe tab from fixed data: settings, the recipes of a product, one full recipe and
 * the terms. The list and the full recipe share their summary fields, which use the first photo as
 * title image. Each route reads its query through the strict check in queryOf, so a missing or
 * unknown parameter is rejected before any lookup.
 */
import { recipeTerms } from './data/account-texts';
import { recipes, type RecipeData } from './data/recipes';
import { photoUrl } from './pictures/image-urls';
import { ErrorResponse, queryOf } from './requests';
import { originOf, type ShopApp } from './session';

/**
 * For example, "ul" with Salt and Oil gives <ul><li>Salt</li><li>Oil</li></ul>. No items give an
 * empty list element.
 */
const htmlList = (tag: 'ul' | 'ol', items: string[]) => `<${tag}>${items.map((item) => `<li>${item}</li>`).join('')}</${tag}>`;

/** Returns the fields that the list of recipes and a recipe have in common. */
const recipeSummary = (origin: string, { title, photos: [dish = ''], author, date }: RecipeData) => ({
  title,
  title_image: photoUrl(origin, dish),
  customer_name: author,
  customer_created_at: date,
});

/** Returns the settings of the recipe tab and the recipe screen. */
export const recipeConfig = (origin: string) => ({
  active: 1,
  included_categories: ['41', '43', '51', '61'],
  accent_color: '#3C8031',
  form_mail: 'recipes@kelvaro.test',
  recipe_info_template: '<p>Send your recipe and a photo of the dish to <b><mail></b>.</p>',
  offer_text: 'Get Kelcoins if we publish your recipe',
  terms_text: '<u>Terms &amp; Conditions</u>',
  empty_recipe_text: '<p>There are no recipes for this product yet.</p>',
  empty_recipe_image: photoUrl(origin, 'spices'),
  empty_offer_text: '<p>Be the first to send one, and get Kelcoins.</p>',
  share_template: 'Shall we cook this tonight?',
});

export function recipeRoutes(app: ShopApp) {
  app.get('/xmlconnect/recipe/getRecipes', (c) => {
    const { product_id: product } = queryOf(c, ['product_id']);
    // A product without recipes gets an empty list, not an error.
    return c.json({
      data: recipes
        .filter((recipe) => recipe.productId === product)
        .map((recipe) => ({ id: recipe.id, ...recipeSummary(originOf(c), recipe) })),
    });
  });

  app.get('/xmlconnect/recipe/getRecipeById', (c) => {
    const { id } = queryOf(c, ['id']);
    const recipe = recipes.find((each) => each.id === id);
    // Sent with status 200, so that the app shows this message to the customer.
    if (!recipe) throw new ErrorResponse('This recipe is no longer available');
    // The first photo is already the title image, so the other images start at the second. A
    // recipe with one photo has an empty list here.
    return c.json({
      data: {
        ...recipeSummary(originOf(c), recipe),
        images: recipe.photos.slice(1).map((photo) => photoUrl(originOf(c), photo)),
        description: `<p>${recipe.description}</p>`,
        ingredients: htmlList('ul', recipe.ingredients),
        cooking_instructions: htmlList('ol', recipe.steps),
        ingredient_ids: recipe.ingredientIds,
        blog_url: '',
      },
    });
  });

  app.get('/xmlconnect/recipe/getTerms', (c) => {
    // The result isn't needed, but the call rejects a request without a store ID and marks the
    // query as read, so that unreadQuery returns an empty string.
    queryOf(c, ['store_id']);
    return c.json({ terms: recipeTerms });
  });
}
