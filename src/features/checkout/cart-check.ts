import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { showErrorToast } from '@/design-system/toasts';
import { getCartMutation } from '@/features/cart/cart-api';
import { runMutation } from '@/state/query-client';

import type { Run } from './run-while-wanted';

/**
 * Reads the cart anew for the place that the order goes to. Gives whether it can still be ordered; if not,
 * the shopper has read why.
 */
export async function canCartBeOrdered(run: Run = runMutation): Promise<boolean> {
  const [error, cart] = await to(run(getCartMutation));
  if (!error && cart.itemCount > 0 && !cart.errorMessage) return true;
  showErrorToast(error ? { error } : { message: cart.errorMessage || AppStrings.cart.CART_IS_EMPTY });
  return false;
}
