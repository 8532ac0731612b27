import { ProductType, type ProductModel } from './records/product';

/**
 * Removes duplicates from a list of products. By default, also removes sold-out products, and hidden products that are
 * configurable or have variants. A configurable variant in the list replaces its parent if it is the only available variant.
 */
export function filterOutOfStockAndDuplicateProducts(
  products: readonly ProductModel[] | null | undefined,
  showHidden = false,
  showOutOfStock = false,
): ProductModel[] {
  const variants = new Map<string, ProductModel>();
  for (const product of products ?? []) {
    if (product.type_id === ProductType.CONFIGURABLE) variants.set(String(product.entity_id), product);
    if (product.original_entity_id) variants.set(String(product.original_entity_id), product);
  }

  const shownIds = new Set<string>();
  const shown: ProductModel[] = [];
  const show = (product: ProductModel) => {
    if (shownIds.has(String(product.entity_id))) return;
    shown.push(product);
    shownIds.add(String(product.entity_id));
    if (product.original_entity_id) shownIds.add(String(product.original_entity_id));
  };

  for (const product of products ?? []) {
    if (!product.in_stock && !showOutOfStock) continue;
    const isParent = product.type_id === ProductType.CONFIGURABLE || product.hasChildren;
    if (isParent && !product.visible_on_homepage && !showHidden) continue;

    const [variantId, ...others] = product.available_children ?? [];
    const isReplaced = product.type_id === ProductType.SIMPLE && variantId !== undefined && !others.length;
    const variant = isReplaced ? variants.get(String(variantId)) : undefined;
    if (!variant) show(product);
    else if (!shownIds.has(String(variantId))) show(variant);
  }
  return shown;
}
