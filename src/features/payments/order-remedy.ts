import { SaveOrderSlotError } from '@/core/errors';
import type { CartModel } from '@/core/records/cart';
import { CART_HAS_CHANGED } from '@/features/checkout/order-review-model';

/** What a refused order needs before it can be sent again. */
type OrderRemedy = 'otherTime' | 'otherAddress' | 'freshCart' | 'emptyCart';

// The shop tells its reasons apart by their words alone.
const REMEDIES: Record<string, OrderRemedy | undefined> = {
  'Sorry! Express store is closed right now.': 'otherAddress',
  [CART_HAS_CHANGED]: 'freshCart',
  'There was an error processing your Express order. Please contact us or try again.': 'emptyCart',
  'Oops! Some products are not available.': 'emptyCart',
};
const SOLD_OUT = 'Some of the products are currently out of stock and have been removed from the cart';
const TOO_MUCH = 'The requested quantity';

/** Nothing where the shopper can only try once more. */
export const getOrderRemedy = (failure: Error): OrderRemedy | undefined =>
  failure instanceof SaveOrderSlotError ? 'otherTime' : REMEDIES[failure.message];

/** Whether a cart that was read anew must be seen before it is ordered. */
export const mustSeeCart = ({ itemCount, errorMessage }: Pick<CartModel, 'itemCount' | 'errorMessage'>): boolean =>
  !itemCount || errorMessage === SOLD_OUT || errorMessage.startsWith(TOO_MUCH);
