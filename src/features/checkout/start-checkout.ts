import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { GlobalError } from '@/core/errors';
import type { CartModel } from '@/core/records/cart';
import { to } from '@/core/result';
import { showErrorToast } from '@/design-system/toasts';
import { getCartMutation } from '@/features/cart/cart-api';
import { cartReadAtom } from '@/state/cart';
import { globalErrorWriteAtom } from '@/state/global-error';

import { initiateCheckout, type CheckoutStart } from './initiate-checkout';
import { runAbortableWithLoader, type Run } from './run-abortable';

const { CHECKOUT, CART_IS_EMPTY } = AppStrings.cart;

/** If the cart can't be ordered, shows the reason and returns true. */
function showCartProblem({ errorMessage, itemCount }: CartModel): boolean {
  if (errorMessage) store.set(globalErrorWriteAtom, new GlobalError({ title: CHECKOUT, message: errorMessage }));
  else if (itemCount <= 0) showErrorToast({ message: CART_IS_EMPTY });
  return Boolean(errorMessage) || itemCount <= 0;
}

/**
 * Returns the cart. If it can't be loaded or ordered, shows the reason and returns null. Refetches the cart first, because
 * items may have sold out or changed their price. If the customer has just signed in, a cart that is already loaded isn't
 * refetched.
 */
async function getCartOrShowError(run: Run, hasSignedIn: boolean): Promise<CartModel | null> {
  const known = hasSignedIn && store.get(cartReadAtom);
  const [error, cart] = known ? [null, known] : await to(run(getCartMutation));
  if (error) showErrorToast({ error });
  return cart && !showCartProblem(cart) ? cart : null;
}

interface StartOptions {
  /**
   * True if the customer has just signed in and returns to the cart screen. Checkout errors are then shown in a toast, even if a
   * popup shows them, too.
   */
  hasSignedIn?: boolean;
  /** Aborts when the customer leaves the cart screen. */
  signal: AbortSignal;
}

async function start(run: Run, { hasSignedIn = false }: StartOptions): Promise<CheckoutStart | null> {
  if (!(await getCartOrShowError(run, hasSignedIn))) return null;
  const [error, started] = await to(initiateCheckout(run));
  // A GlobalError already shows in a popup.
  if (error && (hasSignedIn || !(error instanceof GlobalError))) showErrorToast({ error });
  return started ?? null;
}

/** Starts the checkout and shows errors. Returns null if it fails or the customer leaves the cart screen. */
export const startCheckout = (options: StartOptions): Promise<CheckoutStart | null> =>
  runAbortableWithLoader(options.signal, (run) => start(run, options));
