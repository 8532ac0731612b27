import { SaveOrderSlotError } from '@/core/errors';
import type { CartModel } from '@/core/records/cart';
import { CART_HAS_CHANGED } from '@/features/checkout/order-review-model';

/** The next step after the customer has confirmed the message about a rejected order. */
type OrderRemedy = 'selectSlot' | 'selectAddress' | 'refetchCart' | 'clearCart';

// The server's error responses contain no error codes, so the app compares their messages.
const REMEDIES: Record<string, OrderRemedy | undefined> = {
  'Sorry! Express store is closed right now.': 'selectAddress',
  [CART_HAS_CHANGED]: 'refetchCart',
  'There was an error processing your Express order. Please contact us or try again.': 'clearCart',
  'Oops! Some products are not available.': 'clearCart',
};
const SOLD_OUT = 'Some of the products are currently out of stock and have been removed from the cart';
const QUANTITY_UNAVAILABLE = 'The requested quantity';

/** Returns the next step after a rejected order, or undefined if the order review just stays open. */
export const getOrderRemedy = (failure: Error): OrderRemedy | undefined =>
  failure instanceof SaveOrderSlotError ? 'selectSlot' : REMEDIES[failure.message];

/** Checks whether the customer has to see the refetched cart before ordering it. */
export const mustReviewCart = ({ itemCount, errorMessage }: Pick<CartModel, 'itemCount' | 'errorMessage'>): boolean =>
  !itemCount || errorMessage === SOLD_OUT || errorMessage.startsWith(QUANTITY_UNAVAILABLE);
