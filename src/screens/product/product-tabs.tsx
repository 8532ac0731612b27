import { DescriptionTabs, WebViewTab } from '@/components/product-description/description-tabs';
import { AppStrings } from '@/core/app-strings';
import type { ProductModel } from '@/core/records/product';
import type { Tab } from '@/design-system/tabs';

import { CustomizeTab, type CustomizeTabProps } from './customize-tab';

const { CUSTOMIZE, ABOUT, COOKING_INSTRUCTIONS } = AppStrings.product;

/** A description that repeats the cooking instructions ends before them: they have a tab of their own. */
export function getAboutBody({ short_description: description, cooking_instruction: cooking }: Pick<ProductModel, 'short_description' | 'cooking_instruction'>): string {
  const body = `<div>${description}</div>`;
  const repeated = cooking ? body.toLowerCase().indexOf('<b>cooking instruction') : -1;
  return repeated < 0 ? body : body.slice(0, repeated);
}

interface ProductTabsProps extends CustomizeTabProps {
  product: ProductModel;
}

export function ProductTabs({ product, ...customize }: ProductTabsProps) {
  const tabs: Tab[] = [];
  if (customize.products.length)
    tabs.push({ id: 'tab-1-Customize', name: CUSTOMIZE, component: <CustomizeTab {...customize} /> });
  if (product.short_description)
    tabs.push({ id: 'tab-1-About', name: ABOUT, component: <WebViewTab body={getAboutBody(product)} /> });
  if (product.cooking_instruction) {
    const component = <WebViewTab body={`<div>${product.cooking_instruction}</div>`} />;
    tabs.push({ id: 'tab-2-Cooking-Instructions', name: COOKING_INSTRUCTIONS, component });
  }
  return <DescriptionTabs tabs={tabs} />;
}
