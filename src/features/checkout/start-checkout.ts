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
import { coverWhileWanted, type Run } from './run-while-wanted';

const { CHECKOUT, CART_IS_EMPTY } = AppStrings.cart;

/** Whether the shop can make an order of this cart. If not, the shopper reads why. */
function canBeOrdered({ errorMessage, itemCount }: CartModel): boolean {
  if (errorMessage) store.set(globalErrorWriteAtom, new GlobalError({ title: CHECKOUT, message: errorMessage }));
  else if (itemCount <= 0) showErrorToast({ message: CART_IS_EMPTY });
  return !errorMessage && itemCount > 0;
}

/** The cart as the shop has it now: since the shopper filled it, goods may have sold out and prices changed. */
async function getOrderableCart(run: Run, hasSignedIn: boolean): Promise<CartModel | null> {
  const known = hasSignedIn && store.get(cartReadAtom);
  const [error, cart] = known ? [null, known] : await to(run(getCartMutation));
  if (error) showErrorToast({ error });
  return cart && canBeOrdered(cart) ? cart : null;
}

interface StartOptions {
  /** The cart that is known goes on as it is. The page is one that was left: a toast, too, says why it goes no further. */
  hasSignedIn?: boolean;
  /** Aborts once the shopper has left the cart. */
  signal: AbortSignal;
}

async function start(run: Run, { hasSignedIn = false }: StartOptions): Promise<CheckoutStart | null> {
  if (!(await getOrderableCart(run, hasSignedIn))) return null;
  const [error, begun] = await to(initiateCheckout(run));
  // A global error shows in a popup of its own.
  if (error && (hasSignedIn || !(error instanceof GlobalError))) showErrorToast({ error });
  return begun ?? null;
}

/**
 * The one way from the cart into the checkout, for the cart's own page and for whoever signed in on the
 * way there. Gives what the checkout opens with; without it the shopper has read why, or has left.
 */
export const startCheckout = (options: StartOptions): Promise<CheckoutStart | null> =>
  coverWhileWanted(options.signal, (run) => start(run, options));
