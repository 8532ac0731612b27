import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { Analytics } from '@/analytics/analytics';
import { Experiment } from '@/analytics/feature-flags';
import { store } from '@/core/atoms';
import { productCache } from '@/core/product-cache';
import type { AppInitData } from '@/core/records/app-init';
import type { ProductModel } from '@/core/records/product';
import { invalidateCart } from '@/features/cart/cart-api';
import { CartModel } from '@/features/cart/cart-model';
import { appDataWriteAtom } from '@/state/app-init';
import { customerInfoWriteAtom } from '@/state/customer';
import { _globalError } from '@/state/global-error';
import { progressiveOfferWriteAtom } from '@/state/progressive-offers';
import { queryClient } from '@/state/query-client';

import { getCartRecommendations } from './cart-recommendations';
import { CartScreen } from './cart-screen';
import { getQuantityText } from './use-cart-item-product';

const item = (entity_id: string, more: object = {}) => ({
  item_id: `line-${entity_id}`,
  entity_id,
  entity_type: 'simple',
  name: `Fish ${entity_id}`,
  store_id: '1',
  qty: '2',
  subtotal: { '@attributes': { regular: '400' } },
  discount: '0.5',
  ...more,
});
const cartOf = (...item: object[]) => ({ products: { item } });
const openCart = (responses: object) =>
  openScreen(CartScreen, 'Orders', {
    otherRoutes: ['SignIn', 'Product', 'AddressList'],
    responses: { '/cart': cartOf(item('7')), ...responses },
  });
const tap = (testID: string) => act(async () => fireEvent.click(screen.getByTestId(testID)));
const setAppData = (data: AppInitData) => store.set(appDataWriteAtom, { data: { country: 'IN', currency: '₹', ...data }, merge: false });

beforeEach(() => {
  setAppData({});
  store.set(progressiveOfferWriteAtom, null);
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  store.set(_globalError, null);
});

it.each([
  [
    'the error that the server sends with the cart',
    { ...cartOf(item('7')), messages: { message: { status: 'error', text: 'Fish 7 is sold out' } } },
    'popup',
    'Fish 7 is sold out',
  ],
  ['that the cart has become empty in the meantime', {}, 'toast', 'The cart is empty'],
  ['that the server cannot be reached', new Error('lost'), 'toast', 'Unable to connect to network'],
])('the checkout button shows %s', async (_, response, place, message) => {
  const { respondWith: change } = await openCart({});
  await screen.findByText('1 item | ₹399.5');
  change({ '/cart': response });
  await tap('proceedToCheckoutButton');
  if (place === 'toast') await screen.findByText(message);
  else await waitFor(() => expect(store.get(_globalError)).toMatchObject({ title: 'Checkout', message }));
});

it('logs the start of the checkout only after the checkout request has succeeded', async () => {
  const report = jest.spyOn(Analytics, 'trackInitiateCheckout');
  const { respondWith, route } = await openCart({ '/xmlconnect/checkout': new Error('lost') });
  await screen.findByText('Fish 7');
  await tap('proceedToCheckoutButton');
  expect(report).not.toHaveBeenCalled();
  respondWith({ '/xmlconnect/checkout': {} });
  await tap('proceedToCheckoutButton');
  expect(route()?.name).toBe('AddressList');
  expect(report.mock.calls).toEqual([[{ cart: expect.objectContaining({ itemCount: 1 }) }]]);
});

it('the checkout button opens the sign-in for a guest', async () => {
  store.set(customerInfoWriteAtom, null);
  const { route } = await openCart({});
  await screen.findByText('Fish 7');
  await tap('proceedToCheckoutButton');
  expect(route()).toMatchObject({ name: 'SignIn', params: { from: 'Cart', shouldCheckout: true } });
});

it('no checkout follows the sign-in of a guest whose cart contains only a membership plan', async () => {
  store.set(customerInfoWriteAtom, null);
  const { route } = await openCart({ '/cart': cartOf(item('9', { entity_type: 'virtual' })) });
  await screen.findByText('1 item | ₹400');
  await tap('proceedToCheckoutButton');
  expect(route()).toMatchObject({ name: 'SignIn', params: { from: 'Home', shouldCheckout: false } });
});

