import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { showErrorToast } from '@/design-system/toasts';
import { getCartMutation } from '@/features/cart/cart-api';
import { runMutation } from '@/state/query-client';

import type { Run } from './run-abortable';

/** Refetches the cart and returns whether it can still be ordered. If not, shows the reason in a toast. */
export async function refetchAndCheckCart(run: Run = runMutation): Promise<boolean> {
  const [error, cart] = await to(run(getCartMutation));
  if (!error && cart.itemCount > 0 && !cart.errorMessage) return true;
  showErrorToast(error ? { error } : { message: cart.errorMessage || AppStrings.cart.CART_IS_EMPTY });
  return false;
}
