import { useNavigation } from '@react-navigation/native';
import { useCallback, useState } from 'react';

import { productCache } from '@/core/product-cache';
import { ProductService } from '@/core/product-service';
import type { CartItemModel } from '@/core/records/cart';
import type { ProductModel as Product } from '@/core/records/product';
import { useCatalogCacheTime } from '@/features/catalogue/catalogue-config';
import { useCatalogQuery } from '@/features/catalogue/catalogue-query';
import { ProductModel } from '@/features/catalogue/product-model';

interface LineProduct {
  /** Always named by the line's own id: the stepper must change this line, and no other. */
  product: Product;
  /** Without the catalogue's record only what the line tells is known, and no step of its quantity. */
  isKnown: boolean;
  isLoading: boolean;
}

/** The product of a line, also when it is hidden or sold out. */
export function useLineProduct({ entity_id, icon, name }: CartItemModel): LineProduct {
  // What the answer adds to the cache must not ask again.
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
      // Cards come and go as a long cart is scrolled.
      cacheTime,
    },
  );
  const record = data?.[0];
  // Neither a unit nor a diet mark: a pack isn't sold by the kilogram, nor is chicken vegetarian.
  const unknown = { ...ProductModel({ entity_id, name, medium_image: icon }), sell_by: '', non_veg: undefined };
  return {
    product: record ? { ...record, entity_id } : unknown,
    isKnown: Boolean(record),
    isLoading,
  };
}

/** The quantity in words, counted as the stepper beside it does: the rule for packs takes sales, not pieces. */
export function getQuantityText({ buy_qty }: CartItemModel, product: Product): string {
  const itemQuantityInCart = ProductService.isSoldByWeight(product) ? buy_qty : buy_qty / (product.min_sale_qty || 1);
  return ProductService.getQuantityInfoInCart({ itemQuantityInCart, product });
}

export function useOpenLine({ entity_id }: CartItemModel): () => void {
  const navigation = useNavigation();
  return useCallback(() => {
    const urlKey = productCache.getUrlKey(entity_id);
    const wanted = urlKey ? ({ urlKey, hasUrlKey: 1 } as const) : ({ productId: entity_id, hasUrlKey: 0 } as const);
    navigation.navigate('Product', { ...wanted, ignoreExpressMode: true });
  }, [navigation, entity_id]);
}
