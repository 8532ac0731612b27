import { useNavigation } from '@react-navigation/native';
import { useCallback, useState } from 'react';

import { productCache } from '@/core/product-cache';
import { ProductService } from '@/core/product-service';
import type { CartItemModel } from '@/core/records/cart';
import type { ProductModel as Product } from '@/core/records/product';
import { useCatalogCacheTime } from '@/features/catalogue/catalogue-config';
import { useCatalogQuery } from '@/features/catalogue/catalogue-query';
import { ProductModel } from '@/features/catalogue/product-model';

interface CartItemProduct {
  /** Always has the `entity_id` of the cart item, so that the stepper changes no other product. */
  product: Product;
  /**
   * False while the catalogue has not returned the product. `product` then has only the ID, name and image of the cart item, and no
   * quantity steps.
   */
  isKnown: boolean;
  isLoading: boolean;
}

/** Loads the product of a cart item, even if the product is hidden or sold out. */
export function useCartItemProduct({ entity_id, icon, name }: CartItemModel): CartItemProduct {
  // Read the URL key only on mount. The response adds it to the cache, and a new key would cause a second request.
  const [urlKey] = useState(() => productCache.getUrlKey(entity_id));
  const cacheTime = useCatalogCacheTime() * 1000;
  const { data, isLoading } = useCatalogQuery(
    { productIds: [entity_id], ...(urlKey && { urlKeys: [urlKey] }) },
    {
      isQueryEnabled: entity_id !== '',
      shouldShowVirtualProducts: true,
      shouldShowHiddenProducts: true,
      showOutOfStockItems: 1,
      shouldCacheProducts: true,
      // Scrolling a long cart unmounts and remounts its cards. Cache their products, so that they are not requested each time.
      cacheTime,
    },
  );
  const record = data?.[0];
  // Unset the unit and the diet mark: the defaults of ProductModel (kilograms, vegetarian) may be wrong for this product.
  const unknown = { ...ProductModel({ entity_id, name, medium_image: icon }), sell_by: '', non_veg: undefined };
  return {
    product: record ? { ...record, entity_id } : unknown,
    isKnown: Boolean(record),
    isLoading,
  };
}

/**
 * Returns the quantity text of a cart item. Unless the product is sold by weight, `getQuantityInfoInCart` multiplies the
 * quantity by the minimum quantity, so divide it first.
 */
export function getQuantityText({ buy_qty }: CartItemModel, product: Product): string {
  const itemQuantityInCart = ProductService.isSoldByWeight(product) ? buy_qty : buy_qty / (product.min_sale_qty || 1);
  return ProductService.getQuantityInfoInCart({ itemQuantityInCart, product });
}

export function useOpenCartItem({ entity_id }: CartItemModel): () => void {
  const navigation = useNavigation();
  return useCallback(() => {
    const urlKey = productCache.getUrlKey(entity_id);
    const params = urlKey ? ({ urlKey, hasUrlKey: 1 } as const) : ({ productId: entity_id, hasUrlKey: 0 } as const);
    navigation.navigate('Product', { ...params, ignoreExpressMode: true });
  }, [navigation, entity_id]);
}
