import { act, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { CartModel } from '@/features/cart/cart-model';
import { appDataWriteAtom } from '@/state/app-init';
import { cartWriteAtom } from '@/state/cart';
import { customerInfoWriteAtom } from '@/state/customer';
import { vipCartUpdatingWriteAtom } from '@/state/subscription';

import { SubscriptionCartItem } from './subscription-cart-item';

const plans = [
  { product_id: '9001', name: '3 months', price: '149.0000' },
  { product_id: '9002', name: '12 months', price: '8.5' },
];
const cartWith = (...planIds: string[]) =>
  CartModel({
    products: { item: planIds.map((entity_id) => ({ item_id: entity_id, entity_id, entity_type: 'virtual', name: 'Plan', qty: '1' })) },
  });

beforeEach(() => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  store.set(appDataWriteAtom, {
    data: { country: 'IN', currency: 'inr', subscription_plans: { is_v2: true, active: 1, title: 'Orvane', plans } },
    merge: false,
  });
});

test('the cart does not offer a first membership while the membership status is loading', async () => {
  store.set(cartWriteAtom, cartWith());
  let respond: (response: object) => void = () => undefined;
  await openScreen(SubscriptionCartItem, 'Cart' as never, {
    responses: { '/freeshipping': new Promise((resolve) => (respond = resolve)) },
  });
  expect(screen.queryByTestId('addPlanButton')).toBeNull();
  respond({ subscriptions: [] });
  await screen.findByTestId('addPlanButton');
});

test('the cart keeps showing the previous membership plan while it is being replaced', async () => {
  store.set(cartWriteAtom, cartWith('9002'));
  await openScreen(SubscriptionCartItem, 'Cart' as never, { responses: { '/freeshipping': { subscriptions: [] } } });
  const change = (isUpdating: boolean, ...planIds: string[]) =>
    act(async () => {
      store.set(vipCartUpdatingWriteAtom, isUpdating);
      store.set(cartWriteAtom, cartWith(...planIds));
    });

  for (const planIds of [['9002'], [], ['9001']]) {
    await change(true, ...planIds);
    screen.getByText('12 months');
    screen.getByText('INR8.5');
    screen.getByTestId('changePlanButton');
  }
  await change(false, '9001');
  screen.getByText('3 months');
  screen.getByText('INR149');
  await change(false);
  screen.getByTestId('addPlanButton');
});
