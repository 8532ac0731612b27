import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { Analytics } from '@/analytics/analytics';
import { store } from '@/core/atoms';
import { CartModel } from '@/features/cart/cart-model';
import { appDataWriteAtom } from '@/state/app-init';
import { cartWriteAtom } from '@/state/cart';
import { customerInfoWriteAtom } from '@/state/customer';
import { globalErrorReadAtom } from '@/state/global-error';

import { VIPScreen } from './membership-screen';

const plans = [
  { product_id: '9001', name: '3 months', price: 149 },
  { product_id: '9002', name: '12 months', price: 449 },
];
const membership = {
  is_v2: true,
  active: 1,
  plans,
  active_subscriber_benefits: { title: 'Yours', benefits: [{ title: 'Free delivery' }] },
};
const cartWith = (...planIds: string[]) => ({
  products: {
    item: planIds.map((entity_id, at) => ({
      item_id: `line-${at + 1}`,
      entity_id,
      entity_type: 'virtual',
      name: 'Plan',
      qty: '1',
      subtotal: { '@attributes': { regular: '149' } },
    })),
  },
});
const open = (responses: object = {}, config: object | null = membership) => {
  store.set(appDataWriteAtom, {
    data: { country: 'IN', currency: '₹', store_id: '1', subscription_plans: config as never },
    merge: false,
  });
  store.set(cartWriteAtom, CartModel(cartWith('9001')));
  return openScreen(VIPScreen, 'Vip', {
    otherRoutes: ['SignIn', 'Product'],
    responses: { '/freeshipping': { subscriptions: [] }, ...responses },
  });
};
async function tap(testID: string): Promise<void> {
  const button = await screen.findByTestId(testID);
  await act(async () => fireEvent.click(button));
}
async function buyYearlyPlan(): Promise<void> {
  await tap('vipPlan-9002');
  await tap('subscriptionPlanBuyButton');
}

const isForSale = (): boolean => screen.getByTestId('subscriptionPlanBuyButton').getAttribute('aria-busy') !== 'true';

beforeEach(() => store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' }));
afterEach(() => {
  cleanup();
  jest.useRealTimers();
});

it.each([
  ['', cartWith('9002')],
  [', even if the server adds the new plan but its response is lost', new Error('lost')],
])('replaces the plan in the cart and closes the screen%s', async (_, response) => {
  const { requestsTo, route } = await open({
    '/products': { data: [{ entity_id: '9002', type_id: 'virtual', name: '12 months' }] },
    '/cart/delete': {},
    '/cart/add': response,
    '/cart': cartWith('9002'),
  });
  await screen.findByText('Already in Cart');
  await buyYearlyPlan();
  expect(requestsTo('/cart/delete')).toMatchObject([{ form: { item_id: 'line-1', product: '9001' } }]);
  expect(requestsTo('/cart/add')).toMatchObject([{ form: { product: '9002', qty: '1' } }]);
  await waitFor(() => expect(route()?.name).toBe('HomeTab'));
});

it('leaves the screen below open, and logs the source of the plan, if the customer goes back before the plan is in the cart', async () => {
  const report = jest.spyOn(Analytics, 'trackAddVipToCart');
  const { navigation, route } = await open({
    '/products': { data: [{ entity_id: '9002', type_id: 'virtual', name: '12 months' }] },
    '/cart': cartWith('9002'),
  });
  await act(async () => navigation.reset({ index: 2, routes: [{ name: 'HomeTab' }, { name: 'Product' }, { name: 'Vip' }] }));
  await tap('vipPlan-9002');
  await act(async () => {
    fireEvent.click(screen.getByTestId('subscriptionPlanBuyButton'));
    navigation.goBack();
  });
  await waitFor(() => expect(report).toHaveBeenCalledWith(expect.objectContaining({ screen: 'Vip' })));
  expect(route()?.name).toBe('Product');
});

it.each([
  ['', cartWith('9003', '9002')],
  [', even if the server adds the new plan but its response is lost', new Error('lost')],
])('removes the plan that another device has added to the cart in the meantime%s', async (_, response) => {
  const { requestsTo } = await open({
    '/products': { data: [{ entity_id: '9002', type_id: 'virtual', name: '12 months' }] },
    '/cart/delete': cartWith(),
    '/cart/add': response,
    '/cart': cartWith('9003', '9002'),
  });
  await buyYearlyPlan();
  expect(requestsTo('/cart/delete').map(({ form }) => form.product)).toEqual(['9001', '9003']);
});

it.each([
  ['is no longer sold', { data: [] }, 'Subscription Plan is not currently available'],
  ['cannot be loaded', new Error('lost'), 'Unable to connect to network'],
])('keeps the plan in the cart if the new plan %s', async (_, products, message) => {
  const { requestsTo, route } = await open({ '/products': products });
  await buyYearlyPlan();
  await screen.findByText(message);
  expect(store.get(globalErrorReadAtom)?.message).toBe(products instanceof Error ? message : undefined);
  expect(requestsTo('/cart/delete')).toEqual([]);
  expect(route()?.name).toBe('Vip');
});

it('guests sign in before they can buy a plan, and the selected plan is kept', async () => {
  store.set(customerInfoWriteAtom, null);
  const { requestsTo, navigation, route } = await open();
  await buyYearlyPlan();
  expect(route()?.name).toBe('SignIn');
  expect(requestsTo('/products')).toEqual([]);
  await act(async () => store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' }));
  await act(async () => navigation.goBack());
  await waitFor(() => expect(isForSale()).toBe(true));
  expect(screen.getByTestId('vipPlan-9002').getAttribute('aria-checked')).toBe('true');
});

it('sells the plans if the membership status of the customer cannot be loaded', async () => {
  jest.useFakeTimers();
  await open({ '/freeshipping': { status: 'error', message: 'Busy' } });
  const wait = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
  await wait(2);
  // While a plan is in the cart, the customer can replace it without waiting for the membership status.
  expect(isForSale()).toBe(true);
  act(() => store.set(cartWriteAtom, CartModel({})));
  expect(isForSale()).toBe(false);
  await wait(8);
  expect(isForSale()).toBe(true);
});

it('shows the benefits to members, and nothing if there is no membership programme', async () => {
  let respond: (response: object) => void = () => undefined;
  const { unmount } = await open({ '/freeshipping': new Promise((resolve) => (respond = resolve)) });
  screen.getByTestId('subscriptionPlanBuyButton');
  respond({ subscriptions: [{ subscription_type: 'freeshipping', end_at: '2099-01-01' }] });
  await screen.findByText('Free delivery');
  expect(screen.queryByTestId('subscriptionPlanBuyButton')).toBeNull();
  unmount();
  await open({}, null);
  expect(screen.queryByTestId('knowMoreButton')).toBeNull();
});
