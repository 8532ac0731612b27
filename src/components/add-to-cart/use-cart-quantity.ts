import { Analytics } from '@/analytics/analytics';
import { productCache } from '@/core/product-cache';
import { ProductService } from '@/core/product-service';
import type { CartItemModel } from '@/core/records/cart';
import type { ProductModel } from '@/core/records/product';
import { deleteFromCart, updateCart } from '@/features/cart/cart-api';
import { CartModel } from '@/features/cart/cart-model';
import { changeCart } from '@/features/cart/change-cart';
import { useGetCartItemId, useItemQuantityInCart } from '@/state/cart';

import { decrease, increase } from './cart-quantity';

interface Origin {
  screen?: string;
  analyticsOrigin?: string;
  analyticsSearchKey?: string;
}

/**
 * Returns the quantity of a product in the cart, and functions to change it. The functions do nothing while another cart change is
 * running, or before the quantity step of the product is known.
 */
export function useCartQuantity(product: ProductModel, origin: Origin, cartItem?: CartItemModel) {
  const productId = String(product.entity_id);
  const firstCartItem = { buy_qty: useItemQuantityInCart(productId), cart_item_id: useGetCartItemId(productId) };
  const { buy_qty: quantity, cart_item_id: cartItemId } = cartItem ?? firstCartItem;

  /** Calls `onStart` when the change starts, but not if the tap is ignored. */
  async function incrementQuantity(onStart?: () => void): Promise<void> {
    if (!product.qty_increments) return;
    const change = { qty: increase(quantity, product), entityId: productId, minSaleQty: product.min_sale_qty, cartItemId };
    const response = await changeCart(() => {
      onStart?.();
      return updateCart(change);
    });
    if (!response) return;
    // The cart screen reads the URL keys of Corlane Market products from this cache, to request these products.
    if (ProductService.isClmUrlKey(product.url_key)) productCache.cacheItem(product);
    Analytics.trackAddToCart({ product, cart: CartModel(response), ...origin });
  }

  async function decrementQuantity(): Promise<void> {
    if (!product.qty_increments) return;
    const qty = decrease(quantity, product);
    if (qty > 0) {
      await changeCart(() => updateCart({ qty, entityId: productId, cartItemId }));
    } else if (await changeCart(() => deleteFromCart({ entityId: productId, cartItemId }))) {
      Analytics.trackRemoveFromCart({ product });
    }
  }

  return { quantity, incrementQuantity, decrementQuantity };
}
