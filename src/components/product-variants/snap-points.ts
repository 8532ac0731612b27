import type { ProductModel } from '@/core/records/product';

const HIGHEST = 85;
const LOWEST = 20;
const PER_VARIANT = 19;
const PER_VARIANT_ABOVE_TABS = 19.5;

export const getNumberOfVariants = ({ hasChildren, available_children }: ProductModel): number =>
  hasChildren ? available_children.length : 0;

/** Returns the snap points of the sheet: one that fits the variants, and the maximum. The Set removes a duplicate snap point. */
export function getSnapPoints(product: ProductModel, hasBottomTabs: boolean): string[] {
  const wanted = getNumberOfVariants(product) * (hasBottomTabs ? PER_VARIANT_ABOVE_TABS : PER_VARIANT);
  const first = Math.min(HIGHEST, Math.max(wanted, LOWEST));
  return [...new Set([`${first}%`, `${HIGHEST}%`])];
}
