import type { ProductModel } from './records/product';
import type { Id } from './records/server-values';

interface CachedProduct extends Pick<
  ProductModel,
  | 'category_type'
  | 'medium_image'
  | 'url_key'
  | 'name'
  | 'subtitle'
  | 'short_description'
  | 'cooking_instruction'
  | 'spice_level'
  | 'name_alias'
  | 'size'
> {
  /** The fields `name_<language>` from the server. */
  localizedNames: Record<string, string>;
}

/** Caches display fields of products, because cart and order items don't contain all of them. */
export class ProductCache {
  productsMap: Readonly<Record<string, CachedProduct>> = {};

  cacheItem(product: ProductModel | null | undefined): void {
    if (!product) return;
    const localizedNames = Object.fromEntries(
      Object.entries(product).filter(([field]) => field.startsWith('name_') && field !== 'name_alias'),
    );
    this.productsMap = {
      ...this.productsMap,
      [product.entity_id]: {
        category_type: product.category_type,
        medium_image: product.medium_image,
        url_key: product.own_url_key || product.url_key,
        name: product.name,
        subtitle: product.subtitle,
        short_description: product.short_description,
        cooking_instruction: product.cooking_instruction,
        spice_level: product.spice_level,
        name_alias: product.name_alias,
        size: product.size,
        localizedNames,
      },
    };
  }

  getItem(productId: Id): CachedProduct | null {
    const item = this.productsMap[productId];
    return item ? { ...item, localizedNames: { ...item.localizedNames } } : null;
  }

  getUrlKey(productId: Id): string | undefined {
    return this.productsMap[productId]?.url_key;
  }
}

export const productCache = new ProductCache();
