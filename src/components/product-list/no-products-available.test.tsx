/*
 * Checks that the empty state of a product list leaves room for the footer once it has an offer to
 * show, by reading the computed padding before and after.
 */
import { act, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { CartModel } from '@/features/cart/cart-model';
import { cartWriteAtom } from '@/state/cart';
import { progressiveOfferWriteAtom } from '@/state/progressive-offers';

import { NoProductsAvailable } from './no-products-available';

it('an empty product list has more space below its button if the footer contains an offer', async () => {
  await openScreen(() => <NoProductsAvailable buttonTitle="Go Back" />, 'Terms');
  // A function, because the style has to be read again after the update.
  const getPaddingBottom = () =>
    parseFloat(getComputedStyle(screen.getByText('No Products available').parentElement as Element).paddingBottom);
  expect(getPaddingBottom()).toBe(46);
  store.set(progressiveOfferWriteAtom, { offers: [{ threshold: 500 }] } as never);
  act(() => store.set(cartWriteAtom, CartModel({ products: { item: [] } })));
  // The button height of 46 plus 120 for the footer with offers.
  expect(getPaddingBottom()).toBe(166);
});
