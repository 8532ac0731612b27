import { act } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import type { CartModel } from '@/core/records/cart';
import { cartWriteAtom } from '@/state/cart';
import { blockLinks } from '@/state/payment-lock';
import { vipCartUpdatingWriteAtom } from '@/state/subscription';

import { useLeaveWhenCartIsEmpty } from './use-leave-when-cart-is-empty';

function Page() {
  useLeaveWhenCartIsEmpty();
  return null;
}
const cartHas = (itemCount: number) => act(async () => store.set(cartWriteAtom, { itemCount, errorMessage: '' } as CartModel));

test('the checkout returns to the cart when another window has placed the order, but stays open during its own payment', async () => {
  await cartHas(1);
  const { route } = await openScreen(Page, 'Review');
  const endPayment = blockLinks();
  await cartHas(0);
  expect(route()?.name).toBe('Review');
  endPayment();
  await cartHas(1);
  await cartHas(0);
  expect(route()).toMatchObject({ name: 'HomeTab', params: { screen: 'Cart' } });
});

test('the checkout stays open while the membership plan in the cart is replaced, and closes if the cart is empty afterwards', async () => {
  const isChanging = (isIt: boolean) => act(async () => store.set(vipCartUpdatingWriteAtom, isIt));
  await cartHas(1);
  const { route } = await openScreen(Page, 'Review');
  await isChanging(true);
  await cartHas(0);
  expect(route()?.name).toBe('Review');
  await isChanging(false);
  expect(route()).toMatchObject({ name: 'HomeTab', params: { screen: 'Cart' } });
});
