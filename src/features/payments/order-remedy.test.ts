import { SaveOrderSlotError } from '@/core/errors';

import { getOrderRemedy, mustReviewCart } from './order-remedy';

test.each([
  [
    'another delivery slot if the selected one is no longer available',
    new SaveOrderSlotError('Oops! Some products are not available.', []),
    'otherTime',
  ],
  ['another address if the express store has closed', new Error('Sorry! Express store is closed right now.'), 'otherAddress'],
  ['a refetched cart if the cart has changed', new Error('There was an error processing your order. Please try again.'), 'freshCart'],
  ['an emptied cart if products are no longer available', new Error('Oops! Some products are not available.'), 'emptyCart'],
  ['only another attempt after a connection error', new Error('Unable to connect to network'), undefined],
])('a rejected order needs %s', (_, failure, remedy) => expect(getOrderRemedy(failure)).toBe(remedy));

test.each([
  [{ itemCount: 0, errorMessage: '' }, true],
  [{ itemCount: 2, errorMessage: 'The requested quantity for "Prawns" is not available.' }, true],
  [{ itemCount: 2, errorMessage: 'Some of the products are currently out of stock and have been removed from the cart' }, true],
  [{ itemCount: 2, errorMessage: 'Your coupon has expired' }, false],
])('mustReviewCart(%j) returns %s', (cart, isSeen) => expect(mustReviewCart(cart)).toBe(isSeen));