it('a failed cart request can be retried', async () => {
  queryClient.setDefaultOptions({ queries: { ...queryClient.getDefaultOptions().queries, retry: false } });
  const { respondWith } = await openCart({ '/cart': new Error('lost') });
  await screen.findByTestId('retry');
  respondWith({ '/cart': cartOf(item('7')) });
  await tap('retry');
  await screen.findByText('Fish 7');
});

it('refetches the cart when the customer returns to the screen after a failed refetch', async () => {
  const { respondWith, navigation } = await openCart({});
  await screen.findByText('Fish 7');
  respondWith({ '/cart': new Error('lost') });
  await act(async () => invalidateCart());
  respondWith({ '/cart': {} });
  await act(async () => navigation.navigate('AddressList'));
  await act(async () => navigation.goBack());
  await screen.findByText('There are no items in your cart.');
});

it.each([
  ['', false],
  [' in the compact layout', true],
])('a cart item whose product no longer exists can be removed%s, but stays if the server rejects the request', async (_, isCompact) => {
  jest.spyOn(Experiment.compactCartCard, 'isNewVariant').mockReturnValue(isCompact);
  const { requestsTo, respondWith, route } = await openCart({ '/cart/delete': { status: 'error', message: 'Not now' } });
  await screen.findByTestId('removeButton');
  await tap('removeButton');
  await tap('okButton');
  await screen.findByText('Not now');
  expect(screen.getByText('Fish 7')).toBeTruthy();
  respondWith({ '/cart/delete': {}, '/cart': {} });
  await tap('removeButton');
  await tap('okButton');
  await screen.findByText('There are no items in your cart.');
  expect(route()?.name).toBe('Orders');
  expect(requestsTo('/cart/delete')[1]?.form).toEqual({ item_id: 'line-7', product: '7' });
});

const target = { target_amount: '500.00', progress_msg: 'Only {X} to go', success_msg: 'Won' };
it.each([
  [
    'the progress towards the promotion target rather than free shipping',
    { cart_promotion_progress_bar: target, free_shipping_min_amount: 800 },
    {},
    ['Only ₹100.5 to go', '₹500.00'],
  ],
  ['the missing amount for free shipping', { free_shipping_min_amount: 800 }, {}, ['₹400.50 away from FREE SHIPPING']],
  [
    'free shipping for a customer who is entitled to it',
    { free_shipping_min_amount: 800 },
    { eligible_for_free_shipping: 1 },
    ['You are eligible for FREE shipping'],
  ],
  [
    'nothing about free shipping if the cart contains only KLV Daily products',
    { free_shipping_min_amount: 800 },
    { klv_daily_only: '1' },
    [],
  ],
  ['nothing about free shipping if its minimum amount is invalid', { free_shipping_min_amount: 'Rs 800' }, {}, []],
  ['nothing about free shipping if it has no minimum amount', { free_shipping_min_amount: 0 }, {}, []],
  [
    'free shipping for a customer who is entitled to it and buys only a membership plan',
    { free_shipping_min_amount: 800 },
    { eligible_for_free_shipping: 1, entity_type: 'virtual' },
    ['You are eligible for FREE shipping'],
  ],
  [
    'nothing about free shipping if a guest has a membership plan in the cart, because the plan includes it',
    { free_shipping_min_amount: 800, subscription_plans: { plans: [{ product_id: '9' }] } },
    { logged_in: 0, plan: '9' },
    [],
  ],
])(
  'the notes above the cart show %s',
  async (
    _,
    appInit,
    {
      klv_daily_only,
      entity_type,
      plan,
      ...customer
    }: { klv_daily_only?: string; entity_type?: string; plan?: string; logged_in?: number; eligible_for_free_shipping?: number },
    expected,
  ) => {
    setAppData(appInit);
    store.set(customerInfoWriteAtom, { logged_in: 1, id: '7', ...customer });
    await openCart({
      '/cart': cartOf(item('7', { klv_daily_only, entity_type }), ...(plan ? [item(plan, { entity_type: 'virtual', qty: '1' })] : [])),
    });
    await screen.findByTestId('proceedToCheckoutButton');
    const shown = screen.queryAllByText(/to go|away from|eligible|^0$|^₹500/).map((text) => text.textContent);
    expect(shown).toEqual(expected);
  },
);

