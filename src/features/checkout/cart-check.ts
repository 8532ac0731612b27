import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { showErrorToast } from '@/design-system/toasts';
import { getCartMutation } from '@/features/cart/cart-api';
import { runMutation } from '@/state/query-client';

import type { Run } from './run-abortable';

/** Refetches the cart for the new delivery address. Returns whether it can still be ordered; if not, shows the reason. */
export async function canCartBeOrdered(run: Run = runMutation): Promise<boolean> {
  const [error, cart] = await to(run(getCartMutation));
  if (!error && cart.itemCount > 0 && !cart.errorMessage) return true;
  showErrorToast(error ? { error } : { message: cart.errorMessage || AppStrings.cart.CART_IS_EMPTY });
  return false;
}
