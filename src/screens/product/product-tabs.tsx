import { DescriptionTabs, WebViewTab } from '@/components/product-description/description-tabs';
import { AppStrings } from '@/core/app-strings';
import type { ProductModel } from '@/core/records/product';
import type { Tab } from '@/design-system/tabs';
import { canShowRecipeTab } from '@/features/catalogue/recipes';
import { useRecipeConfig } from '@/state/app-init';

import { CustomizeTab, type CustomizeTabProps } from './customize-tab';
import { RecipeTab } from './recipe-tab';

const { CUSTOMIZE, ABOUT, COOKING_INSTRUCTIONS, RECIPE } = AppStrings.product;
const RECIPE_TAB = 'tab-3-Recipe';

/** Returns the description. Cuts it off at the cooking instructions if they have their own tab. */
function getAboutBody({
  short_description: description,
  cooking_instruction: cooking,
}: Pick<ProductModel, 'short_description' | 'cooking_instruction'>): string {
  const body = `<div>${description}</div>`;
  const repeated = cooking ? body.toLowerCase().indexOf('<b>cooking instruction') : -1;
  return repeated < 0 ? body : body.slice(0, repeated);
}

interface ProductTabsProps extends CustomizeTabProps {
  product: ProductModel;
  /** The recipe to open, from a deep link. */
  recipeId?: string;
}

export function ProductTabs({ product, recipeId, ...customize }: ProductTabsProps) {
  const recipeConfig = useRecipeConfig();
  const hasRecipes = canShowRecipeTab({ product, recipeConfig });
  const tabs: Tab[] = [];
  if (customize.products.length) tabs.push({ id: 'tab-1-Customize', name: CUSTOMIZE, component: <CustomizeTab {...customize} /> });
  if (product.short_description) tabs.push({ id: 'tab-1-About', name: ABOUT, component: <WebViewTab body={getAboutBody(product)} /> });
  if (product.cooking_instruction) {
    const component = <WebViewTab body={`<div>${product.cooking_instruction}</div>`} />;
    tabs.push({ id: 'tab-2-Cooking-Instructions', name: COOKING_INSTRUCTIONS, component });
  }
  if (hasRecipes) {
    const component = <RecipeTab productId={product.entity_id} urlKey={product.url_key} paramsRecipeId={recipeId} />;
    tabs.push({ id: RECIPE_TAB, name: RECIPE, component });
  }
  return <DescriptionTabs key={recipeId} tabs={tabs} activeTab={hasRecipes && recipeId ? RECIPE_TAB : undefined} />;
}
