import { SaveOrderSlotError } from '@/core/errors';

import { getOrderRemedy, mustSeeCart } from './order-remedy';

test.each([
  ['whose time is gone', new SaveOrderSlotError('Oops! Some products are not available.', []), 'otherTime'],
  ['to a store that has closed', new Error('Sorry! Express store is closed right now.'), 'otherAddress'],
  ['that the shop counted otherwise', new Error('There was an error processing your order. Please try again.'), 'freshCart'],
  ['of goods that are gone', new Error('Oops! Some products are not available.'), 'emptyCart'],
  ['refused for another reason', new Error('Unable to connect to network'), undefined],
])('finds out what has to change in an order %s', (_, failure, remedy) => expect(getOrderRemedy(failure)).toBe(remedy));

test.each([
  [{ itemCount: 0, errorMessage: '' }, true],
  [{ itemCount: 2, errorMessage: 'The requested quantity for "Prawns" is not available.' }, true],
  [{ itemCount: 2, errorMessage: 'Some of the products are currently out of stock and have been removed from the cart' }, true],
  [{ itemCount: 2, errorMessage: 'Your coupon has expired' }, false],
])('the customer must see the cart %j before ordering: %s', (cart, isSeen) => expect(mustSeeCart(cart)).toBe(isSeen));
