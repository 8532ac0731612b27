import type { ProductModel } from '@/core/records/product';

const MAX_PERCENT = 85;
const MIN_PERCENT = 20;
const PERCENT_PER_VARIANT = 19;
/** Above bottom tabs, the sheet has less space, so each variant takes a larger part of it. */
const PERCENT_PER_VARIANT_ABOVE_TABS = 19.5;

export const getNumberOfVariants = ({ hasChildren, available_children }: ProductModel): number =>
  hasChildren ? available_children.length : 0;

/** Returns the snap points of the sheet: one that depends on the number of variants, and the maximum. The Set removes a duplicate. */
export function getSnapPoints(product: ProductModel, hasBottomTabs: boolean): string[] {
  const wanted = getNumberOfVariants(product) * (hasBottomTabs ? PERCENT_PER_VARIANT_ABOVE_TABS : PERCENT_PER_VARIANT);
  const first = Math.min(MAX_PERCENT, Math.max(wanted, MIN_PERCENT));
  return [...new Set([`${first}%`, `${MAX_PERCENT}%`])];
}
