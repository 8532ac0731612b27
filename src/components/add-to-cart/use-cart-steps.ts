import { useRef } from 'react';

import { Analytics } from '@/analytics/analytics';
import { productCache } from '@/core/product-cache';
import { ProductService } from '@/core/product-service';
import type { ProductModel } from '@/core/records/product';
import { to } from '@/core/result';
import { useLoader } from '@/design-system/loader';
import { useGetCartItemId, useItemQuantityInCart } from '@/state/cart';
import { cartSync, deleteFromCart, updateCart } from '@/state/cart-api';
import { CartModel } from '@/state/cart-model';
import { globalErrorWriteAtom } from '@/state/global-error';
import { runMutation } from '@/state/query-client';
import { store } from '@/state/store';

import { decrease, increase } from './cart-steps';

interface Origin {
  screen?: string;
  analyticsOrigin?: string;
  analyticsSearchKey?: string;
}

/** The shopper has read already that something failed. */
const silentCartSync = { ...cartSync, onError: () => undefined };

/** More and less of a product, one call at a time. */
export function useCartSteps(product: ProductModel, origin: Origin) {
  const productId = String(product.entity_id);
  const quantity = useItemQuantityInCart(productId);
  const cartItemId = useGetCartItemId(productId);
  const { showLoader, hideLoader } = useLoader();
  const isBusy = useRef(false);

  async function run<Answer>(call: () => Promise<Answer>, onStart?: () => void): Promise<Answer | undefined> {
    if (!product.qty_increments || isBusy.current) return undefined;
    onStart?.();
    isBusy.current = true;
    showLoader();
    const [error, answer] = await to(call());
    isBusy.current = false;
    hideLoader();
    if (error) {
      store.set(globalErrorWriteAtom, error);
      // The shop may have done it and only the answer be lost: whoever presses again must not buy twice.
      void to(runMutation(silentCartSync, undefined));
    }
    return error ? undefined : answer;
  }

  /** `onStart` hears only of presses that count. */
  async function increment(onStart?: () => void): Promise<void> {
    const change = { qty: increase(quantity, product), entityId: productId, minSaleQty: product.min_sale_qty, cartItemId };
    const answer = await run(() => updateCart(change), onStart);
    if (!answer) return;
    // The cart finds a product of the sister market by its key.
    if (ProductService.isClmUrlKey(product.url_key)) productCache.cacheItem(product);
    Analytics.trackAddToCart({ product, cart: CartModel(answer), ...origin });
  }

  async function decrement(): Promise<void> {
    const qty = decrease(quantity, product);
    if (qty > 0) {
      await run(() => updateCart({ qty, entityId: productId, cartItemId }));
    } else if (await run(() => deleteFromCart({ entityId: productId, cartItemId }))) {
      Analytics.trackRemoveFromCart({ product });
    }
  }

  return { quantity, increment, decrement };
}
