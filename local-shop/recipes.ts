import { recipeTerms } from './data/account-texts';
import { recipes } from './data/recipes';
import { productAddress } from './pictures/addresses';
import { queryOf, Refusal } from './requests';
import { originOf, type ShopApp } from './session';

export function recipeRoutes(app: ShopApp) {
  app.get('/xmlconnect/recipe/getRecipes', (c) => {
    const { product_id: product } = queryOf(c, ['product_id']);
    const data = recipes
      .filter((recipe) => recipe.product === product)
      .map(({ id, title, by, date }) => ({
        id, title, title_image: productAddress(originOf(c), product), customer_name: by, customer_created_at: date,
      }));
    return c.json({ data });
  });

  app.get('/xmlconnect/recipe/getRecipeById', (c) => {
    const { id } = queryOf(c, ['id']);
    const recipe = recipes.find((each) => each.id === id);
    if (!recipe) throw new Refusal('This recipe is gone');
    const picture = productAddress(originOf(c), recipe.product);
    return c.json({
      data: {
        title: recipe.title, title_image: picture, images: [picture], customer_name: recipe.by, customer_created_at: recipe.date,
        description: recipe.description, ingredients: recipe.ingredients, cooking_instructions: recipe.steps, ingredient_ids: recipe.buy, blog_url: '',
      },
    });
  });

  app.get('/xmlconnect/recipe/getTerms', (c) => {
    queryOf(c, ['store_id']);
    return c.json({ terms: recipeTerms });
  });
}
