import { act, cleanup, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { Image } from '@/design-system/image';
import { saveOrderedItems } from '@/features/cart/cart-api';
import { CartModel } from '@/features/cart/cart-model';
import { selectedAddressWriteAtom } from '@/state/addresses';
import { appDataWriteAtom } from '@/state/app-init';
import { cartReadAtom, cartWriteAtom } from '@/state/cart';
import { customerInfoWriteAtom } from '@/state/customer';

import { OrderSuccessScreen } from './order-success-screen';

afterEach(() => {
  cleanup();
  jest.useRealTimers();
});

test('shows the delivery address even if the app has restarted during the payment', async () => {
  store.set(appDataWriteAtom, { data: { country: 'IN' }, merge: false });
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  store.set(selectedAddressWriteAtom, { id: '501', latitude: '', longitude: '' });
  await openScreen(OrderSuccessScreen, 'Success', {
    params: { orderId: '7' },
    responses: {
      '/getOrderConfirmation/order_id/7': { orders: JSON.stringify([{ order_id: '7' }]) },
      '/customer/address': { item: { entity_id: '501', country_id: 'IN', address_label: 'Office' } },
    },
  });
  await screen.findByText('Office');
});

test.each([
  [
    'the ordered items are removed from the cart, even if the confirmation has the ID of the product instead of the ordered cut',
    '1216 8',
    [],
  ],
  ['a product that another device or window has added to the next cart stays in the cart', '1210 8', ['Sardines']],
  ['an ordered product that another device or window has added again stays in the next cart', '1216 7', ['Sardines']],
])('%s', async (_, ordered, left) => {
  const cartOf = (cartItem: string) => {
    const [entity_id, item_id] = cartItem.split(' ');
    return {
      products: {
        item: {
          item_id,
          entity_id,
          entity_type: 'simple',
          name: 'Sardines',
          store_id: '1',
          qty: '1',
          subtotal: { '@attributes': { regular: '250' } },
        },
      },
    };
  };
  store.set(cartWriteAtom, CartModel(cartOf(ordered)));
  saveOrderedItems();
  // Simulates an app that has restarted during the payment: it has the current cart, not the ordered one.
  store.set(cartWriteAtom, CartModel(cartOf('1216 8')));
  const orderId = ordered.replace(' ', '');
  const { requestsTo } = await openScreen(OrderSuccessScreen, 'Success', {
    params: { orderId },
    responses: {
      [`/order_id/${orderId}`]: { orders: JSON.stringify([{ order_id: '7', order_items: [{ product_id: '1200' }] }]) },
      '/xmlconnect/cart': cartOf('1216 8'),
      '/resetCart': {},
    },
  });
  await waitFor(() => {
    expect(requestsTo('/xmlconnect/cart')).not.toHaveLength(0);
    expect(store.get(cartReadAtom)?.products.map(({ name }) => name)).toEqual(left);
    expect(requestsTo('/resetCart')).toHaveLength(left.length ? 0 : 1);
  });
});

test.each([
  ['the order can be tracked', { orders: '[{"order_id":"9"}]', redirect_to_tracking: '{"id":"9"}' }],
  ['the confirmation cannot be loaded', new Error('lost')],
])('a screen that covers the order confirmation stays open if %s', async (_, response) => {
  jest.useFakeTimers();
  const { navigation, route } = await openScreen(OrderSuccessScreen, 'Success', {
    params: { orderId: '9' },
    responses: { '/order_id/9': response },
    otherRoutes: ['Terms', 'Track', 'Orders'],
  });
  await act(async () => navigation.navigate('Terms'));
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(route()?.name).toBe('Terms');
});

test('does not offer the membership before the membership status has loaded', async () => {
  const content = { subscription: { success: { content: 'You could have saved {{price}}' } } };
  const subscription_plans = { is_v2: true, active: 1, saved_shipping_amount: 40, content };
  store.set(appDataWriteAtom, { data: { country: 'IN', subscription_plans }, merge: false });
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  let respond: (response: object) => void = () => undefined;
  await openScreen(OrderSuccessScreen, 'Success', {
    params: { orderId: '9' },
    responses: {
      '/order_id/9': { orders: JSON.stringify([{ order_id: '9', shipping_amount: 40 }]) },
      '/freeshipping': new Promise((resolve) => (respond = resolve)),
    },
  });
  await screen.findByText('Thank you for your purchase!');
  expect(screen.queryByTestId('vipBannerView')).toBeNull();
  respond({ subscriptions: [] });
  await screen.findByTestId('vipBannerView');
});

test('refetches the order when the screen is still open the next day, and shows the new text of the delivery time', async () => {
  jest.useFakeTimers({ now: new Date('2026-12-28T22:00:00+05:30') });
  store.set(appDataWriteAtom, { data: { country: 'IN' }, merge: false });
  const confirmationOf = (delivery_info: string) => ({ '/order_id/9': { orders: JSON.stringify([{ order_id: '9', delivery_info }]) } });
  const { respondWith, requestsTo } = await openScreen(OrderSuccessScreen, 'Success', {
    params: { orderId: '9' },
    responses: confirmationOf('Tomorrow : 7 am'),
  });
  const wait = (minutes: number) => act(() => jest.advanceTimersByTimeAsync(minutes * 60_000));
  await wait(100);
  screen.getByText('Tomorrow : 7 am');
  expect(requestsTo('/order_id/9')).toHaveLength(1);

  respondWith({ '/order_id/9': new Error('lost') });
  await wait(100);
  screen.getByText('Tomorrow : 7 am');
  respondWith(confirmationOf('Today : 7 am'));
  await wait(1);
  screen.getByText('Today : 7 am');
});

test.each([
  ['has the height of its image if the image size is known before the banner appears', 'before', '4'],
  ['keeps its height when its image loads later, so that the buttons below it do not move', 'after', '3'],
  ['is left out if its image has already failed to load', 'failed', undefined],
])('the banner of KLV Daily %s', async (_, loads, ratio) => {
  jest.useFakeTimers();
  const getSize = jest.spyOn(Image, 'getSize').mockReturnValue();
  const klvdaily_promo = { active: 1 as const, banner_checkout: '/banner.png' };
  store.set(appDataWriteAtom, { data: { country: 'IN', klvdaily_promo }, merge: false });
  store.set(selectedAddressWriteAtom, { id: '501', latitude: '', longitude: '' });
  await openScreen(OrderSuccessScreen, 'Success', {
    params: { orderId: '9' },
    responses: {
      '/order_id/9': { orders: JSON.stringify([{ order_id: '9' }]) },
      '/customer/address': { item: { entity_id: '501', country_id: 'IN', address_label: 'Office' } },
    },
  });
  const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  await wait(100);
  screen.getByTestId('orderPlaced');
  const [, onSize, onFailure] = getSize.mock.lastCall ?? [];
  if (loads === 'before') act(() => onSize?.(400, 100));
  if (loads === 'failed') act(() => onFailure?.(new Error('404')));
  await wait(3000);
  screen.getByTestId('continueButton');
  if (loads === 'after') act(() => onSize?.(400, 100));
  expect(screen.queryByTestId('bannerImagePress')?.style.aspectRatio).toBe(ratio);
});