it('recommends only products that one tap can add and that are not in the cart', () => {
  const product = (entity_id: string, more: Partial<ProductModel> = {}) =>
    ({ entity_id, available_children: [], ...more }) as unknown as ProductModel;
  const listed = [
    product('1'),
    product('3', { available_children: ['31', '32'] }),
    product('4', { available_children: ['41'], singleChildId: '41' }),
    product('5', { available_children: ['51'], singleChildId: '51' }),
    product('6'),
    product('7'),
    product('8'),
    product('9'),
  ];
  expect(getCartRecommendations(listed, ['1', '41']).map(({ entity_id }) => entity_id)).toEqual(['5', '6', '7', '8']);
});

it.each([
  ['2 pack', '2', { sell_by: 'pack', min_sale_qty: 2 }],
  ['3 pack', '3', { sell_by: 'pack' }],
  ['1.5kg', '1.5', { sell_by: 'kg', min_sale_qty: 0.5, type_id: 'simple' }],
])('shows "%s" for a quantity of %s in the cart', (text, qty, product) => {
  const [first] = CartModel(cartOf(item('7', { qty }))).products;
  expect(first && getQuantityText(first, product as ProductModel)).toBe(text);
});

it('while the product of a cart item is loading, shows neither unit nor diet mark and disables the stepper', async () => {
  jest.spyOn(Experiment.compactCartCard, 'isNewVariant').mockReturnValue(false);
  setAppData({ store_id: '1' });
  let respond = (_response: unknown): void => undefined;
  const { route } = await openCart({ '/products': new Promise((resolve) => (respond = resolve)) });
  const stepper = () => screen.getByTestId('decrement').parentElement?.textContent;
  const canAdd = () => screen.getByTestId('increment').getAttribute('aria-disabled') !== 'true';
  await screen.findByText('Fish 7');
  expect(canAdd()).toBe(false);
  await tap('increment');
  expect(route()?.name).toBe('Orders');
  expect([stepper(), screen.queryByAltText('Vegetarian')]).toEqual(['-2+', null]);
  respond({
    data: [{ entity_id: '7', name: 'Fish 7', type_id: 'simple', sell_by: 'kg', qty_increments: 1, non_veg: 1, availabilities: ['1'] }],
  });
  await screen.findByAltText('Non-vegetarian');
  expect([stepper(), canAdd()]).toEqual(['-2kg+', true]);
});

it('requests the product of a cart item by its ID, and also by its URL key if the URL key is cached', async () => {
  setAppData({ store_id: '1' });
  productCache.cacheItem({ entity_id: '77', url_key: 'seer-fish' } as ProductModel);
  const { requestsTo } = await openCart({ '/cart': cartOf(item('77')) });
  await screen.findByText('Fish 77');
  expect(requestsTo('/products').map(({ query }) => query)).toContainEqual(expect.objectContaining({ prods: '77', url_keys: 'seer-fish' }));
});

it('shows a membership plan that is part of the cart total, even if the server offers no plans for sale', async () => {
  await openCart({ '/cart': cartOf(item('7'), item('9', { entity_type: 'virtual', subtotal: { '@attributes': { regular: '149' } } })) });
  await screen.findByText('2 items | ₹548.5');
  screen.getByText('₹149');
  screen.getByTestId('deleteButton');
});

it('the stepper of an add-on changes the add-on, not the cart item with the same product', async () => {
  setAppData({ store_id: '1' });
  const cart = cartOf(item('7'), item('7', { item_id: 'addOn', qty: '1', misc_item: '1' }));
  const product = {
    entity_id: '7',
    name: 'Coriander',
    type_id: 'simple',
    sell_by: 'pack',
    qty_increments: 1,
    min_sale_qty: 1,
    availabilities: ['1'],
  };
  const { requestsTo } = await openCart({ '/cart': cart, '/cart/delete': cart, '/products': { data: [product] } });
  await screen.findByText('1 pack');
  await act(async () => void fireEvent.click(screen.getAllByTestId('decrement')[1] as HTMLElement));
  expect([requestsTo('/updateItemOptions'), requestsTo('/cart/delete')[0]?.form]).toEqual([[], { item_id: 'addOn', product: '7' }]);
});
