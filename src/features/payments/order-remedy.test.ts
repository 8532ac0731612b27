import { SaveOrderSlotError } from '@/core/errors';

import { getOrderRemedy, mustReviewCart } from './order-remedy';

test.each([
  [
    'select another delivery slot if the selected one is no longer available',
    new SaveOrderSlotError('Oops! Some products are not available.', []),
    'selectSlot',
  ],
  ['select another address if the express store has closed', new Error('Sorry! Express store is closed right now.'), 'selectAddress'],
  ['refetch the cart if it has changed', new Error('There was an error processing your order. Please try again.'), 'refetchCart'],
  ['clear the cart if products are no longer available', new Error('Oops! Some products are not available.'), 'clearCart'],
  ['try again if the connection has failed', new Error('Unable to connect to network'), undefined],
])('after a failed order, the next step is to %s', (_, failure, remedy) => expect(getOrderRemedy(failure)).toBe(remedy));

test.each([
  ['has to see a refetched cart if it is empty', 0, '', true],
  ['has to see a refetched cart if too few items are in stock', 2, 'The requested quantity for "Prawns" is not available.', true],
  [
    'has to see a refetched cart if sold-out items were removed from it',
    2,
    'Some of the products are currently out of stock and have been removed from the cart',
    true,
  ],
  ['does not have to see a refetched cart if only its coupon has expired', 2, 'Your coupon has expired', false],
])('after a rejected order, the customer %s', (_, itemCount, errorMessage, expected) =>
  expect(mustReviewCart({ itemCount, errorMessage })).toBe(expected),
);
